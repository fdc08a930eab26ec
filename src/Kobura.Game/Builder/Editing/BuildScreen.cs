using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map, with which the player changes something there by the pointer.</summary>
public abstract class BuildScreen : Screen
{
    private HudMode _before;
    private bool _heldPointer;

    public sealed override ScreenKind Kind => ScreenKind.Hud;

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.World.Interface.Screen<BuildScreen>() is null ? null : [("Panel", "Choose by keys")]);

    /// <summary>The same for who has a gamepad.</summary>
    [Listed(Order = 60)]
    private static readonly PauseRow Row = new(static menu => new Button("Choose in the panel", () =>
    {
        menu.Close();
        menu.Interface.Visit(menu.Interface.Screen<BuildScreen>());
    }, icon: "grid")
    { Name = "choose-in-panel", Visible = menu.Interface.Screen<BuildScreen>() is not null });

    protected override void OnShown()
    {
        if (Interface.Screen<MapHud>() is { } hud)
        {
            (_before, hud.Mode) = (hud.Mode, HudMode.Hidden);
        }

        if (World.First<FollowCamera>() is { } view)
        {
            (_heldPointer, view.HoldsPointer) = (view.HoldsPointer, false);
        }
    }

    protected override void OnHidden()
    {
        if (Interface.Screen<MapHud>() is { } hud)
        {
            // Who took out the phone meanwhile sees it now.
            hud.Mode = World.First<FollowCamera>()?.Hud ?? _before;
        }

        World.First<FollowCamera>()?.HoldsPointer = _heldPointer;
    }

    /// <summary>Who plays without a mouse goes into the panel and back to walking.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (World.Input.WasPressed("Panel") && Interface.Top is null)
        {
            Interface.Visit(Interface.Entered == this ? null : this);
        }
    }
}
