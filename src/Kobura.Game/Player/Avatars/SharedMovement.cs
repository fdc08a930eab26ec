using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Rooms;

namespace Kobura.Game.Player;

/// <summary>
/// Lets everybody in the room see what an avatar's body does and which tool it holds. Its own game tells, and all others let
/// their copy do the same.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class SharedMovement : Component
{
    // The first byte is the tool's.
    private readonly byte[] _now = new byte[1 + MovementCode.Length];
    private ReadOnlyMemory<byte> _shown;
    private MovementCode _body = null!;
    private ToolBelt _tools = null!;
    private NetView? _view;

    /// <summary>From 1 on; 0 for an empty hand.</summary>
    private byte InHand => (byte)(_tools.InHand is { } tool ? 1 + CarriedTool.All.TakeWhile(t => t != tool).Count() : 0);

    protected override void OnStart()
    {
        var animator = Object.Get<Animator>()!;
        (_view, _tools, _body) = (Object.Get<NetView>(), Object.Get<ToolBelt>()!, new(animator));
        animator.IsLed = _view is { IsMine: false };
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        if (_view is not { IsDestroyed: false, IsMine: false })
        {
            return;
        }

        if (!_view.Extra.Equals(_shown) && _view.Extra.Length == _now.Length)
        {
            _shown = _view.Extra;
            _now[0] = _shown.Span[0];
            _body.Show(_shown.Span[1..]);
        }

        // The tool itself may come later.
        if (_now[0] != InHand)
        {
            _tools.Take(CarriedTool.All.ElementAtOrDefault(_now[0] - 1));
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_view is { IsDestroyed: false, IsMine: true })
        {
            _now[0] = InHand;
            _body.Note(_now.AsSpan(1));
            if (!_view.Extra.Span.SequenceEqual(_now))
            {
                _view.Extra = _now.ToArray();
            }
        }
    }
}
