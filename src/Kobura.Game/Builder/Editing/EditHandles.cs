/*
 * Turns pointer and key input into changes of the chosen thing. Follow runs the cycle: it lets
 * Editing settle or drop things, lays out the handles for the present camera, then either
 * continues a drag or finds what is under the pointer and handles a press. Press stores the
 * thing's form, axes and middle, and Drag computes each new form from those stored values, so
 * rounding to steps doesn't add up. Releasing the button settles the drag as one change to undo.
 * Keys take a separate path through OnKey to Editing.Nudge.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>A screen must call <see cref="Follow"/> once a frame.</summary>
public sealed partial class EditHandles : Widget
{
    private const float GrabDistanceUnits = 11f;

    // A gamepad's direction repeats less often than a key.
    private const float PadStepsPerRepeat = 4f;

    private readonly List<EditHandle> _handles = [];
    private EditHandle? _pointedHandle;
    private EditHandle? _heldHandle;
    private IEditable? _pointedThing;
    private Form _formAtGrab;
    private Quaternion _axesAtGrab;
    private Vector3 _middleAtGrab;
    private Vector2 _grabPoint;
    private Vector2 _lastPoint;
    /// <summary>
    /// Index of the ring point nearest to the pointer at the grab. Turn counts on from it.
    /// </summary>
    private int _ringPoint;
    /// <summary>
    /// The turn since the grab before snapping. Keeping it unrounded lets many small pointer
    /// movements add up to a step.
    /// </summary>
    private float _turnedRadians;
    private string _amountText = "";

    /// <summary>
    /// The widget fills its parent and lets clicks through, because Follow reads the pointer
    /// itself.
    /// </summary>
    public EditHandles() => (IsClickThrough, Anchor) = (true, Engine.Anchor.Fill);

    public required Editing Editing { get; init; }

    public required Func<Camera?> Eye { get; init; }

    /// <summary>The nearest thing that a ray meets and that the player may change.</summary>
    public required Func<Vector3, Vector3, IEditable?> Pick { get; init; }

    public Action<Vector3, Vector3>? Missed { get; init; }

    public Action? TakeAway { get; init; }

    public required Action PutDown { get; init; }

    public override bool CanFocus => Editing.Chosen is not null && Interface?.FocusedHud is null;

    private string MetresFormat => Editing.Step.Metres < 0.01f ? "0.###" : "0.##";

    private float Aspect => Area.Width / MathF.Max(1f, Area.Height);

    public void Follow(Input input, float seconds)
    {
        // This comes first because it clears Chosen when the thing no longer exists, and the
        // layout depends on Chosen.
        Editing.Follow(seconds, _heldHandle is not null);
        LayOutHandles();
        bool isFree = !input.IsPointerTaken && !input.HoldsPointer;
        if (_heldHandle is not null)
        {
            if (input.IsDown(PointerButton.Left) && Editing.Chosen is not null)
            {
                Drag(input.Pointer);
                // The thing has just changed, so the handles are laid out again for painting in
                // this frame.
                LayOutHandles();
            }
            else
            {
                (_heldHandle, _amountText) = (null, "");
                Editing.Settle();
            }
        }
        else
        {
            _pointedHandle = isFree ? _handles.Where(h => h.From(input.Pointer).Distance < GrabDistanceUnits).MinBy(h => h.From(input.Pointer).Distance) : null;
            // Handles win over things: a thing is only looked for when no handle is within reach.
            // The pattern fails when there is no ray.
            _pointedThing = isFree && _pointedHandle is null && Ray(input.Pointer) is var (from, way) ? Pick(from, way) : null;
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
            // Only the gamepad's button puts the thing down. Enter from a keyboard falls through
            // to the default and stays unhandled.
            case Key.Enter when key.ActualKey == Key.PadSouth && Editing.Chosen is not null:
                PutDown();
                return true;
            case Key.Delete when Editing.Chosen is not null:
                TakeAway?.Invoke();
                return true;
            case Key.Left or Key.Right or Key.Up or Key.Down or Key.PageUp or Key.PageDown when Editing.Chosen is { } it:
                Editing.Nudge(KeySteps(key.Key, it) * (key is { IsRepeat: true, ActualKey: >= Key.PadSouth } ? PadStepsPerRepeat : 1f));
                return true;
            default:
                return false;
        }
    }

    // Left is left on the screen, whichever way the thing faces.
    private Vector3 KeySteps(Key key, IEditable it)
    {
        float sign = key is Key.Left or Key.Down or Key.PageDown ? -1f : 1f;
        // Resizing by key is uniform: Left, Down and PageDown shrink, the other keys grow.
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
            // The eye's direction is expressed in the thing's axes and replaced by the larger of
            // its X and Z parts. For example, (-0.9, 0.1, 0.3) gives -X, so Left, with sign -1,
            // steps along +X. Z takes ties and has no zero sign, so a key press has an effect even
            // for a zero direction.
            var way = Vector3.Transform(Eye()?.Transform.Direction(seen) ?? seen, Quaternion.Inverse(it.Axes));
            return MathF.Abs(way.X) > MathF.Abs(way.Z) ? Vector3.UnitX * MathF.Sign(way.X) : Vector3.UnitZ * (way.Z < 0f ? -1f : 1f);
        }
    }

    private void Press(Vector2 at)
    {
        if (_pointedHandle is null)
        {
            // A press beside everything passes null here and so lets go of the chosen thing.
            Editing.Choose(_pointedThing);
            if (_pointedThing is null && Ray(at) is var (from, way))
            {
                Missed?.Invoke(from, way);
            }
        }

        // Read again after Missed, since that callback may have changed the choice.
        if (Editing.Chosen is not { } it)
        {
            return;
        }

        Focus();
        // Ends a pending change by keys, so that the drag becomes a separate step to undo.
        Editing.Settle();
        (_formAtGrab, _axesAtGrab, _middleAtGrab) = (it.Form, it.Axes, it.Middle);
        (_grabPoint, _lastPoint, _turnedRadians) = (at, at, 0f);
        _ringPoint = _pointedHandle?.From(at).Point ?? 0;
        // Pressing the thing itself starts a horizontal drag. Its handle has no points, as it is
        // neither laid out nor drawn.
        _heldHandle = _pointedHandle ?? (Editing.Can(EditTools.Move) ? new EditHandle(EditTools.Move, Vector3.Zero, Color.White, []) : null);
    }

    private void Drag(Vector2 at)
    {
        // A click without movement changes nothing. Once an amount is shown, returning to the grab
        // point must still be processed, to bring the thing back.
        if (at == _grabPoint && _turnedRadians == 0f && _amountText.Length == 0)
        {
            return;
        }

        var handle = _heldHandle!;
        var axis = Vector3.Transform(handle.Axis, _axesAtGrab);
        switch (handle.Tool)
        {
            case EditTools.Move when handle.Axis == Vector3.Zero:
                if (OnPlane(_grabPoint) is { } before && OnPlane(at) is { } now)
                {
                    // The movement is counted in steps along the thing's X and Z axes. With a step
                    // of 0.04 m, 0.13 m is 3.25 steps, rounded to 3, which moves the thing 0.12 m.
                    var way = Vector3.Transform(now - before, Quaternion.Inverse(_axesAtGrab)) / Editing.Step.Metres;
                    way = new Vector3(MathF.Round(way.X), 0f, MathF.Round(way.Z)) * Editing.Step.Metres;
                    ShowAmount(way.Length(), MetresFormat, " m");
                    Editing.Change(_formAtGrab with { Place = _formAtGrab.Place + Vector3.Transform(way, _axesAtGrab) });
                }

                break;
            case EditTools.Move:
                float far = Snap(Along(at, axis) - Along(_grabPoint, axis), handle.Axis == Vector3.UnitY ? Editing.Step.VerticalMetres : Editing.Step.Metres);
                ShowAmount(far, MetresFormat, " m");
                Editing.Change(_formAtGrab with { Place = _formAtGrab.Place + (axis * far) });
                break;
            case EditTools.Turn:
                Turn(at, handle);
                break;
            case EditTools.Size:
                Resize(at, handle);
                break;
        }

        _lastPoint = at;
    }

    /// <summary>Turns the thing so that the held point of the ring follows the pointer.</summary>
    private void Turn(Vector2 at, EditHandle handle)
    {
        // The ring of this frame is needed, as the held handle still has the points from the grab.
        // If the ring isn't shown, the turn waits.
        if (_handles.Find(handle.Is) is not { Line.Length: > 2 } ring)
        {
            return;
        }

        int count = ring.Line.Length - 1;
        float corner = MathF.Tau / count;
        // The last point repeats the first, so count leaves it out. With 40 points of 9° each, a
        // start at 38 and a turn of 27° give 41, which wraps to 1. Adding count before the second
        // remainder keeps negative turns in range.
        int point = (((_ringPoint + (int)MathF.Round(_turnedRadians / corner)) % count) + count) % count;
        // How far the held point moves in the window per radian, taken from its two neighbours.
        var pull = EditHandle.Flat(ring.Line[(point + 1) % count] - ring.Line[((point - 1) + count) % count]) / (2f * corner);
        // The lower limit of 400, or 20 units per radian, prevents wild turns where the ring runs
        // towards the eye and pull is nearly zero.
        _turnedRadians += Vector2.Dot(at - _lastPoint, pull) / MathF.Max(pull.LengthSquared(), 400f);
        float degrees = Snap(_turnedRadians * 180f / MathF.PI, Editing.Step.Degrees);
        ShowAmount(degrees, "0.##", "°");
        Editing.Change(_formAtGrab with { Turn = Editing.About(_axesAtGrab, handle.Axis, degrees) * _formAtGrab.Turn });
    }

    private void Resize(Vector2 at, EditHandle handle)
    {
        if (_handles.Find(handle.Is) is not { } knob)
        {
            return;
        }

        var (from, to) = (EditHandle.Flat(knob.Line[0]), EditHandle.Flat(knob.Line[^1]));
        var way = Vector2.Normalize(to - from);
        // The pointer's distance along the knob's line, relative to that at the grab. The limit of
        // 8 avoids a division by almost nothing.
        float factor = Vector2.Dot(at - from, way) / MathF.Max(8f, Vector2.Dot(_grabPoint - from, way));
        // Pulling past the middle would give a negative factor and mirror the thing, hence the
        // limit. With a step of 0.2, a factor of 1.44 snaps to 0.4 more, shown as 140 %.
        float more = Snap(MathF.Max(0.02f, factor) - 1f, Editing.Step.Part);
        var size = _formAtGrab.Size * (Vector3.One + ((handle.Axis == Vector3.Zero ? Vector3.One : handle.Axis) * more));
        ShowAmount((1f + more) * 100f, "0.#", " %");
        Editing.Change(_formAtGrab with { Size = size });
    }

    private void ShowAmount(float amount, string format, string unit) => _amountText = amount.ToString(format, CultureInfo.CurrentCulture) + unit;

    private static float Snap(float value, float step) => MathF.Round(value / step) * step;

    private (Vector3 From, Vector3 Way)? Ray(Vector2 at) => Eye()?.Ray((at - new Vector2(Area.X, Area.Y)) / Area.Size, Aspect);

    /// <summary>The pointer's position along an axis through the thing's middle.</summary>
    private float Along(Vector2 at, Vector3 axis)
    {
        if (Ray(at) is not var (from, way))
        {
            return 0f;
        }

        var between = from - _middleAtGrab;
        float slant = Vector3.Dot(axis, way);
        // The point of the axis nearest to the ray, for unit vectors. With the eye at (0, 0, -5)
        // from the middle, a ray (0.6, 0, 0.8) and the X axis, this is 2.4 / 0.64 = 3.75 m. The
        // divisor nears zero when looking along the axis, hence its limit.
        return (Vector3.Dot(axis, between) - (slant * Vector3.Dot(way, between))) / MathF.Max(0.02f, 1f - (slant * slant));
    }

    /// <summary>The pointer's position on the horizontal plane through the thing; null if the pointer doesn't meet the plane nearby.</summary>
    private Vector3? OnPlane(Vector2 at)
    {
        if (Ray(at) is not var (from, way) || MathF.Abs(way.Y) < 0.03f)
        {
            return null;
        }

        float distance = (_middleAtGrab.Y - from.Y) / way.Y;
        return distance is > 0f and < 60f ? from + (way * distance) : null;
    }
}
