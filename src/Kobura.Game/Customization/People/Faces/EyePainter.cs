/*
 * Turns an eye state into one picture of both eyes, the brows, the nose and the blush. Paint lays
 * these down back to front on a canvas that maps metres on the face to pixels, so later fills
 * cover earlier ones. PaintEye runs once per side and hands over to PaintClosed when the lids are
 * nearly shut, while brows and blush are drawn once and mirrored. BodyModel lays its eye plate
 * over the same Area, so a change there moves the picture and the plate together.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Paints eyes, brows, nose and blush on a clear ground, in metres as seen from straight ahead.</summary>
internal static class EyePainter
{
    /// <summary>The part of the face that the picture covers.</summary>
    public static readonly (Vector2 Min, Vector2 Max) Area = (new(-0.132f, 1.082f), new(0.132f, 1.280f));

    private static readonly Color Lash = Color.FromHex("#33202B");
    /// <summary>
    /// Centre of the eye on the positive x side; lid, iris and lash points are offsets from it, and
    /// PaintEye mirrors it for the other eye.
    /// </summary>
    private static readonly Vector2 Eye = new(0.0715f, 1.166f);

    public static Picture Paint(EyeState s)
    {
        // The pixels match the proportions of Area: 256 / 0.264 and 192 / 0.198 both give about
        // 970 pixels per metre. Change one without the other and round shapes turn oval.
        var picture = new Picture(256, 192);
        var canvas = FaceCanvas.On(picture, Area);
        var blush = Color.FromHex("#FF6F6F").WithAlpha(0.34f * s.Blush);
        canvas.Fill(Both(Flat.Oval(new(0.100f, 1.110f), new(0.012f, 0.004f))), blush, 0.022f);
        foreach (float side in new[] { 1f, -1f })
        {
            PaintEye(canvas, s, side);
        }

        PaintBrows(canvas, s);
        canvas.Fill(Flat.Oval(new(-0.0008f, 1.119f), new(0.0042f, 0.0022f)), Color.FromHex("#D9806A").WithAlpha(0.75f));
        return picture;
    }

    private static void PaintEye(Canvas canvas, EyeState s, float side)
    {
        // Mirrors an offset by side, so positive x points away from the nose on both eyes:
        // At(0.02, 0) lands at x 0.0915 or -0.0915.
        Vector2 At(float x, float y) => new((Eye.X + x) * side, Eye.Y + y);
        Vector3 Brush(float x, float y, float half) => new(At(x, y), half);
        // The lid style in Lids counts only below this limit; from 0.2 upwards the openness alone
        // shapes the eye.
        if (s.Open < 0.2f)
        {
            PaintClosed(canvas, s, Brush);
            return;
        }

        // Height of the upper lid over the centre: 0.0385 when Open is 1, about 0.017 at 0.5, and
        // no more than 0.043 however wide it opens. Droop lowers the corners as well once Open
        // falls below 1. The points of the lower lid are fixed.
        float top = (0.0385f * MathF.Min(s.Open, 1.12f)) - (0.004f * (1f - MathF.Min(1f, s.Open)));
        float droop = (1f - MathF.Min(1f, s.Open)) * 0.010f;
        var white = Flat.Blob(
            At(-0.0325f, -0.006f), At(-0.0255f, (top * 0.66f) - droop), At(-0.004f, top), At(0.020f, top * 0.86f), At(0.0335f, (top * 0.36f) - droop),
            At(0.0305f, -0.018f), At(0.014f, -0.0355f), At(-0.013f, -0.0355f), At(-0.0285f, -0.024f));
        canvas.Fill(white, Color.FromHex("#FFFDFB"));

        // The gaze is added after mirroring, so both eyes look the same way instead of squinting.
        var middle = At(-0.001f, -0.0005f) + new Vector2(s.Gaze.X * 0.0095f, s.Gaze.Y * 0.0065f);
        float small = s.Open > 1.1f ? 0.80f : 1f;
        var iris = Flat.Oval(middle, new Vector2(0.0248f, 0.0330f) * small);
        // Both shades derive from the iris colour. With saturation 0.5 and value 0.8, dark gets
        // saturation 0.6 and value 0.29, and light gets saturation 0.31 and a value capped at 1.
        var (hue, saturation, value) = s.Iris.ToHsv();
        var dark = Color.FromHsv(hue + (saturation * 14f), MathF.Min(1f, (saturation * 1.1f) + 0.05f), value * 0.36f);
        var light = Color.FromHsv(hue - 10f, saturation * 0.62f, MathF.Min(1f, (value * 1.12f) + 0.12f));
        canvas.Fill(white.Meet(iris), dark);
        // Shrinking the oval leaves a dark rim of 2.6 mm. Inside, t runs from 0 near the top to 1
        // near the bottom: dark, then the iris colour at t = 0.5, then light.
        canvas.Fill(white.Meet(iris.Grow(-0.0026f)), p =>
        {
            float t = Math.Clamp((middle.Y + 0.024f - p.Y) / 0.052f, 0f, 1f);
            return t < 0.5f ? Color.Lerp(dark, s.Iris, t * 2f) : Color.Lerp(s.Iris, light, (t - 0.5f) * 2f);
        });
        canvas.Fill(white.Meet(Flat.Oval(middle + new Vector2(0f, 0.001f), new Vector2(0.0095f, 0.0140f) * small)), dark.Shade(0.55f));
        canvas.Fill(white.Meet(Flat.Oval(middle + new Vector2(0f, -0.0215f), new Vector2(0.0135f, 0.0060f) * small)), light.Shade(1.1f).WithAlpha(0.85f), 0.004f);

        // The lid's shadow, then the lights: both eyes are lit from the same side.
        canvas.Fill(white.Meet(p => Eye.Y + (top * 0.70f) - p.Y + (MathF.Abs(p.X - (side * Eye.X)) * 0.42f)), Color.FromHex("#5A4A78").WithAlpha(0.30f));
        // The offsets of the lights are not multiplied by side, unlike the lids' points. The
        // lights come after the iris and the shadow so that neither dims them.
        canvas.Fill(white.Grow(0.002f).Meet(Flat.Oval(middle + new Vector2(0.0095f, 0.0135f), new Vector2(0.0082f, 0.0098f), 20f)), Color.White);
        canvas.Fill(white.Meet(Flat.Oval(middle + new Vector2(-0.0105f, -0.0130f), new Vector2(0.0044f, 0.0050f))), Color.White.WithAlpha(0.92f));

        float wing = s.Lashes ? 0.0425f : 0.0365f;
        canvas.Fill(Flat.Stroke(
            Brush(-0.0345f, -0.004f - droop, 0.0010f), Brush(-0.0275f, (top * 0.66f) - droop + 0.001f, 0.0028f), Brush(-0.005f, top + 0.0015f, 0.0042f),
            Brush(0.020f, (top * 0.88f) + 0.001f, 0.0048f), Brush(0.0345f, (top * 0.38f) - droop, 0.0042f), Brush(wing, (top * 0.22f) - droop, 0.0008f)), Lash);
        if (s.Lashes)
        {
            canvas.Fill(Flat.Stroke(Brush(0.027f, (top * 0.72f) + 0.002f, 0.003f), Brush(0.0445f, (top * 0.62f) + 0.004f - droop, 0.0006f)), Lash);
        }

        canvas.Fill(Flat.Stroke(Brush(-0.016f, top + 0.0095f, 0.0004f), Brush(0.004f, top + 0.0125f, 0.0011f), Brush(0.024f, top + 0.0060f, 0.0005f)), Color.FromHex("#B5685A").WithAlpha(0.7f));
        canvas.Fill(Flat.Stroke(Brush(-0.006f, -0.0372f, 0.0003f), Brush(0.012f, -0.0370f, 0.0014f), Brush(0.0295f, -0.0215f, 0.0012f)), Lash.WithAlpha(0.75f));
    }

    /// <summary>
    /// Takes points through the caller's brush, which has already mirrored them. Tight lids are two
    /// strokes that meet on the nose side and spread outwards.
    /// </summary>
    private static void PaintClosed(Canvas canvas, EyeState s, Func<float, float, float, Vector3> at)
    {
        if (s.Lids == Lids.Tight)
        {
            canvas.Fill(Flat.Stroke(at(-0.026f, -0.004f, 0.0040f), at(0.028f, 0.016f, 0.0024f)), Lash);
            canvas.Fill(Flat.Stroke(at(-0.026f, -0.004f, 0.0040f), at(0.028f, -0.020f, 0.0024f)), Lash);
            return;
        }

        // The ends stay at low while the middle moves by 0.0185: happy lids arch up to 0.0055, the
        // others sag to -0.0265.
        float bow = s.Lids == Lids.Happy ? 1f : -1f;
        float low = s.Lids == Lids.Happy ? -0.013f : -0.008f;
        canvas.Fill(Flat.Stroke(
            at(-0.031f, low, 0.0016f), at(-0.018f, low + (bow * 0.0125f), 0.0036f), at(0.001f, low + (bow * 0.0185f), 0.0042f),
            at(0.020f, low + (bow * 0.0125f), 0.0040f), at(0.034f, low, 0.0018f)), Lash);
        if (s.Lids == Lids.Calm && s.Lashes)
        {
            canvas.Fill(Flat.Stroke(at(0.020f, low - 0.012f, 0.0022f), at(0.030f, low - 0.0185f, 0.0006f)), Lash);
            canvas.Fill(Flat.Stroke(at(0.029f, low - 0.005f, 0.0022f), at(0.0415f, low - 0.0085f, 0.0006f)), Lash);
        }
    }

    private static void PaintBrows(Canvas canvas, EyeState s)
    {
        // Tilt works on the two ends in opposite ways: a BrowTilt of 1 raises the inner end by
        // 10.5 mm and lowers the outer one by 8.4 mm, and a negative one makes a frown. Without
        // lashes the brow is thicker and flatter.
        float y = 1.2265f + (s.BrowLift * 0.011f);
        float tilt = s.BrowTilt * 0.0105f;
        float bold = s.Lashes ? 1f : 1.4f;
        float bow = s.Lashes ? 0.0075f : 0.0045f;
        canvas.Fill(Both(Flat.Stroke(
            new(0.044f, y + tilt - 0.001f, 0.0030f * bold), new(0.072f, y + bow + (tilt * 0.2f), 0.0032f * bold), new(0.101f, y - (tilt * 0.8f), 0.0010f * bold))), s.Brow);
    }

    private static DistanceShape Both(DistanceShape shape) => shape.BothSides();
}
