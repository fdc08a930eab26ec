/*
 * Makes umbrella props in six cloth colours and gives the box around the cloth of a held one. Each
 * prop's draw makes the stick and then one wedge of cloth per gap between ribs, with Rim and
 * Shoulder giving the corners. The same constants feed the drawing and ClothBounds, so a change of
 * shape moves both.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The origin is at the hand that holds the umbrella.</summary>
public static class OpenUmbrella
{
    private const int Ribs = 8;
    private const float ClothRadius = 0.56f, ClothTop = 0.86f, ClothHeight = 0.2f;

    public static readonly IReadOnlyList<Prop> All =
        [.. new[] { Palette.Red, Palette.Navy, Palette.Mustard, Palette.Sky, Palette.Rose, Palette.Leaf }.Select(static c => new Prop(m => Draw(m, c)))];

    /// <summary>
    /// Only the middle goes through held; the half size is added unturned. ClothHeight serves as a
    /// half size here, so for an upright hold the box runs from 0.56 to 0.96 above the hand, around
    /// cloth between 0.66 and 0.86.
    /// </summary>
    public static Bounds ClothBounds(Transform held)
    {
        var (middle, half) = (held.Point(new Vector3(0f, ClothTop - (ClothHeight / 2f), 0f)), new Vector3(ClothRadius, ClothHeight, ClothRadius));
        return new Bounds(middle - half, middle + half);
    }

    private static void Draw(Model m, Color color)
    {
        m.Rod(Palette.Metal, new Vector3(0f, -0.08f, 0f), new Vector3(0f, ClothTop + 0.05f, 0f), 0.009f, 6)
            .Rod(Palette.Wood, new Vector3(0f, -0.12f, 0f), new Vector3(0f, 0.04f, 0f), 0.016f, 6);
        for (int i = 0; i < Ribs; i++)
        {
            // For the last rib, 7, Rim(8) has gone a full turn and meets Rim(0), so the ring
            // closes.
            var (a, b) = (Rim(i), Rim(i + 1));
            var (c, d) = (Shoulder(i), Shoulder(i + 1));
            var top = new Vector3(0f, ClothTop, 0f);
            // The mid-edge is pulled in by 6% and lifted 0.035, so the rim arches between two rib
            // tips.
            var middle = ((a + b) / 2f * new Vector3(0.94f, 1f, 0.94f)) + new Vector3(0f, 0.035f, 0f);
            Face(m.Paint(color.Shade(i % 2 == 0 ? 1f : 0.92f)), 1f);
            Face(m.Paint(color.Shade(0.72f)), -1f);

            void Face(Shapes.Draft draft, float side)
            {
                Corners(draft, side, c, d, top);
                Corners(draft, side, a, middle, c);
                Corners(draft, side, middle, d, c);
                Corners(draft, side, middle, b, d);
            }
        }
    }

    private static void Corners(Shapes.Draft draft, float side, Vector3 a, Vector3 b, Vector3 c)
    {
        // The cross product points up or down depending on the order of the corners. The sign test
        // makes side 1 face up and -1 face down for either order.
        var up = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        var normal = up * (up.Y > 0f ? side : -side);
        draft.TriangleSeenFrom(draft.Corner(a, normal), draft.Corner(b, normal), draft.Corner(c, normal), normal);
    }

    private static Vector3 Rim(int rib) => At(rib, ClothRadius, ClothTop - ClothHeight);

    private static Vector3 Shoulder(int rib) => At(rib, ClothRadius * 0.55f, ClothTop - (ClothHeight * 0.3f));

    private static Vector3 At(int rib, float wide, float high)
    {
        var (sin, cos) = MathF.SinCos(rib * MathF.Tau / Ribs);
        return new Vector3(sin * wide, high, cos * wide);
    }
}
