using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>Arrows, rings and knobs that move, turn and resize the chosen thing. A screen calls <see cref="Follow"/> once a frame.</summary>
public sealed partial class EditHandles : Widget
{
    private const float CloseUnits = 11f;

    // A gamepad's direction repeats less often than a key.
    private const float PadSteps = 4f;

    private readonly List<EditHandle> _handles = [];
    private EditHandle? _near;
    private EditHandle? _held;
    private IEditable? _under;
    private Form _from;
    private Quaternion _axes;
    private Vector3 _middle;
    private Vector2 _grabbed;
    private Vector2 _last;
    private int _ringPoint;
    private float _turned;
    private string _amount = "";

    public EditHandles() => (IsPicture, Anchor) = (true, Engine.Anchor.Fill);

    public required Editing Editing { get; init; }

    public required Func<Camera?> Eye { get; init; }

    /// <summary>The nearest thing that a ray meets and that the player may change.</summary>
    public required Func<Vector3, Vector3, IEditable?> Pick { get; init; }

    /// <summary>Called for a click that meets nothing to change.</summary>
    public Action<Vector3, Vector3>? Missed { get; init; }

    public Action? TakeAway { get; init; }

    public required Action PutDown { get; init; }

    /// <summary>The handles can't have the focus while the keys choose among buttons.</summary>
    public override bool CanFocus => Editing.Chosen is not null && Interface?.Entered is null;

    private string Metres => Editing.Step.Metres < 0.01f ? "0.###" : "0.##";

    private float Aspect => Area.Width / MathF.Max(1f, Area.Height);

    public void Follow(Input input, float seconds)
    {
        Editing.Follow(seconds, _held is not null);
        Lay();
        bool isFree = !input.IsPointerTaken && !input.HoldsPointer;
        if (_held is not null)
        {
            if (input.IsDown(PointerButton.Left) && Editing.Chosen is not null)
            {
                Drag(input.Pointer);
                Lay();
            }
            else
            {
                (_held, _amount) = (null, "");
                Editing.Settle();
            }
        }
        else
        {
            _near = isFree ? _handles.Where(h => h.From(input.Pointer).Distance < CloseUnits).MinBy(h => h.From(input.Pointer).Distance) : null;
            _under = isFree && _near is null && Ray(input.Pointer) is var (from, way) ? Pick(from, way) : null;
            if (isFree && input.WasPressed(PointerButton.Left))
            {
                Press(input.Pointer);
            }
        }

        Repaint();
    }

    protected override bool OnKey(KeyPress key)
    {
        switch (key.Key)
        {
            case Key.Escape when Editing.Chosen is not null:
            case Key.Enter when key.Pressed == Key.PadSouth && Editing.Chosen is not null:
                PutDown();
                return true;
            case Key.Delete when Editing.Chosen is not null:
                TakeAway?.Invoke();
                return true;
            case Key.Left or Key.Right or Key.Up or Key.Down or Key.PageUp or Key.PageDown when Editing.Chosen is { } it:
                Editing.Nudge(Way(key.Key, it) * (key is { Repeats: true, Pressed: >= Key.PadSouth } ? PadSteps : 1f));
                return true;
            default:
                return false;
        }
    }

    // Left is left on the screen, whichever way the thing faces.
    private Vector3 Way(Key key, IEditable it)
    {
        float sign = key is Key.Left or Key.Down or Key.PageDown ? -1f : 1f;
        if (Editing.Tool == EditTools.Size)
        {
            return Vector3.One * sign;
        }

        bool isAcross = key is Key.Left or Key.Right;
        if (Editing.Tool == EditTools.Turn)
        {
            return isAcross ? Vector3.UnitY * sign : Nearest(key is Key.Up or Key.Down ? Vector3.UnitX : Vector3.UnitZ) * sign;
        }

        return key is Key.PageUp or Key.PageDown ? Vector3.UnitY * sign : Nearest(isAcross ? Vector3.UnitX : Vector3.UnitZ) * sign;

        Vector3 Nearest(Vector3 seen)
        {
            var way = Vector3.Transform(Eye()?.Transform.Direction(seen) ?? seen, Quaternion.Inverse(it.Axes));
            return MathF.Abs(way.X) > MathF.Abs(way.Z) ? Vector3.UnitX * MathF.Sign(way.X) : Vector3.UnitZ * (way.Z < 0f ? -1f : 1f);
        }
    }

    private void Press(Vector2 at)
    {
        if (_near is null)
        {
            Editing.Choose(_under);
            if (_under is null && Ray(at) is var (from, way))
            {
                Missed?.Invoke(from, way);
            }
        }

        if (Editing.Chosen is not { } it)
        {
            return;
        }

        Focus();
        Editing.Settle();
        (_from, _axes, _middle) = (it.Form, it.Axes, it.Middle);
        (_grabbed, _last, _turned) = (at, at, 0f);
        _ringPoint = _near?.From(at).Point ?? 0;
        _held = _near ?? (Editing.Can(EditTools.Move) ? new EditHandle(EditTools.Move, Vector3.Zero, Color.White, []) : null);
    }

