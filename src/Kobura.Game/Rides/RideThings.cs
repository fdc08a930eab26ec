/*
 * Adds riding gear and the templates of callable rides to the catalogue. The cushion and pillow
 * are put together from simple shapes. The blanket is a surface computed by Cloth, which DrawCloth
 * covers with rings of quads, one colour at a time. AddRides turns the coats of each ride kind
 * into templates.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

internal static class RideThings
{
    public const string Cushion = "rides/cushion", Pillow = "rides/pillow", Blanket = "rides/blanket";

    [CatalogueFamily("riding gear")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddFineToCoarse(Cushion, DrawCushion, coarsest: -1);
        catalogue.AddThing(Pillow, static m => m.Paint(Palette.Rose).Ball(new Vector3(0f, -0.03f, 0.02f), new Vector3(0.23f, 0.06f, 0.34f), 2));
        catalogue.AddThing(Blanket, static m =>
        {
            // Each colour starts at the row where the one before it ends, such as 0.7 for teal and
            // cream, so the bands meet without a gap.
            DrawCloth(m.Paint(Palette.Teal), 0f, 0.16f, 0.3f, 0.42f, 0.5f, 0.6f, 0.7f);
            DrawCloth(m.Paint(Palette.Cream), 0.7f, 0.77f);
            DrawCloth(m.Paint(Palette.Mustard), 0.77f, 0.87f);
            DrawCloth(m.Paint(Palette.Teal), 0.87f, 1f);
        });
    }

    private static void DrawCushion(Model m, int detail)
    {
        // A detail of -1 gives 4 sides and roundness 0, and a detail of 1 gives 6 and 2. Roundness
        // stops at 2, while the sides go on growing.
        var (sides, round) = (4 + (Math.Max(0, detail) * 2), Math.Min(2, detail + 1));
        m.Paint(Palette.Coral).Ball(new Vector3(0f, -0.08f, 0.05f), new Vector3(0.235f, 0.1f, 0.34f), round);
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 0.04f, -0.3f), new Vector3(0.19f, 0.11f, 0.06f), round);
        foreach (float x in (ReadOnlySpan<float>)[-0.1f, 0.1f])
        {
            m.Rod(Palette.WoodDark, new(x, 0.02f, 0.43f), new(x, 0.25f, 0.35f), 0.02f, sides);
            m.Rod(Palette.WoodDark, new(x, 0.25f, 0.35f), new(x, 0.315f, 0.205f), 0.02f, sides);
        }

        m.Rod(Palette.Mustard, new(-0.14f, 0.315f, 0.205f), new(0.14f, 0.315f, 0.205f), 0.024f, sides);
    }

    /// <param name="rows">Positions of the rows of corners: 0 is the cloth's middle, 0.5 the edge of the lap, and 1 the hem.</param>
    private static void DrawCloth(Shapes.Draft cloth, params ReadOnlySpan<float> rows)
    {
        const int SegmentsAround = 40;
        // Starts at 1 because a ring joins a row to the one before it. Fewer than two rows draw
        // nothing.
        for (int row = 1; row < rows.Length; row++)
        {
            for (int i = 0; i < SegmentsAround; i++)
            {
                float from = i * MathF.Tau / SegmentsAround, to = (i + 1) * MathF.Tau / SegmentsAround;
                cloth.Quad(Corner(from, rows[row - 1]), Corner(to, rows[row - 1]), Corner(to, rows[row]), Corner(from, rows[row]));
            }
        }

        int Corner(float angle, float part)
        {
            const float Step = 0.01f;
            var at = Cloth(angle, part);
            // The normal comes from two small steps along the surface. In the middle all angles
            // meet in one point, so the cross product would be zero and couldn't be normalized;
            // straight up is used there.
            var normal = part < Step ? Vector3.UnitY : Vector3.Cross(Cloth(angle, part + Step) - at, Cloth(angle + Step, part) - at);
            return cloth.Corner(at, Vector3.Normalize(normal));
        }
    }

    private static Vector3 Cloth(float angle, float part)
    {
        var (sin, cos) = MathF.SinCos(angle);
        // Makes the outline a rounded square: the factor is 1 towards the front and sides, and
        // about 1.12 at 45 degrees.
        float square = MathF.Pow(MathF.Pow(MathF.Abs(sin), 3f) + MathF.Pow(MathF.Abs(cos), 3f), -1f / 3f);
        // Up to part 0.5 the cloth follows a quarter of an arc, from height 0.22 down to 0.11.
        // Beyond that, over and drop stay put and hanging grows from 0 to 1.
        var (over, drop) = MathF.SinCos(MathF.Min(1f, part * 2f) * MathF.PI / 2f);
        float hanging = MathF.Max(0f, (part * 2f) - 1f);
        // Seven folds run round the cloth. They start at zero on the edge of the lap and are
        // deepest at the hem.
        float fold = hanging * MathF.Sin(angle * 7f);
        float wide = square * (over + (hanging * (0.04f + (0.27f * sin * sin))) + (0.1f * fold));

        // The cloth ends before a kneeling rider's shoes.
        float depth = cos < 0f ? 0.14f : 0.28f;
        // The squared sine makes the cloth hang lower at the sides: the hem is about 0.36 below
        // the lap's edge there, but 0.16 at the front and back.
        return new(sin * wide * 0.265f, 0.11f + (0.11f * drop) - (hanging * (0.16f + (0.2f * sin * sin))) - (0.012f * fold), 0.11f + (cos * wide * depth));
    }

    [CatalogueFamily("rides to call")]
    public static void AddRides(Catalogue catalogue)
    {
        foreach (var kind in RideKind.All)
        {
            foreach (var coat in kind.Coats)
            {
                var build = kind.BuilderOf(coat);
                catalogue.AddTemplate(coat.Template, build, isShared: true);
                // The usual coat is added a second time under the kind's general name, so
                // UsualTemplate works without choosing a colour. It is missing if no coat has the
                // usual key.
                if (coat.Key == kind.UsualCoatKey)
                {
                    catalogue.AddTemplate(kind.UsualTemplate, build);
                }
            }
        }
    }
}
