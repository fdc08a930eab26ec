using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Story;

/// <summary>All quests that the player knows of: first what there is to do, then what is done.</summary>
[Screen("quests")]
public sealed partial class QuestLog : Screen
{
    public override ScreenKind Kind => ScreenKind.Dialog;

    protected override void OnShown() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = true;

    protected override void OnHidden() => AllStaticMemberVariable.playerCannotMoveJoystickAndCamera = false;

    protected override bool OnKey(KeyPress key)
    {
        if (World.Input.Keys("Quests").Contains(key.Key))
        {
            Close();
        }

        return true;
    }
}
