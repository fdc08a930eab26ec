/*
 * Turns the player's keys into calls to Hands and ToolBelt in each frame, unless the phone is open
 * or an engagement bars it.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Stage;

namespace Kobura.Game.Player;

[PartOf(Home.OwnAvatar)]
public sealed class PlayerHands : Component
{
    private bool _isKeyHeld;

    protected override void OnFrame(float seconds)
    {
        if (World.Interface.Screen<MapHud>() is { Mode: HudMode.Phone } || !Engagements.OwnCan(Bars.View))
        {
            // Forgetting the key here means that one held down throughout must be pressed anew
            // before a tool goes on working.
            _isKeyHeld = false;
            return;
        }

        bool isPressed = World.Input.WasPressed("Strike");
        _isKeyHeld = isPressed || (_isKeyHeld && World.Input.IsDown("Strike"));
        // A fresh press uses anything once; holding repeats only for a thing that GoesOn.
        if (_isKeyHeld && Object.Get<Hands>() is { } hands && (isPressed || hands.ActiveThing is { GoesOn: true }))
        {
            hands.Use();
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