    private void Drag(Vector2 at)
    {
        // A click without movement doesn't move anything.
        if (at == _grabbed && _turned == 0f && _amount.Length == 0)
        {
            return;
        }

        var handle = _held!;
        var axis = Vector3.Transform(handle.Axis, _axes);
        switch (handle.Tool)
        {
            case EditTools.Move when handle.Axis == Vector3.Zero:
                if (OnPlane(_grabbed) is { } before && OnPlane(at) is { } now)
                {
                    var way = Vector3.Transform(now - before, Quaternion.Inverse(_axes)) / Editing.Step.Metres;
                    way = new Vector3(MathF.Round(way.X), 0f, MathF.Round(way.Z)) * Editing.Step.Metres;
                    Tell(way.Length(), Metres, " m");
                    Editing.Change(_from with { Place = _from.Place + Vector3.Transform(way, _axes) });
                }

                break;
            case EditTools.Move:
                float far = Stop(Along(at, axis) - Along(_grabbed, axis), handle.Axis == Vector3.UnitY ? Editing.Step.Up : Editing.Step.Metres);
                Tell(far, Metres, " m");
                Editing.Change(_from with { Place = _from.Place + (axis * far) });
                break;
            case EditTools.Turn:
                Turn(at, handle);
                break;
            case EditTools.Size:
                Resize(at, handle);
                break;
        }

        _last = at;
    }

    /// <summary>Turns the thing so that the held point of the ring follows the pointer.</summary>
    private void Turn(Vector2 at, EditHandle handle)
    {
        if (_handles.Find(handle.Is) is not { Line.Length: > 2 } ring)
        {
            return;
        }

        int count = ring.Line.Length - 1;
        float corner = MathF.Tau / count;
        int point = (((_ringPoint + (int)MathF.Round(_turned / corner)) % count) + count) % count;
        var pull = EditHandle.Flat(ring.Line[(point + 1) % count] - ring.Line[((point - 1) + count) % count]) / (2f * corner);
        _turned += Vector2.Dot(at - _last, pull) / MathF.Max(pull.LengthSquared(), 400f);
        float degrees = Stop(_turned * 180f / MathF.PI, Editing.Step.Degrees);
        Tell(degrees, "0.##", "°");
        Editing.Change(_from with { Turn = Editing.About(_axes, handle.Axis, degrees) * _from.Turn });
    }

    private void Resize(Vector2 at, EditHandle handle)
    {
        if (_handles.Find(handle.Is) is not { } knob)
        {
            return;
        }

        var (from, to) = (EditHandle.Flat(knob.Line[0]), EditHandle.Flat(knob.Line[^1]));
        var way = Vector2.Normalize(to - from);
        float factor = Vector2.Dot(at - from, way) / MathF.Max(8f, Vector2.Dot(_grabbed - from, way));
        float more = Stop(MathF.Max(0.02f, factor) - 1f, Editing.Step.Part);
        var size = _from.Size * (Vector3.One + ((handle.Axis == Vector3.Zero ? Vector3.One : handle.Axis) * more));
        Tell((1f + more) * 100f, "0.#", " %");
        Editing.Change(_from with { Size = size });
    }

    private void Tell(float amount, string format, string unit) => _amount = amount.ToString(format, CultureInfo.CurrentCulture) + unit;

    private static float Stop(float value, float step) => MathF.Round(value / step) * step;

    private (Vector3 From, Vector3 Way)? Ray(Vector2 at) => Eye()?.Ray((at - new Vector2(Area.X, Area.Y)) / Area.Size, Aspect);

    /// <summary>The pointer's position along an axis through the middle.</summary>
    private float Along(Vector2 at, Vector3 axis)
    {
        if (Ray(at) is not var (from, way))
        {
            return 0f;
        }

        var between = from - _middle;
        float slant = Vector3.Dot(axis, way);
        return (Vector3.Dot(axis, between) - (slant * Vector3.Dot(way, between))) / MathF.Max(0.02f, 1f - (slant * slant));
    }

    /// <summary>The pointer's position on the horizontal plane through the thing; null if it is too far away.</summary>
    private Vector3? OnPlane(Vector2 at)
    {
        if (Ray(at) is not var (from, way) || MathF.Abs(way.Y) < 0.03f)
        {
            return null;
        }

        float distance = (_middle.Y - from.Y) / way.Y;
        return distance is > 0f and < 60f ? from + (way * distance) : null;
    }
}
