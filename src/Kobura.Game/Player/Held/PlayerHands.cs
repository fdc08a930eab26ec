using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>The player's keys for what the avatar's hands hold.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PlayerHands : Component
{
    protected override void OnFrame(float seconds)
    {
        if (World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone } || !Engagements.OwnCan(Bars.View))
        {
            // The hands hold the phone, or a screen has the keys.
            return;
        }

        if (World.Input.WasPressed("Strike"))
        {
            Object.Get<Hands>()?.Use();
        }

        if (World.Input.WasPressed("NextTool"))
        {
            Object.Get<ToolBelt>()?.TakeNext();
        }
        else if (World.Input.WasPressed("PreviousTool"))
        {
            Object.Get<ToolBelt>()?.TakeNext(isBack: true);
        }

        if (World.Input.WasPressed("MenuDROP"))
        {
            Object.Get<Hands>()?.PutDown();
        }
    }
}
