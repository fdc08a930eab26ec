/*
 * Rebuilds the handles of the chosen thing in window coordinates and paints them. LayOutHandles
 * builds lines in metres around the thing's middle, scales them by distance and projects them with
 * WindowPoint into _handles. Paint then draws that list, so the player sees the same points that
 * the pointer is tested against. The list stays empty while nothing is chosen, there is no eye, or
 * the middle isn't far enough in front of it.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

public sealed partial class EditHandles
{
    private const float HandleLengthUnits = 96f;
    private const float LineWidth = 4.5f;

    private const int RingPoints = 40;

    private static readonly Color Rim = Color.FromHex("#2B2233");
    private static readonly (Vector3 Axis, Color Color)[] AxisColors =
        [(Vector3.UnitX, Color.FromHex("#FF6F61")), (Vector3.UnitY, Color.FromHex("#7BE06A")), (Vector3.UnitZ, Color.FromHex("#5CA8FF"))];

    protected override void Paint(Painter painter, Style style)
    {
        if (_pointedThing is { Exists: true } under && under != Editing.Chosen && WindowPoint(under.Middle) is { Z: > 0f } at)
        {
            painter.Knob(EditHandle.Flat(at), style.TextColor ?? Color.White);
        }

        // Each layout makes new handle objects, so Is compares tool and axis instead. False sorts
        // before true, which paints the held or pointed handle last, over the others.
        var held = _heldHandle ?? _pointedHandle;
        foreach (var handle in _handles.OrderBy(h => h.Is(held)))
        {
            float strength = _heldHandle is null || handle.Is(_heldHandle) ? 1f : 0.3f;
            Draw(painter, handle, handle.Is(held) ? Color.White : handle.Color, strength, handle.Is(held) ? LineWidth * 1.4f : LineWidth);
        }

        if (_heldHandle is not null && _amountText.Length > 0)
        {
            painter.Text(_amountText, new Rect(_lastPoint.X + 18f, _lastPoint.Y - 34f, 160f, 24f), style with { TextSize = 18f, Bold = true }, Color.White, Align.Start);
        }
    }

    private static void Draw(Painter painter, EditHandle handle, Color color, float strength, float pen)
    {
        float middle = handle.Line.Average(static p => p.Z);
        // The rim is a first pass over the whole line. Drawn segment by segment, each rim would
        // cover the end of the coloured segment before it.
        for (int pass = 0; pass < 2; pass++)
        {
            for (int i = 1; i < handle.Line.Length; i++)
            {
                float wide = handle.Tool == EditTools.Turn && handle.Line[i].Z > middle + 0.01f ? pen * 0.35f : pen;
                painter.Line(
                    EditHandle.Flat(handle.Line[i - 1]), EditHandle.Flat(handle.Line[i]), (pass == 0 ? Rim : color).WithAlpha(strength), pass == 0 ? wide + 3f : wide);
            }

            if (handle.Tool != EditTools.Turn)
            {
                End(painter, handle, (pass == 0 ? Rim : color).WithAlpha(strength), pass == 0 ? 3f : 0f);
            }
        }
    }

    private static void End(Painter painter, EditHandle handle, Color color, float rim)
    {
        var (from, tip) = (EditHandle.Flat(handle.Line[0]), EditHandle.Flat(handle.Line[^1]));
        if (handle.Tool == EditTools.Size)
        {
            float half = 8f + (rim / 2f);
            painter.Fill(new Rect(tip.X - half, tip.Y - half, 2f * half, 2f * half), color, 4f);
            return;
        }

        // LayOutHandles keeps only handles that reach more than 16 units from the middle, so this
        // doesn't normalize a zero vector.
        var back = Vector2.Normalize(from - tip) * 15f;
        var aside = new Vector2(-back.Y, back.X) * 0.62f;
        painter.Line(tip, tip + back + aside, color, 5f + rim);
        painter.Line(tip, tip + back - aside, color, 5f + rim);
    }

    /// <summary>
    /// The length in metres grows with distance. With a 90° field of view, a middle 5 m away and an
    /// area 960 high, 96 × 2 × 5 × tan 45° / 960 gives 1 m.
    /// </summary>
    private void LayOutHandles()
    {
        _handles.Clear();
        if (Editing.Chosen is not { Exists: true } it || Eye() is not { } eye || WindowPoint(it.Middle) is not { Z: > 0.2f } middle)
        {
            return;
        }

        // Handles look equally large at any distance.
        float metres = HandleLengthUnits * 2f * middle.Z * MathF.Tan(eye.FieldOfView * MathF.PI / 360f) / Area.Height;
        // Size factors apply along the thing's own axes, so resizing follows its Turn rather than
        // Axes.
        var axes = Editing.Tool == EditTools.Size ? it.Form.Turn : it.Axes;
        foreach (var (axis, color) in AxisColors)
        {
            var way = Vector3.Transform(axis, axes) * metres;
            Add(axis, color, Editing.Tool == EditTools.Turn ? Ring(axis, axes, metres) : [Vector3.Zero, way]);
        }

        if (Editing.Tool == EditTools.Size)
        {
            Add(Vector3.Zero, Color.FromHex("#FFD75E"), [Vector3.Zero, (eye.Transform.Up - eye.Transform.Right) * metres * 0.6f]);
        }

        void Add(Vector3 axis, Color color, Vector3[] line)
        {
            var shown = Array.ConvertAll(line, p => WindowPoint(it.Middle + p));
            // A line that points almost straight at the eye is too short in the window to grab or
            // to give a drag a direction.
            bool isSeen = shown.All(static p => p.Z > 0.05f) && shown.Max(p => Vector2.Distance(EditHandle.Flat(p), EditHandle.Flat(middle))) > 16f;
            if (isSeen && Editing.Can(Editing.Tool))
            {
                _handles.Add(new EditHandle(Editing.Tool, axis, color, shown));
            }
        }
    }

    private static Vector3[] Ring(Vector3 axis, Quaternion axes, float radius)
    {
        // Shifting the components of a unit axis gives two directions at right angles to it: X
        // gives Y and Z, Y gives Z and X. The points so run in the sense of a positive turn, which
        // Turn relies on.
        var (one, two) = (new Vector3(axis.Z, axis.X, axis.Y), new Vector3(axis.Y, axis.Z, axis.X));
        return
        [
            .. Enumerable.Range(0, RingPoints + 1).Select(i =>
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / RingPoints);
                return Vector3.Transform(((one * cos) + (two * sin)) * radius, axes);
            }),
        ];
    }

    /// <summary>Z is the distance from the eye.</summary>
    private Vector3 WindowPoint(Vector3 world)
    {
        // Without an eye Z is 0, which the callers' distance tests reject.
        var seen = Eye()?.ToView(world, Aspect) ?? default;
        return new Vector3(Area.X + (seen.X * Area.Width), Area.Y + (seen.Y * Area.Height), seen.Z);
    }
}
