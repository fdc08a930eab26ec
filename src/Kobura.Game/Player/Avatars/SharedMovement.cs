using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization.Motions;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Rooms;

namespace Kobura.Game.Player;

/// <summary>
/// Lets everybody in the room see what an avatar's body does. Its own game tells in a few bytes beside its place which
/// movements it makes, and all others let their copy make the same. Legs go by the way that it covers, as everybody's do.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class SharedMovement : Component
{
    /// <summary>What the rest of the game asks of a body.</summary>
    private static readonly string[] States = ["OnGround", "SitPose1", "Swimming", "ai/flying", "Crawling", "Die", "ai/HoldsThing", "EquippedWithKatana"];

    /// <summary>Numbers from 0 to 25.5 in tenths.</summary>
    private static readonly string[] Styles = ["ai/MyIdle", "ai/MyWalking", "ai/MyRunning", PersonController.Seated, "ai/MyDances"];

    private static readonly int[] Layers = [PersonController.Body, PersonController.Arms];

    private static readonly string[][] Movements = [.. Layers.Select(static l => PersonController.Shared.Layers[l].States.Keys.ToArray())];

    // States, tool in the hand and styles, then for each layer the movement's number and how often the layer began one.
    private static readonly int Length = 2 + Styles.Length + (Layers.Length * 3);

    private readonly byte[] _now = new byte[Length];
    private ReadOnlyMemory<byte> _shown;
    private Animator _animator = null!;
    private ToolBelt _tools = null!;
    private NetView? _view;

    protected override void OnStart()
    {
        _view = Object.Get<NetView>();
        _animator = Object.Get<Animator>()!;
        _tools = Object.Get<ToolBelt>()!;
        _animator.IsLed = _view is { IsMine: false };
        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        if (_view is not { IsDestroyed: false, IsMine: false })
        {
            return;
        }

        if (!_view.Extra.Equals(_shown) && _view.Extra.Length == Length)
        {
            _shown = _view.Extra;
            Show(_shown.Span);
        }

        // The tool itself may come later.
        if (_now[1] != InHand)
        {
            _tools.Take(CarriedTool.All.ElementAtOrDefault(_now[1] - 1));
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_view is { IsDestroyed: false, IsMine: true })
        {
            Note(_now);
            if (!_view.Extra.Span.SequenceEqual(_now))
            {
                _view.Extra = _now.ToArray();
            }
        }
    }

    /// <summary>From 1 on; 0 for an empty hand.</summary>
    private byte InHand => (byte)(_tools.InHand is { } tool ? 1 + CarriedTool.All.TakeWhile(t => t != tool).Count() : 0);

    private void Note(Span<byte> now)
    {
        now[0] = 0;
        for (int i = 0; i < States.Length; i++)
        {
            now[0] |= (byte)(_animator.GetBool(States[i]) ? 1 << i : 0);
        }

        now[1] = InHand;
        for (int i = 0; i < Styles.Length; i++)
        {
            now[2 + i] = Byte(_animator.GetFloat(Styles[i]) * 10f);
        }

        var layers = now[(2 + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = Array.IndexOf(Movements[i], _animator.StateName(Layers[i]));
            (layers[i * 3], layers[(i * 3) + 1], layers[(i * 3) + 2]) = ((byte)number, (byte)(number >> 8), (byte)_animator.Entered(Layers[i]));
        }
    }

    /// <summary>Another game may tell anything: what doesn't exist isn't shown.</summary>
    private void Show(ReadOnlySpan<byte> told)
    {
        for (int i = 0; i < States.Length; i++)
        {
            _animator.SetBool(States[i], (told[0] & (1 << i)) != 0);
        }

        for (int i = 0; i < Styles.Length; i++)
        {
            _animator.SetFloat(Styles[i], told[2 + i] / 10f);
        }

        var layers = told[(2 + Styles.Length)..];
        for (int i = 0; i < Layers.Length; i++)
        {
            int number = layers[i * 3] | (layers[(i * 3) + 1] << 8);
            int before = _now[2 + Styles.Length + (i * 3) + 2];
            if (number < Movements[i].Length && (Movements[i][number] != _animator.StateName(Layers[i]) || layers[(i * 3) + 2] != before))
            {
                _animator.Play(Movements[i][number], Layers[i]);
            }
        }

        told.CopyTo(_now);
    }

    private static byte Byte(float value) => (byte)Math.Clamp(MathF.Round(value), 0f, 255f);
}
