using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Pictures of leaves or blossoms in shades of white, which take on the colour of the tree or bush.</summary>
internal static class LeafPicture
{
    private const int SidePixels = 256;

    public static Texture Leaves() => Paint("leaves", 90, 11, 0.07f, static (at, turn, size) =>
    {
        var way = new Vector3(MathF.Sin(turn), MathF.Cos(turn), 0f) * size * 1.35f;
        return Distance.Rod(at - (way * 0.3f), at + way, size * 0.5f, size * 0.08f);
    });

    public static Texture Blossoms() => Paint("blossoms", 190, 5, 0.042f, static (at, turn, size) =>
    {
        var (sin, cos) = MathF.SinCos(turn);
        var way = new Vector3(sin, cos, 0f) * size * 0.55f;
        var side = new Vector3(cos, -sin, 0f) * size * 0.6f;
        return Distance.Union(Distance.Ball(at + way, size * 0.55f), Distance.Ball(at - way + side, size * 0.5f), Distance.Ball(at - way - side, size * 0.5f));
    });

    private static Texture Paint(string name, int count, int seed, float size, Func<Vector3, float, float, DistanceShape> draw)
    {
        var picture = new Picture(SidePixels, SidePixels);
        for (int i = 0; i < picture.Pixels.Length; i++)
        {
            // Transparent pixels are bright too. Otherwise the smaller copies of the picture would get dark edges.
            picture.Pixels[i] = (byte)(i % 4 == 3 ? 0 : 235);
        }

        var random = new Random(seed);
        var canvas = new Canvas(picture);
        for (int i = 0; i < count; i++)
        {
            // Draws from the rim to the middle, so that the middle lies on top. Three lobes give an irregular outline.
            float way = 1f - ((float)i / count);
            float angle = random.NextSingle() * MathF.Tau;
            float far = SidePixels * MathF.Sqrt(way) * (0.35f + (0.07f * MathF.Sin((angle * 3f) + seed)) - (0.05f * random.NextSingle()));
            var (sin, cos) = MathF.SinCos(angle);
            var at = new Vector3((SidePixels / 2f) + (sin * far), (SidePixels / 2f) + (cos * far), 0f);
            float tone = 0.94f - (0.07f * cos * way) + (0.13f * (random.NextSingle() - 0.5f));
            canvas.Fill(draw(at, (random.NextSingle() - 0.5f) * 2.6f, SidePixels * size * (0.9f + (0.5f * random.NextSingle()))), Color.White.Shade(MathF.Min(1f, tone)));
        }

        return new Texture(picture, name);
    }
}
