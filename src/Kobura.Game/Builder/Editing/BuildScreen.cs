using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map, with which the player changes something there by the pointer.</summary>
public abstract class BuildScreen : Screen
{
    private HudMode _before;
    private bool _heldPointer;

    public sealed override ScreenKind Kind => ScreenKind.Hud;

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
}
