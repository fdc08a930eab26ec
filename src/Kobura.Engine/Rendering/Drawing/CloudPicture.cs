/*
 * Paints each cloud as a heap of overlapping balls with a flat underside. Paint chooses place and
 * size of the balls, and AddBall merges each into the picture pixel by pixel. Both share a map of
 * heights, which holds how far the frontmost ball bulges towards the viewer, so that the light
 * comes from the ball in front whatever the order of painting. Rows count downwards, so a smaller
 * Y is higher in the sky.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// A panorama of clouds that is shown twice around the horizon, so its left and right sides match. Red is the depth of a pixel inside a cloud (half
/// at the edge, so that edges stay sharp when enlarged). Green is the light on the cloud.
/// </summary>
internal static class CloudPicture
{
    public const int Width = 1024;
    public const int Height = 384;

    private const float EdgePixels = 22f;

    /// <summary>
    /// Y is negative because up is negative here, so the light comes from above.
    /// </summary>
    private static readonly Vector3 ToLight = Vector3.Normalize(new Vector3(-0.12f, -0.9f, 0.42f));

    /// <summary>Middle of the underside, and half the width, of each cloud.</summary>
    private static readonly (float X, float Y, float Reach)[] Clouds =
    [
        (130f, 274f, 100f), (425f, 236f, 66f), (640f, 286f, 112f), (905f, 252f, 78f), (270f, 152f, 38f), (560f, 138f, 32f),
        (790f, 166f, 42f), (20f, 168f, 32f), (330f, 318f, 60f), (500f, 334f, 44f), (800f, 326f, 66f), (985f, 336f, 48f), (60f, 340f, 40f),
    ];

    public static Picture Paint()
    {
        var picture = new Picture(Width, Height);
        float[] heights = new float[Width * Height];
        // The fixed seed gives the same clouds at every start. All clouds draw from one sequence,
        // so a change to one also alters those after it.
        var random = new Random(12);
        foreach (var (x, y, reach) in Clouds)
        {
            int count = 10 + (int)(reach / 5f);
            for (int i = 0; i < count; i++)
            {
                // Each ball gets its own strip between -1 and 1: with 30 balls, the first lies
                // between -1 and about -0.93.
                float side = ((2f * (i + random.NextSingle())) / count) - 1f;
                // Balls shrink towards the ends of the cloud. With 1.05 instead of 1, they do not
                // vanish there.
                float size = reach * (0.16f + (0.24f * random.NextSingle())) * MathF.Sqrt(1.05f - (side * side));
                float up = reach * 0.42f * random.NextSingle() * (1f - (side * side));
                AddBall(picture, heights, new Vector2(x + (side * reach * 0.85f), y - up - (size * 0.35f)), size, y);
            }
        }

        return picture;
    }

    private static void AddBall(Picture picture, float[] heights, Vector2 middle, float radius, float foot)
    {
        int reach = (int)(radius + EdgePixels);
        for (int y = Math.Max(0, (int)middle.Y - reach); y < Math.Min(Height, foot + EdgePixels); y++)
        {
            for (int x = (int)middle.X - reach; x <= (int)middle.X + reach; x++)
            {
                var way = new Vector2(x, y) - middle;
                float far = way.Length();
                // Distance to the nearer of the ball's rim and the cloud's flat foot, negative
                // outside.
                float inside = MathF.Min(radius - far, foot - y);
                if (inside < -EdgePixels / 2f)
                {
                    continue;
                }

                // Wraps around the sides: column -5 becomes 1019.
                int column = (x + Width) % Width;
                int i = (y * Width) + column;
                // The edge itself gives 127, and 11 pixels inside or outside reach 255 or 0.
                byte depth = (byte)Math.Clamp(127.5f + (inside * 255f / EdgePixels), 0f, 255f);
                float front = far < radius ? MathF.Sqrt((radius * radius) - (far * far)) : 0f;
                // The light is replaced by a ball further in front, on a pixel still without
                // depth, or, where no ball bulges, by the one whose edge is nearer.
                if (front > heights[i] || picture.Pixels[i * 4] == 0 || (front == 0f && heights[i] == 0f && depth > picture.Pixels[i * 4]))
                {
                    heights[i] = front;
                    var normal = Vector3.Normalize(new Vector3(way, MathF.Max(front, 1f)));
                    // Rises from 0 at the foot to 1 at 1.2 radii above it, which leaves the
                    // underside darker.
                    float low = Math.Clamp((foot - y) / (radius * 1.2f), 0f, 1f);
                    picture.Pixels[(i * 4) + 1] = (byte)(255f * Math.Clamp((0.5f * Vector3.Dot(normal, ToLight)) + 0.2f + (0.4f * low), 0f, 1f));
                }

                // Must follow the test above, which compares with the depth from earlier balls.
                picture.Pixels[i * 4] = Math.Max(picture.Pixels[i * 4], depth);
                picture.Pixels[(i * 4) + 3] = 255;
            }
        }
    }
}
