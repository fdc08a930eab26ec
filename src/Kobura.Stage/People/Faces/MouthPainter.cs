/*
 * Draws one mouth per call, in metres on the face. Paint picks the shape: Curve draws a closed
 * mouth as a single bent line, Hollow fills an open one and adds tongue and outline, and Grin and
 * Wavy have strokes of their own. BodyModel uses the same FaceArea for its plate, so drawing and
 * mesh agree on where the mouth is.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class MouthPainter
{
    public static readonly (Vector2 Min, Vector2 Max) FaceArea = (new(-0.046f, 1.044f), new(0.046f, 1.110f));

    private const float MouthX = 0f;
    private const float MouthY = 1.082f;
    private static readonly Color Line = Color.FromHex("#642C33");
    private static readonly Color Inside = Color.FromHex("#A33B4A");
    private static readonly Color Tongue = Color.FromHex("#F58A8A");

    public static Picture Paint(Mouth mouth)
    {
        var picture = new Picture(128, 92);
        var canvas = FaceCanvas.On(picture, FaceArea);
        switch (mouth)
        {
            case Mouth.Smile:
                Curve(canvas, 0.0205f, -0.0078f);
                break;
            case Mouth.Calm:
                Curve(canvas, 0.0145f, -0.0024f);
                break;
            case Mouth.Sad:
                Curve(canvas, 0.0165f, 0.0078f);
                break;
            case Mouth.Grin:
                // The grin is lopsided: its end on the wearer's right is 3.5 mm higher and gets a
                // short crease across it.
                canvas.Fill(Flat.Stroke(
                    new(-0.0215f, MouthY + 0.0040f, 0.0014f), new(-0.010f, MouthY - 0.0050f, 0.0022f), new(0.006f, MouthY - 0.0060f, 0.0024f),
                    new(0.020f, MouthY + 0.0025f, 0.0020f), new(0.0235f, MouthY + 0.0075f, 0.0014f)), Line);
                canvas.Fill(Flat.Stroke(new(0.0200f, MouthY + 0.0085f, 0.0008f), new(0.0265f, MouthY + 0.0060f, 0.0014f)), Line);
                break;
            case Mouth.Pout:
                Curve(canvas, 0.0120f, 0.0066f);
                break;
            case Mouth.Small:
                Hollow(canvas, Flat.Blob(
                    new(-0.0105f, MouthY + 0.001f), new(0f, MouthY + 0.0015f), new(0.0105f, MouthY + 0.001f),
                    new(0.0075f, MouthY - 0.0090f), new(-0.0075f, MouthY - 0.0090f)), MouthY - 0.0120f);
                break;
            case Mouth.Round:
                Hollow(canvas, Flat.Oval(new(MouthX, MouthY - 0.005f), new(0.0092f, 0.0128f)), MouthY - 0.0195f);
                break;
            case Mouth.Open:
                Hollow(canvas, Flat.Blob(
                    new(-0.0180f, MouthY + 0.0035f), new(0f, MouthY + 0.0005f), new(0.0180f, MouthY + 0.0035f),
                    new(0.0120f, MouthY - 0.0145f), new(-0.0120f, MouthY - 0.0145f)), MouthY - 0.0175f);
                break;
            case Mouth.Laugh:
                Hollow(canvas, Flat.Blob(
                    new(-0.0255f, MouthY + 0.0055f), new(0f, MouthY + 0.0010f), new(0.0255f, MouthY + 0.0055f),
                    new(0.0175f, MouthY - 0.0165f), new(0f, MouthY - 0.0235f), new(-0.0175f, MouthY - 0.0165f)), MouthY - 0.0230f);
                break;
            default:
                // Wavy ends up here, as does any value without a case.
                canvas.Fill(Flat.Stroke(
                    new(-0.0185f, MouthY - 0.002f, 0.0016f), new(-0.0095f, MouthY + 0.0035f, 0.0022f), new(0f, MouthY - 0.0035f, 0.0022f),
                    new(0.0095f, MouthY + 0.0035f, 0.0022f), new(0.0185f, MouthY - 0.002f, 0.0016f)), Line);
                break;
        }

        return picture;
    }

    /// <summary>
    /// A negative bow lowers the middle and lifts the corners by half as much. For Smile, -0.0078
    /// puts the middle at 1.0742 and the corners at 1.0859.
    /// </summary>
    private static void Curve(Canvas canvas, float half, float bow) => canvas.Fill(
        Flat.Stroke(
            new(-half, MouthY - (bow * 0.5f), 0.0014f), new(-half * 0.5f, MouthY + (bow * 0.55f), 0.0021f), new(0f, MouthY + bow, 0.0024f),
            new(half * 0.5f, MouthY + (bow * 0.55f), 0.0021f), new(half, MouthY - (bow * 0.5f), 0.0014f)), Line);

    private static void Hollow(Canvas canvas, DistanceShape shape, float tongue)
    {
        canvas.Fill(shape, Inside);
        // The tongue's centre lies near the bottom of the opening, so only its upper part shows.
        // For Round the opening ends at 1.0642, and the tongue, centred at 1.0625, reaches up to
        // 1.0703.
        canvas.Fill(shape.Grow(-0.0008f).Intersect(Flat.Oval(new(MouthX, tongue), new(0.0125f, 0.0078f))), Tongue);
        // The outline goes on last to cover the edges of both fills.
        canvas.Line(shape, 0.0024f, Line);
    }
}
