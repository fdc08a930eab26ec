using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// Lets everybody in the room see what an avatar's body does, and all else of it that is <see cref="IShown"/>. Its own game
/// tells, and all others let their copy do the same.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class SharedMovement : Component
{
    // Seconds between two changes of what doesn't flow.
    private const double Rest = 0.35;

    private byte[] _now = [];
    private double[] _changed = [];
    private ReadOnlyMemory<byte> _shown;
    private MovementCode _body = null!;
    private IShown[] _parts = [];
    private NetView? _view;

    protected override void OnStart()
    {
        var animator = Object.Get<Animator>()!;
        (_view, _body) = (Object.Get<NetView>(), new(animator));
        _parts = [.. Object.Components.OfType<IShown>().OrderBy(static p => p.GetType().Name, StringComparer.Ordinal)];
        _changed = new double[_parts.Length];
        _now = new byte[MovementCode.Length + _parts.Sum(static p => p.Length)];
        animator.IsLed = _view is { IsMine: false };
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        if (_view is not { IsDestroyed: false, IsMine: false } || _view.Extra.Length != _now.Length)
        {
            return;
        }

        _shown = _view.Extra;
        _body.Show(_shown.Span);

        // What they need, such as a tool or a partner, may come later.
        int at = MovementCode.Length;
        for (int i = 0; i < _parts.Length; i++)
        {
            var part = _parts[i];
            var now = _now.AsSpan(at, part.Length);
            var told = _shown.Span.Slice(at, part.Length);
            if (!told.SequenceEqual(now) && (part.Flows || World.Time.RealNow - _changed[i] > Rest))
            {
                told.CopyTo(now);
                _changed[i] = World.Time.RealNow;
            }

            part.Show(now);
            at += part.Length;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_view is { IsDestroyed: false, IsMine: true })
        {
            _body.Note(_now);
            int at = MovementCode.Length;
            foreach (var part in _parts)
            {
                part.Note(_now.AsSpan(at, part.Length));
                at += part.Length;
            }

            if (!_view.Extra.Span.SequenceEqual(_now))
            {
                _view.Extra = _now.ToArray();
            }
        }
    }
}
