/*
 * Shows as a dialog, opened by "Quests", and keeps the Reading engagement from OnShown until
 * OnHidden, if Engagements.Own exists.
 */
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Story;

[Screen("quests")]
public sealed partial class QuestLog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => Engagements.Own?.Begin(Engagements.Reading);

    protected override void OnHidden() => Engagements.Own?.End(Engagements.Reading);

    protected override string? OpenedBy => "Quests";
}
