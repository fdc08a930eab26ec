/*
 * Carries an avatar's animation and the states of its IShown parts in one byte block, the Extra of
 * its NetView. The game that moves the avatar fills the block in OnLateFrame; other games read it
 * in OnFrame. MovementCode takes the first bytes and the parts follow in a fixed order.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Shows an avatar's movements and its <see cref="IShown"/> states to all players in the room.</summary>
[PartOf(Home.Avatar)]
public sealed class SharedMovement : Component
{
    private byte[] _state = [];
    private MovementCode _body = null!;
    private IShown[] _parts = [];
    private NetView? _view;

    protected override void OnStart()
    {
        var animator = Object.Get<Animator>()!;
        (_view, _body) = (Object.Get<NetView>(), new(animator));
        // Sorting by type name gives the same byte layout in games whose components were added in
        // another order.
        _parts = [.. Object.Components.OfType<IShown>().OrderBy(static p => p.GetType().Name, StringComparer.Ordinal)];
        _state = new byte[MovementCode.Length + _parts.Sum(static p => p.Length)];
        animator.IsLed = _view is { IsMovedHere: false };
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        // A block of another length, such as an empty one before the first state arrives, can't be
        // split among the parts.
        if (_view is not { IsDestroyed: false, IsMovedHere: false } || _view.Extra.Length != _state.Length)
        {
            return;
        }

        var shown = _view.Extra.Span;
        _body.Show(shown);

        // The states are shown in each frame, since an object that they need, such as a tool, may arrive later.
        int at = MovementCode.Length;
        foreach (var part in _parts)
        {
            part.Show(shown.Slice(at, part.Length));
            at += part.Length;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_view is { IsDestroyed: false, IsMovedHere: true })
        {
            _body.Note(_state);
            int at = MovementCode.Length;
            foreach (var part in _parts)
            {
                part.Note(_state.AsSpan(at, part.Length));
                at += part.Length;
            }

            if (!_view.Extra.Span.SequenceEqual(_state))
            {
                // The copy is needed because _state is overwritten in the next frame; sharing it
                // would make the comparison above find no change.
                _view.Extra = _state.ToArray();
            }
        }
    }
}
