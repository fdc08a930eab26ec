using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;

namespace Kobura.Game.Player;

/// <summary>The player's keys for what the avatar's hands hold, and a line on the screen that names them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class PlayerHands : Component
{
    private static readonly (string Action, string Text)[]
        None = [],
        Pushes = [("MenuDROP", "Let go")],
        Full = [("Strike", "Throw"), ("MenuDROP", "Put down")],
        Carries = [("NextTool", "Take a tool")],
        Swings = [("Strike", "Swing"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Aims = [("Strike", "Aim"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Aiming = [("Strike", "Shoot"), ("MenuDROP", "Stop aiming")],
        Cleans = [("Strike", "Clean"), ("NextTool", "Next tool"), ("MenuDROP", "Put away")],
        Cleaning = [("Strike", "Get up")];

    protected override void OnFrame(float seconds)
    {
        var (input, options) = (World.Input, UIOptions.Instance);
        if (options.thirdPersonCharacter?.m_CrossbowAim == true && !options.LooksThroughOwnEyes)
        {
            // The player has chosen another view meanwhile.
            options.StopAiming();
        }

        if (World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone })
        {
            // The hands hold the phone.
            return;
        }

        if (!AllStaticMemberVariable.playerCannotMoveJoystickAndCamera)
        {
            if (input.WasPressed("Strike"))
            {
                options.Strike();
            }

            if (input.WasPressed("NextTool"))
            {
                options.uiButtonDynamicOptions("SWITCH_WEAPON");
            }

            if (input.WasPressed("MenuDROP"))
            {
                options.PutDown();
            }
        }

        if (World.Interface.Screen<MapHud>() is { } hud)
        {
            hud.ShowHints(Hints(options.thirdPersonCharacter));
        }
    }

    private static (string Action, string Text)[] Hints(ThirdPersonCharacter? body) =>
        body is null ? None
        : body.m_ShoppingCart ? Pushes
        : body.HeldThing is not null ? Full
        : WeaponCarryManager.Instance.InHand?.Use switch
        {
            ToolUse.Swing => Swings,
            ToolUse.Aim => body.m_CrossbowAim ? Aiming : Aims,
            ToolUse.Clean => body.m_CleaningWithSponge ? Cleaning : Cleans,
            _ => WeaponCarryManager.Instance.All.Any() ? Carries : None,
        };
}
