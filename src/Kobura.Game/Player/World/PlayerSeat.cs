/*
 * Runs the HUD's "Use" offer for sitting. Each frame compares the Sitter with its last known state
 * and swaps the offer when it changed; while the player stands, Nearest looks for a seat about
 * five times a second and Show offers it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Places;

namespace Kobura.Game.Player;

/// <summary>Offers the player the nearest free seat, and to get up again from it. Walking on gets up too.</summary>
public sealed class PlayerSeat : Component
{
    private const float Reach = 1.1f;
    private const float LookEvery = 0.2f;

    private Sitter _sitter = null!;
    private Seat? _offered;
    private float _untilLook;
    private bool _wasSeated;

    protected override void OnStart() => _sitter = Object.GetOrAdd<Sitter>();

    protected override void OnFrame(float seconds)
    {
        AllStaticMemberVariable.playerIsCurrentlySitting = _sitter.IsSeated;
        // Watching the state, not the click, also catches sitting or standing up that was started
        // elsewhere, such as by SittingColliderLogic.
        if (_sitter.IsSeated != _wasSeated)
        {
            _wasSeated = _sitter.IsSeated;
            // Without this, Show would take the same seat as already offered after standing up,
            // and the HUD would stay empty.
            _offered = null;
            World.Interface.Screen<MapHud>()?.Withdraw("Use");
            if (_wasSeated)
            {
                World.Interface.Screen<MapHud>()?.Offer("Use", "Stand up", _sitter.StandUp);
            }
        }

        _untilLook -= seconds;
        if (!_sitter.IsSeated && _untilLook <= 0f)
        {
            _untilLook = LookEvery;
            Show(Nearest());
        }
    }

    private void Show(Seat? seat)
    {
        // Without a HUD, _offered stays as it was, so the next look tries again.
        if (seat == _offered || World.Interface.Screen<MapHud>() is not { } hud)
        {
            return;
        }

        _offered = seat;
        if (seat is null)
        {
            hud.Withdraw("Use");
        }
        else
        {
            hud.Offer("Use", "Sit down", () => _sitter.SitDown(seat));
        }
    }

    private Seat? Nearest()
    {
        Seat? nearest = null;
        // Squared distances save the root; 1.1 m becomes 1.21, and a seat at exactly that distance
        // is out of reach.
        float least = Reach * Reach;
        foreach (var component in World.Live<Seat>())
        {
            var seat = (Seat)component;
            float distance = Vector3.DistanceSquared(seat.Transform.Position, Transform.Position);
            if (distance < least && seat.IsFree)
            {
                (nearest, least) = (seat, distance);
            }
        }

        return nearest;
    }
}
