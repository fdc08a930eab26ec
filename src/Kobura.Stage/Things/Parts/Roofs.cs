/*
 * Registers builders for roofs and what goes on or beside them. Gabled roofs are put together from
 * Slope, called once per side with 1 or -1, and Ridge, which covers the line where the two meet;
 * both rely on SlopeRise, so the pieces keep fitting when it changes. Pointed builds its four
 * faces corner by corner instead. Solids are simpler than the drawn shapes: a tilted box per
 * slope, upright boxes under the pointed and round roofs, and none for the awning or the weather
 * vane.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Roofs
{
    public const float SlopeRise = 1.9f;

    /// <summary>
    /// Horizontal distance the slope continues past its foot line.
    /// </summary>
    private const float EavesWidth = 0.35f;

    /// <summary>
    /// One slope covers a full wall width front to back, so a roof with two slopes is two widths
    /// deep.
    /// </summary>
    private const float SlopeRun = Walls.Width;

    [CatalogueFamily("roofs")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("build/roof-side", static m => Slope(m, Vector3.Zero, 1f, Walls.Width));
        catalogue.AddThing("build/roof", static m =>
        {
            Slope(m, Vector3.Zero, 1f, Walls.Width);
            Slope(m, Vector3.Zero, -1f, Walls.Width);
            Ridge(m, Walls.Width);
        });
        catalogue.AddThing("build/roof-long", static m =>
        {
            Slope(m, Vector3.Zero, 1f, 2f * Walls.Width);
            Slope(m, Vector3.Zero, -1f, 2f * Walls.Width);
            Ridge(m, 2f * Walls.Width);
        });
        catalogue.AddThing("build/roof-pointed", Pointed);
        catalogue.AddThing("build/roof-round", static m =>
        {
            var draft = m.Paint(Palette.RoofBlue, Finish.Painted);
            draft.Lathe(Vector3.Zero, [new(1.9f, 0f), new(1.95f, 0.12f), new(1.75f, 0.75f), new(1.3f, 1.3f), new(0.7f, 1.65f), new(0f, 1.8f)], 20);
            m.Paint(Palette.Mustard).Ball(new Vector3(0f, 1.9f, 0f), 0.14f);
            m.SolidPost(Vector3.Zero, 2.6f, 1.2f, 2.6f);
        });
        catalogue.AddThing("build/roof-flat", static m =>
        {
            m.Paint(Palette.Stone, Finish.Painted).Post(Vector3.Zero, Walls.Width, 0.14f, Walls.Width);
            m.SolidPost(Vector3.Zero, Walls.Width, 0.14f, Walls.Width);
        });
        catalogue.AddThing("build/awning", Awning);
        catalogue.AddThing("build/chimney", static m =>
        {
            m.Paint(Palette.Brick, Finish.Painted).Post(Vector3.Zero, 0.55f, 1.5f, 0.55f, 0.01f);
            m.Post(Palette.Stone, 0f, 1.5f, 0f, 0.68f, 0.1f, 0.68f, 0.02f);
            m.Paint(Palette.Clay).Lathe(new Vector3(0f, 1.6f, 0f), [new(0.13f, 0f), new(0.1f, 0.3f), new(0.13f, 0.34f)], 10);
            m.SolidPost(Vector3.Zero, 0.6f, 1.6f, 0.6f);
        });
        catalogue.AddThing("build/weather-vane", static m =>
        {
            m.Rod(Palette.MetalDark, Vector3.Zero, new(0f, 0.9f, 0f), 0.02f).Rod(Palette.MetalDark, new(-0.3f, 0.7f, 0f), new(0.3f, 0.7f, 0f), 0.015f);
            m.Paint(Palette.Mustard, Finish.Painted).Cluster(new Vector3(0f, 1.02f, 0f), [new(0f, 1f, 0f, 0.13f), new(0.15f, 1.06f, 0f, 0.07f), new(-0.16f, 1.06f, 0f, 0.09f)], 1);
            m.Paint(Palette.Red).Ball(new Vector3(0.17f, 1.15f, 0f), new Vector3(0.04f, 0.04f, 0.02f));
        });
    }

    private static void Slope(Model m, Vector3 foot, float side, float wide)
    {
        const int Rows = 8;
        float reach = SlopeRun + EavesWidth;
        // The low edge drops in proportion to the overhang, which keeps eaves and slope in one
        // straight line. side chooses the z direction and must be 1 or -1.
        var (low, high) = (foot + new Vector3(0f, -SlopeRise * EavesWidth / SlopeRun, side * reach), foot + new Vector3(0f, SlopeRise, 0f));
        var slope = (high - low) / Rows;
        var up = Vector3.Normalize(Vector3.Cross(slope, Vector3.UnitX));
        // The cross product points down for side 1 and up for side -1; multiplying by the sign of
        // its Y makes it point up for both.
        up *= MathF.Sign(up.Y);
        float half = (wide / 2f) + 0.12f;
        for (int row = 0; row < Rows; row++)
        {
            var draft = m.Paint(Palette.Roof.Vary(row, 0.05f), Finish.Painted);
            // Each row is 12 percent longer than its share and its upper end is sunk by 0.035, so
            // the next row's lower edge lies over it like a tile course.
            draft.Plate(low + (slope * row) - new Vector3(half, 0f, 0f), new Vector3(2f * half, 0f, 0f), (slope * 1.12f) - (up * 0.035f), up * 0.1f);
        }

        m.Rod(Palette.White, low + new Vector3(-half, 0.02f, 0f), low + new Vector3(half, 0.02f, 0f), 0.06f);
        // Lifts the solid's centre by half the 0.1 plate thickness. One smooth box stands in for
        // all eight rows, and it leaves out the 0.12 side overhang.
        var middle = ((low + high) / 2f) + (up * 0.05f);
        m.Solids.Add(new Solid(middle, new Vector3(wide, 0.12f, (high - low).Length()), Angles.Look(Vector3.Normalize(high - low))));
    }

    /// <summary>
    /// Runs 0.15 past the walls, a little more than the 0.12 of the rows, so their ends are covered
    /// too.
    /// </summary>
    private static void Ridge(Model m, float wide) =>
        m.Paint(Palette.Roof.Shade(0.86f), Finish.Painted).Rod(new Vector3((-wide / 2f) - 0.15f, SlopeRise + 0.07f, 0f), new Vector3((wide / 2f) + 0.15f, SlopeRise + 0.07f, 0f), 0.11f, 8);

    private static void Pointed(Model m)
    {
        const int Rows = 7;

        const float HalfWidth = (Walls.Width / 2f) + 0.3f, RoofHeight = 2.4f;
        for (int row = 0; row < Rows; row++)
        {
            var draft = m.Paint(Palette.RoofBlue.Vary(row, 0.05f), Finish.Painted);
            float low = row * RoofHeight / Rows, high = (row + 1) * RoofHeight / Rows;
            for (int k = 0; k < 4; k++)
            {
                var (a, b) = (Corner(k), Corner(k + 1));
                // Adding two neighbouring corners points straight out of the face between them:
                // (-1,-1) and (1,-1) give (0,-2). HalfWidth then tips the normal upwards.
                var n = Vector3.Normalize(new Vector3(a.X + b.X, HalfWidth, a.Y + b.Y));
                draft.Quad(At(a, low, 0.05f), At(b, low, 0.05f), At(b, high, 0f), At(a, high, 0f));

                // Shrinks the square linearly to nothing at RoofHeight, so the top row closes in a
                // point. The extra 0.05 on lower edges makes each row jut out over the one
                // beneath. It is declared inside the loop because it uses that face's draft and n.
                int At(Vector2 corner, float y, float out_) => draft.Corner(new Vector3(corner.X, 0f, corner.Y) * ((1f - (y / RoofHeight)) * HalfWidth + out_) + (Vector3.UnitY * y), n);
            }
        }

        m.Paint(Palette.WoodLight).Post(new Vector3(0f, -0.04f, 0f), 2f * HalfWidth, 0.05f, 2f * HalfWidth);
        m.Paint(Palette.Mustard).Ball(new Vector3(0f, RoofHeight + 0.06f, 0f), 0.12f);
        // Two stacked boxes, 2.6 wide up to 0.7 and 1.5 wide up to 1.5, roughly follow the
        // narrowing shape.
        m.SolidPost(Vector3.Zero, 2.6f, 0.7f, 2.6f);
        m.SolidPost(new Vector3(0f, 0.7f, 0f), 1.5f, 0.8f, 1.5f);

        // The remainder lets k + 1 = 4 wrap to the first corner and close the ring.
        static Vector2 Corner(int k) => (k % 4) switch { 0 => new(-1f, -1f), 1 => new(1f, -1f), 2 => new(1f, 1f), _ => new(-1f, 1f) };
    }

    private static void Awning(Model m)
    {
        const int Stripes = 10;
        for (int i = 0; i < Stripes; i++)
        {
            float wide = 2.4f / Stripes, x = (i * wide) - 1.2f;
            var draft = m.Paint(i % 2 == 0 ? Palette.Coral : Palette.White, i % 2 == 0 ? Finish.Painted : Finish.Matte);
            draft.Plate(new Vector3(x, 0f, 1f), new Vector3(wide, 0f, 0f), new Vector3(0f, 0.5f, -1f), new Vector3(0f, 0.03f, 0.015f));
            // A radius of half the 0.24 stripe makes neighbouring scallops just touch along the
            // front edge.
            draft.Rod(new Vector3(x + (wide / 2f), 0.01f, 1f), new Vector3(x + (wide / 2f), -0.1f, 1f), wide / 2f, 10, wide / 2.6f);
        }
    }
}
