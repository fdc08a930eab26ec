using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Story;

/// <summary>Reminds the player of what there is to do, at the side of a map.</summary>
[Screen("quest-hud")]
public sealed partial class QuestHud : Screen
{
    private const int Most = 3;

    private bool _isStale = true;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override void OnShown() => QuestManager.Instance.Changed += Forget;

    protected override void OnHidden() => QuestManager.Instance.Changed -= Forget;

    protected override void OnFrame(float seconds)
    {
        if (_isStale)
        {
            _isStale = false;
            Show(QuestManager.Instance.Active.Take(Most));
        }

        Root.Visible = Interface.Screen<MapHud>() is { Mode: not HudMode.Hidden, Root.Visible: true };
        if (Root.Visible && World.Input.WasPressed("Quests") && Interface.Top is null)
        {
            Interface.Open<QuestLog>();
        }
    }

    private void Forget() => _isStale = true;
}
