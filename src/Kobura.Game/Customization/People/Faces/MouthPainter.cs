/*
 * Draws one mouth shape per picture, chosen by the Mouth value. Closed mouths go through Curve, a
 * single bent stroke, and open ones through Hollow, which stacks the inside, the tongue and the
 * outline. Shapes are placed in metres around the height Y, and the canvas maps Area to pixels.
 * BodyModel spans the mouth plate over the same Area, so both must agree.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>Paints mouths on a clear ground.</summary>
internal static class MouthPainter
{
    /// <summary>The part of the face that the picture covers.</summary>
    public static readonly (Vector2 Min, Vector2 Max) Area = (new(-0.046f, 1.044f), new(0.046f, 1.110f));

    private const float X = 0f;
    private const float Y = 1.082f;
    private static readonly Color Line = Color.FromHex("#7A3B3B");
    private static readonly Color Inside = Color.FromHex("#A33B4A");
    private static readonly Color Tongue = Color.FromHex("#F58A8A");

    public static Picture Paint(Mouth mouth)
    {
        var picture = new Picture(128, 92);
        var canvas = FaceCanvas.On(picture, Area);
        switch (mouth)
        {
            case Mouth.Smile:
                Curve(canvas, 0.0165f, -0.0062f);
                break;
            case Mouth.Calm:
                Curve(canvas, 0.0105f, -0.0012f);
                break;
            case Mouth.Sad:
                Curve(canvas, 0.0130f, 0.0058f);
                break;
            case Mouth.Pout:
                Curve(canvas, 0.0080f, 0.0040f);
                break;
            case Mouth.Small:
                Hollow(canvas, Flat.Blob(new(-0.0085f, Y + 0.001f), new(0f, Y + 0.0015f), new(0.0085f, Y + 0.001f), new(0.006f, Y - 0.0075f), new(-0.006f, Y - 0.0075f)), Y - 0.010f);
                break;
            case Mouth.Round:
                Hollow(canvas, Flat.Oval(new(X, Y - 0.004f), new(0.0075f, 0.0100f)), Y - 0.016f);
                break;
            case Mouth.Open:
                Hollow(canvas, Flat.Blob(new(-0.0145f, Y + 0.002f), new(0f, Y + 0.0005f), new(0.0145f, Y + 0.002f), new(0.0105f, Y - 0.0125f), new(-0.0105f, Y - 0.0125f)), Y - 0.0155f);
                break;
            case Mouth.Laugh:
                Hollow(canvas, Flat.Blob(new(-0.0215f, Y + 0.004f), new(0f, Y + 0.0005f), new(0.0215f, Y + 0.004f), new(0.0150f, Y - 0.0155f), new(0f, Y - 0.0215f), new(-0.0150f, Y - 0.0155f)), Y - 0.021f);
                break;
            default:
                // Values without a case of their own get a wavy line, so a new Mouth value shows
                // this until it has one.
                canvas.Fill(Flat.Stroke(new(-0.015f, Y - 0.002f, 0.0015f), new(-0.008f, Y + 0.003f, 0.0019f), new(0f, Y - 0.003f, 0.0019f), new(0.008f, Y + 0.003f, 0.0019f), new(0.015f, Y - 0.002f, 0.0015f)), Line);
                break;
        }

        return picture;
    }

    /// <summary>
    /// The ends move half as far as the middle, in the opposite direction, so the sign of bow sets
    /// the mood. The smile's -0.0062 puts the middle 6.2 mm below Y and the corners 3.1 mm above
    /// it; the sad mouth's positive bow turns this over.
    /// </summary>
    private static void Curve(Canvas canvas, float half, float bow) => canvas.Fill(
        Flat.Stroke(new(-half, Y - (bow * 0.5f), 0.0013f), new(-half * 0.5f, Y + (bow * 0.55f), 0.0019f), new(0f, Y + bow, 0.0021f), new(half * 0.5f, Y + (bow * 0.55f), 0.0019f), new(half, Y - (bow * 0.5f), 0.0013f)), Line);

    /// <summary>
    /// Here tongue is the height of the tongue's centre, which may lie below the opening: for the
    /// round mouth the opening ends at Y - 0.014 and the centre is at Y - 0.016, so just the upper
    /// part shows. The tongue is clipped to a slightly smaller shape, and the outline goes last to
    /// cover the edges of both fills.
    /// </summary>
    private static void Hollow(Canvas canvas, DistanceShape shape, float tongue)
    {
        canvas.Fill(shape, Inside);
        canvas.Fill(shape.Grow(-0.0008f).Meet(Flat.Oval(new(X, tongue), new(0.0125f, 0.0078f))), Tongue);
        canvas.Line(shape, 0.0024f, Line);
    }
}
