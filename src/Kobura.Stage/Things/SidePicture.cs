/*
 * Draws a model's matte part from the side into a small picture. Of scales the corners to fit and
 * hands each triangle to Fill, which writes to two arrays that the triangles share: colours, and
 * the nearest depth so far at each sample. The arrays hold 4 × 4 samples per pixel, and Shrink
 * averages them at the end, which smooths the edges.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class SidePicture
{
    private const int WidthPixels = 128;
    private const int HeightPixels = 64;

    private const int SamplesPerPixelSide = 4;

    private const int SamplesPerRow = WidthPixels * SamplesPerPixelSide;

    public static Picture Of(Model model)
    {
        var draft = model.DraftOf(Finish.Matte) ?? throw new ArgumentException("There is nothing to see", nameof(model));
        var places = draft.Positions.ToArray();
        var low = new Vector2(places.Min(static p => p.Z), places.Min(static p => p.Y));
        var high = new Vector2(places.Max(static p => p.Z), places.Max(static p => p.Y));
        // Four pixels stay free on each side, which leaves 120 × 56 pixels or 480 × 224 samples.
        // The smaller ratio becomes the scale, so the model keeps its proportions. Fill relies on
        // this margin to stay inside its arrays.
        var room = new Vector2(WidthPixels - 8, HeightPixels - 8) * SamplesPerPixelSide / (high - low);
        float scale = MathF.Min(room.X, room.Y);
        var middle = new Vector2(WidthPixels, HeightPixels) * SamplesPerPixelSide / 2f;

        // X and Y lie in the picture, where Y runs down. Z is the nearness to the viewer.
        var points = Array.ConvertAll(places, p => new Vector3(
            middle.X + ((p.Z - ((low.X + high.X) / 2f)) * scale), middle.Y - ((p.Y - ((low.Y + high.Y) / 2f)) * scale), p.X));
        var colors = new Color[SamplesPerRow * HeightPixels * SamplesPerPixelSide];
        float[] near = new float[colors.Length];
        // With this start, the first triangle over a sample wins whatever its depth.
        Array.Fill(near, float.NegativeInfinity);
        for (int i = 0; i < draft.Indices.Length; i += 3)
        {
            int corner = draft.Indices[i];
            // The first corner's normal and colour stand for the whole triangle, which gives flat
            // faces in two tones.
            float light = Vector3.Dot(draft.Normals[corner], new Vector3(0.5f, 0.8f, 0.2f)) > 0.1f ? 1f : 0.8f;
            Fill(points[corner], points[draft.Indices[i + 1]], points[draft.Indices[i + 2]], draft.Colors[corner].Shade(light).WithAlpha(1f), colors, near);
        }

        return Shrink(colors);
    }

    private static void Fill(Vector3 a, Vector3 b, Vector3 c, Color color, Color[] colors, float[] near)
    {
        float area = Cross(a, b, c);
        if (MathF.Abs(area) < 1e-4f)
        {
            return;
        }

        var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int y = (int)low.Y; y <= (int)high.Y; y++)
        {
            for (int x = (int)low.X; x <= (int)high.X; x++)
            {
                var p = new Vector3(x + 0.5f, y + 0.5f, 0f);
                // Dividing by the signed area makes the weights positive inside the triangle for
                // either winding. At corner a, u is 1 and v and w are 0, so the depth there is
                // a.Z.
                float u = Cross(p, b, c) / area;
                float v = Cross(a, p, c) / area;
                float w = 1f - u - v;
                float depth = (u * a.Z) + (v * b.Z) + (w * c.Z);
                int i = (y * SamplesPerRow) + x;
                if (u >= 0f && v >= 0f && w >= 0f && depth > near[i])
                {
                    (near[i], colors[i]) = (depth, color);
                }
            }
        }
    }

    private static float Cross(Vector3 a, Vector3 b, Vector3 c) => ((b.X - a.X) * (c.Y - a.Y)) - ((b.Y - a.Y) * (c.X - a.X));

    private static Picture Shrink(Color[] colors)
    {
        var picture = new Picture(WidthPixels, HeightPixels);
        for (int i = 0; i < WidthPixels * HeightPixels; i++)
        {
            var sum = Vector4.Zero;
            for (int k = 0; k < SamplesPerPixelSide * SamplesPerPixelSide; k++)
            {
                // For i = 130 (column 2, row 1) and k = 6, this reads sample row 5, column 10:
                // index 5 × 512 + 10 = 2570.
                var sample = colors[(((i / WidthPixels * SamplesPerPixelSide) + (k / SamplesPerPixelSide)) * SamplesPerRow) + (i % WidthPixels * SamplesPerPixelSide) + (k % SamplesPerPixelSide)].ToVector();
                // Colours are weighted by alpha, so empty samples don't tint an edge. If 4 of 16
                // samples are opaque, the pixel gets the average colour of those four and an alpha
                // of 0.25.
                sum += new Vector4(sample.AsVector3() * sample.W, sample.W);
            }

            if (sum.W > 0f)
            {
                picture[i % WidthPixels, i / WidthPixels] = Color.FromParts(sum.X / sum.W, sum.Y / sum.W, sum.Z / sum.W, sum.W / (SamplesPerPixelSide * SamplesPerPixelSide));
            }
        }

        return picture;
    }
}
