using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>The player's keys for what the avatar's hands hold, and a line on the screen that names them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PlayerHands : Component
{
    private static readonly (string Action, string Text)[]
        Pushes = [("MenuDROP", "Let go")],
        Full = [("Strike", "Throw"), ("MenuDROP", "Put down")],
        Carries = [("NextTool", "Take a tool")],
        Swings = [("Strike", "Swing"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Aims = [("Strike", "Aim"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Shoots = [("Strike", "Shoot"), ("MenuDROP", "Stop aiming")],
        Loads = [("Strike", "Load"), ("MenuDROP", "Stop aiming")],
        Cleans = [("Strike", "Clean"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Cleaning = [("Strike", "Get up")];

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<PlayerHands>()?.Now());

    protected override void OnFrame(float seconds)
    {
        if (World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone })
        {
            // The hands hold the phone.
            return;
        }

        if (Engagements.OwnCan(Bars.View))
        {
            if (World.Input.WasPressed("Strike"))
            {
                Object.Get<Hands>()?.Use();
            }

            if (World.Input.WasPressed("NextTool"))
            {
                Object.Get<ToolBelt>()?.TakeNext();
            }

            if (World.Input.WasPressed("MenuDROP"))
            {
                Object.Get<Hands>()?.PutDown();
            }
        }
    }

    private (string Action, string Text)[]? Now()
    {
        var (body, tools) = (Object.Get<ThirdPersonCharacter>()!, Object.Get<ToolBelt>()!);
        return body.m_ShoppingCart ? Pushes
            : body.HeldThing is not null ? Full
            : tools.InHand?.Use switch
            {
                ToolUse.Swing => Swings,
                ToolUse.Aim => !body.m_CrossbowAim ? Aims : Object.Get<Aiming>() is { IsReady: false } ? Loads : Shoots,
                ToolUse.Clean => body.m_CleaningWithSponge ? Cleaning : Cleans,
                _ => tools.All.Any() ? Carries : null,
            };
    }
}
