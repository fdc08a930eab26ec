/*
 * Draws the eye texture of a face from an EyeState, and a flat picture of an iris alone. Paint
 * puts down blush and cheek marks, then each eye with its brow, then the nose, and later strokes
 * cover earlier ones. PaintEye leaves a nearly shut eye to PaintClosed; otherwise it fills the
 * white, lets PaintIris draw inside it, and adds shadow and lashes on top. A side of 1 or -1
 * mirrors eye and brow. BodyModel lays its plate over the same FaceArea, so picture and mesh agree
 * on places.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Paints eyes, brows, cheeks and nose on a transparent picture.</summary>
internal static class EyePainter
{
    /// <summary>
    /// The area is 0.264 by 0.198 m, the same 4 to 3 ratio as the 256 by 192 picture, so ovals keep
    /// their proportions.
    /// </summary>
    public static readonly (Vector2 Min, Vector2 Max) FaceArea = (new(-0.132f, 1.082f), new(0.132f, 1.280f));

    private static readonly Color Lash = Color.FromHex("#33202B");
    private static readonly Vector2 Eye = new(0.0715f, 1.166f);

    private static readonly (float X, float Y)[] Freckles =
        [(0.011f, 1.124f), (0.027f, 1.119f), (0.040f, 1.1235f), (0.051f, 1.116f), (0.062f, 1.1215f), (0.074f, 1.115f), (0.037f, 1.111f), (0.058f, 1.108f)];

    public static Picture Iris(Color color, int width, int height)
    {
        var picture = new Picture(width, height);
        // A distance far below zero counts as inside everywhere, so the gradient covers the whole
        // picture. Here Y is in pixels and grows downwards, unlike on the face.
        new Canvas(picture).Fill(static _ => -1e6f, p => IrisColor(color, p.Y / height))
            .Fill(Flat.Oval(new(width * 0.5f, height * 0.48f), new(width * 0.19f, height * 0.21f)), Rims(color).Dark.Shade(0.5f));
        return picture;
    }

    public static Picture Paint(EyeState s, Picture? painting = null)
    {
        var picture = new Picture(256, 192);
        var canvas = FaceCanvas.On(picture, FaceArea);
        PaintBlush(canvas, s.Blush);
        PaintCheeks(canvas, s.Cheeks);

        foreach (var (eye, side) in new[] { (s.Right, 1f), (s.Left, -1f) })
        {
            PaintEye(canvas, s, eye, side, painting);
            PaintBrow(canvas, s, eye, side);
        }

        // The nose comes last, so it shows on top of a plaster.
        canvas.Fill(Flat.Oval(new(-0.0008f, 1.119f), new(0.0042f, 0.0022f)), Color.FromHex("#D9806A").WithAlpha(0.75f));
        return s.IsNear ? picture : picture.Half();
    }

    private static void PaintBlush(Canvas canvas, float strength)
    {
        var red = Color.FromHex("#FF5F62");
        // Strength 1 gives an alpha of 0.34; 2 would give 0.68 but stops at 0.6. Above 1.5, three
        // short strokes join on each cheek.
        canvas.Fill(Both(Flat.Oval(new(0.100f, 1.110f), new(0.013f, 0.0045f))), red.WithAlpha(MathF.Min(0.6f, 0.34f * strength)), 0.022f);
        for (int i = 0; i < 3 && strength > 1.5f; i++)
        {
            float x = 0.086f + (i * 0.011f);
            canvas.Fill(Both(Flat.Stroke(new(x, 1.105f, 0.0012f), new(x + 0.0045f, 1.1155f, 0.0012f))), Color.FromHex("#E0474F").WithAlpha(0.8f));
        }
    }

    private static void PaintCheeks(Canvas canvas, Cheeks cheeks)
    {
        switch (cheeks)
        {
            case Cheeks.Freckles:
                PaintFreckles(canvas);
                break;
            case Cheeks.Star or Cheeks.Heart:
                var (name, color) = cheeks == Cheeks.Star ? ("star", Color.FromHex("#F2B82E")) : ("heart", Color.FromHex("#E8557F"));
                // This isn't mirrored: X is negative, so the motif sits only on the wearer's left
                // cheek.
                canvas.Fill(Motifs.Named(name, new(-0.094f, 1.106f), 0.0115f), color);
                break;
            case Cheeks.Plaster:
                canvas.Fill(Flat.Box(new(0f, 1.1215f), new(0.0165f, 0.0052f), 0.005f), Color.FromHex("#F6D6A8"));
                canvas.Fill(Flat.Box(new(0f, 1.1215f), new(0.0055f, 0.0050f), 0.001f), Color.FromHex("#E5B77C"));
                break;
        }
    }

    private static void PaintFreckles(Canvas canvas)
    {
        var brown = Color.FromHex("#A85F3E").WithAlpha(0.55f);
        foreach (var (x, y) in Freckles)
        {
            canvas.Fill(Both(Flat.Oval(new(x, y), new(0.0021f, 0.0018f))), brown);
        }
    }

    private static void PaintEye(Canvas canvas, EyeState s, EyeLook eye, float side, Picture? painting)
    {
        var form = FaceForm.Of(s.Shape);
        // x runs from the eye's middle outwards on both sides, because side flips the sum. The
        // slope lifts the outer corner: with 0.27, a point at x 0.0335 rises by about 9 mm.
        Vector2 At(float x, float y) => new((Eye.X + (x * form.EyeLengthFactor)) * side, Eye.Y + (y * form.EyeHeightFactor) + (x * form.EyeSlope));
        Vector3 Brush(float x, float y, float half) => new(At(x, y), half);
        // Lids matters only below this limit. Brush goes along so that a closed eye keeps the
        // place and slant of an open one.
        if (eye.Open < 0.2f)
        {
            PaintClosed(canvas, s, Brush);
            return;
        }

        // Before the shape's height factor, an opening of 1 puts the lid 38.5 mm above the middle.
        // At 0.5 it is 19.25 - 2 = 17.25 mm, and the corners droop by 5 mm.
        float top = (0.0385f * MathF.Min(eye.Open, 1.14f)) - (0.004f * (1f - MathF.Min(1f, eye.Open)));
        float droop = (1f - MathF.Min(1f, eye.Open)) * 0.010f;
        // An angry tilt of -1 pulls the inner corner down 10.5 mm and the crown 3.5 mm; a worried
        // 1 lifts the inner corner 3.5 mm and drops the outer one 7.5 mm.
        float inner = eye.BrowTilt * (eye.BrowTilt < 0f ? 0.0105f : 0.0035f);
        float outer = -eye.BrowTilt * (eye.BrowTilt < 0f ? 0.0015f : 0.0075f);
        float crown = MathF.Min(0f, eye.BrowTilt) * 0.0035f;
        // The first five points follow the upper lid from the nose outwards and move with the
        // mood; the other four, the lower lid, don't.
        var white = Flat.Blob(
            At(-0.0325f, -0.006f), At(-0.0255f, (top * 0.66f) - droop + inner), At(-0.004f, top + crown), At(0.020f, (top * 0.86f) + (outer * 0.7f)),
            At(0.0335f, (top * 0.36f) - droop + outer), At(0.0305f, -0.018f), At(0.014f, -0.0355f), At(-0.013f, -0.0355f), At(-0.0285f, -0.024f));
        canvas.Fill(white, Color.FromHex("#FFFDFB"));
        // Gaze is added after At has mirrored the place, so both eyes turn the same way.
        PaintIris(canvas, s, eye, white, At(-0.001f, -0.0005f) + new Vector2(eye.Gaze.X * 0.0095f, eye.Gaze.Y * 0.0065f), painting);

        // What remains is the white that has no white 9.5 mm above it, a band under the upper lid.
        // This follows the iris, to darken that too, and precedes the lashes.
        canvas.Tone(white.Cut(p => white(p + new Vector3(0f, 0.0095f, 0f))), Shaded);
        float wing = s.HasLongLashes ? 0.0445f : 0.0370f;
        float bold = s.HasLongLashes ? 1f : 0.86f;
        canvas.Fill(Flat.Stroke(
            Brush(-0.0350f, -0.005f - droop + (inner * 0.5f), 0.0008f), Brush(-0.0275f, (top * 0.66f) - droop + 0.001f + inner, 0.0026f * bold),
            Brush(-0.005f, top + 0.0015f + crown, 0.0044f * bold), Brush(0.020f, (top * 0.88f) + 0.001f + (outer * 0.7f), 0.0056f * bold),
            Brush(0.0345f, (top * 0.38f) - droop + outer, 0.0050f * bold), Brush(wing, (top * 0.24f) - droop + outer, 0.0007f)), Lash);
        if (s.HasLongLashes)
        {
            canvas.Fill(Flat.Stroke(Brush(0.027f, (top * 0.72f) + 0.002f + outer, 0.0032f), Brush(0.0460f, (top * 0.66f) + 0.004f - droop + outer, 0.0006f)), Lash);
        }

        canvas.Fill(Flat.Stroke(
            Brush(-0.016f, top + 0.0100f + inner, 0.0004f), Brush(0.004f, top + 0.0130f + crown, 0.0011f),
            Brush(0.024f, top + 0.0064f + outer, 0.0005f)), Color.FromHex("#A85A50").WithAlpha(0.7f));
        canvas.Fill(Flat.Stroke(Brush(-0.010f, -0.0372f, 0.0003f), Brush(0.012f, -0.0372f, 0.0014f), Brush(0.0300f, -0.0205f, 0.0014f)), Lash.WithAlpha(0.75f));
    }

    private static void PaintIris(Canvas canvas, EyeState s, EyeLook eye, DistanceShape white, Vector2 middle, Picture? painting)
    {
        float small = eye.Open > 1.1f ? 0.80f : 1f;
        var iris = Flat.Oval(middle, new Vector2(0.0252f, 0.0334f) * small);
        var (dark, light) = Rims(s.Iris);
        canvas.Fill(white.Intersect(iris), dark);
        // Shrinking the oval by 2.7 mm leaves a dark rim. Y grows upwards here, so the gradient
        // starts 22 mm above the middle and ends 28 mm below it.
        canvas.Fill(white.Intersect(iris.Grow(-0.0027f)), p => IrisColor(s.Iris, Math.Clamp((middle.Y + 0.022f - p.Y) / 0.050f, 0f, 1f)));

        // Cutting away a slightly wider oval 10 mm higher leaves a light crescent at the bottom.
        var bowl = Flat.Oval(middle + new Vector2(0f, -0.0060f), new Vector2(0.0190f, 0.0225f) * small)
            .Cut(Flat.Oval(middle + new Vector2(0f, 0.0040f), new Vector2(0.0205f, 0.0225f) * small));
        canvas.Fill(white.Intersect(bowl), light.Shade(1.12f).WithAlpha(0.85f));
        canvas.Fill(white.Intersect(Flat.Oval(middle + new Vector2(0f, 0.0015f), new Vector2(0.0098f, 0.0142f) * small)), dark.Shade(0.5f));

        if (painting is not null)
        {
            // The painting goes over pupil and crescent but under the highlights. It is stretched
            // across the full iris and clipped 1.6 mm inside it, which keeps a dark rim.
            var half = new Vector2(0.0252f, 0.0334f) * small;
            canvas.Fill(white.Intersect(iris.Grow(-0.0016f)), p =>
            {
                // The wearer's right side is at the left of the picture.
                var at = new Vector2((middle.X - p.X) / half.X, (middle.Y - p.Y) / half.Y);
                return painting[Pixel(at.X, painting.Width), Pixel(at.Y, painting.Height)];
            });
        }

        // Both eyes are lit from the same side.
        canvas.Fill(white.Grow(0.002f).Intersect(Flat.Oval(middle + new Vector2(0.0098f, 0.0130f), new Vector2(0.0086f, 0.0104f), 20f)), Color.White);
        canvas.Fill(white.Intersect(Flat.Oval(middle + new Vector2(-0.0108f, -0.0128f), new Vector2(0.0048f, 0.0054f))), Color.White.WithAlpha(0.92f));
    }

    private static (Color Dark, Color Light) Rims(Color iris)
    {
        // The dark colour keeps 36% of the value. The light one gets 1.15 times the value plus
        // 0.14, so 0.5 becomes 0.715.
        var (hue, saturation, value) = iris.ToHsv();
        return (Color.FromHsv(hue + (saturation * 14f), MathF.Min(1f, (saturation * 1.1f) + 0.05f), value * 0.36f),
            Color.FromHsv(hue - 12f, saturation * 0.60f, MathF.Min(1f, (value * 1.15f) + 0.14f)));
    }

    /// <param name="down">0 at the top of the iris, 1 at the bottom.</param>
    private static Color IrisColor(Color iris, float down)
    {
        var (dark, light) = Rims(iris);
        return down < 0.5f ? Color.Lerp(dark, iris, down * 2f) : Color.Lerp(iris, light, (down - 0.5f) * 2f);
    }

    /// <summary>
    /// With 64 pixels, -1 gives 0, and 1 gives 64, which the clamp brings back to 63.
    /// </summary>
    private static int Pixel(float at, int length) => Math.Clamp((int)((at + 1f) / 2f * length), 0, length - 1);

    private static Color Shaded(Color c) => new((byte)(c.R * 0.78f), (byte)(c.G * 0.76f), (byte)(c.B * 0.88f), c.A);

    private static void PaintClosed(Canvas canvas, EyeState s, Func<float, float, float, Vector3> at)
    {
        if (s.Lids == Lids.Tight)
        {
            // Both strokes start at the inner corner and spread outwards, so the angle points at
            // the nose.
            canvas.Fill(Flat.Stroke(at(-0.026f, -0.004f, 0.0040f), at(0.028f, 0.016f, 0.0024f)), Lash);
            canvas.Fill(Flat.Stroke(at(-0.026f, -0.004f, 0.0040f), at(0.028f, -0.020f, 0.0024f)), Lash);
            return;
        }

        // A bow of 1 arches the lid upwards and -1 lets it hang: its middle is at 5.5 mm for Happy
        // and at -26.5 mm for Calm.
        float bow = s.Lids == Lids.Happy ? 1f : -1f;
        float low = s.Lids == Lids.Happy ? -0.013f : -0.008f;
        canvas.Fill(Flat.Stroke(
            at(-0.031f, low, 0.0016f), at(-0.018f, low + (bow * 0.0125f), 0.0036f), at(0.001f, low + (bow * 0.0185f), 0.0042f),
            at(0.020f, low + (bow * 0.0125f), 0.0040f), at(0.034f, low, 0.0018f)), Lash);
        if (s.Lids == Lids.Calm && s.HasLongLashes)
        {
            canvas.Fill(Flat.Stroke(at(0.020f, low - 0.012f, 0.0022f), at(0.030f, low - 0.0185f, 0.0006f)), Lash);
            canvas.Fill(Flat.Stroke(at(0.029f, low - 0.005f, 0.0022f), at(0.0415f, low - 0.0085f, 0.0006f)), Lash);
        }
    }

    private static void PaintBrow(Canvas canvas, EyeState s, EyeLook eye, float side)
    {
        var form = FaceForm.Of(s.Shape).With(s.Brows);
        float y = 1.2265f + form.BrowRaiseMetres + (eye.BrowLift * (eye.BrowLift > 0f ? 0.0170f : 0.0120f));
        float tilt = eye.BrowTilt * 0.0165f;
        float bold = (s.HasLongLashes ? 1f : 1.4f) * form.BrowThicknessFactor;
        float bow = (s.HasLongLashes ? 0.0070f : 0.0050f) + form.BrowArchMetres + (form.BrowEndRiseMetres * 0.4f);
        // Tilt 1 raises the inner end by 16.5 mm and lowers the outer end by about 9 mm, while the
        // middle hardly moves.
        canvas.Fill(Flat.Stroke(
            new(0.042f * side, y + tilt + 0.0015f, 0.0024f * bold), new(0.070f * side, y + bow + (tilt * 0.15f), 0.0036f * bold),
            new((0.103f + form.BrowExtraLengthMetres) * side, y - 0.0035f + form.BrowEndRiseMetres - (tilt * 0.55f), 0.0010f * bold)), s.Brow);
    }

    private static DistanceShape Both(DistanceShape shape) => shape.BothSides();
}
