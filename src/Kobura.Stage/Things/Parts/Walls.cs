/*
 * Adds the wall pieces for building to the catalogue: plain and pierced walls, windows, doorways,
 * a gable, an arch and a curtain. Each recipe draws in metres with its foot at height 0, centred
 * on X and on the plane Z = 0. Most of them start with Pierced, which leaves an opening by placing
 * up to four Blocks round it; Frame, Window and Glass then dress that opening. Block draws a piece
 * and makes it solid in one step, while the other drawing helpers leave solids to their callers or
 * add them separately.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Walls
{
    /// <summary>In metres. Width and height are multiples of the steps in which players move walls, so that walls meet.</summary>
    public const float Width = 3.2f, Height = 8f / 3f, Thickness = 0.16f;

    private const float HalfWidth = Width / 2f;

    private static readonly Color Plaster = Palette.Cream;

    [CatalogueFamily("walls")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("build/wall", static m => Pierced(m, 0f, 0f, 0f, 0f));
        catalogue.AddThing("build/half-wall", static m => Block(m, -HalfWidth / 2f, HalfWidth / 2f, 0f, Height));
        catalogue.AddThing("build/low-wall", static m =>
        {
            Block(m, -HalfWidth, HalfWidth, 0f, 0.9f);
            m.Post(Palette.WoodLight, 0f, 0.9f, 0f, Width, 0.06f, 0.26f, 0.015f);
        });
        catalogue.AddThing("build/gable", Gable);
        catalogue.AddThing("build/corner", static m =>
        {
            // At 0.22 the post is wider than the 0.16 of a wall, so it covers the ends of walls
            // that meet in it.
            m.Paint(Palette.White, Finish.Painted).Post(Vector3.Zero, 0.22f, Height, 0.22f, 0.02f);
            m.SolidPost(Vector3.Zero, 0.22f, Height, 0.22f);
        });
        catalogue.AddThing("build/window", static m => Window(m, -0.7f, 0.7f, 0.9f, 2.2f, 2));
        catalogue.AddThing("build/small-window", static m => Window(m, -0.4f, 0.4f, 1.2f, 2f, 1));
        catalogue.AddThing("build/high-window", static m => Window(m, -1.2f, 1.2f, 0.3f, 2.4f, 3));
        catalogue.AddThing("build/round-window", RoundWindow);
        catalogue.AddThing("build/doorway", static m =>
        {
            Pierced(m, -0.6f, 0.6f, 0f, 2.2f);
            Frame(m, -0.6f, 0.6f, 0f, 2.2f);
        });
        catalogue.AddThing("build/door", static m =>
        {
            Pierced(m, -0.55f, 0.55f, 0f, 2.1f);
            Frame(m, -0.55f, 0.55f, 0f, 2.1f);
            m.Thing("places/door", Vector3.Zero);
        });
        catalogue.AddThing("build/double-door", static m =>
        {
            Pierced(m, -1.1f, 1.1f, 0f, 2.3f);
            Frame(m, -1.1f, 1.1f, 0f, 2.3f);
            m.Thing("places/double-door", Vector3.Zero);
        });
        catalogue.AddThing("build/arch", Arch);
        catalogue.AddThing("build/glass-wall", static m =>
        {
            for (int i = 0; i <= 2; i++)
            {
                // The centres are pulled in by half a post, 0.04, so that the outer faces end
                // exactly at the wall's edge.
                m.Post(Palette.White, (i - 1) * (HalfWidth - 0.04f), 0f, 0f, 0.08f, Height, 0.1f, 0.01f);
            }

            m.Post(Palette.White, 0f, 0f, 0f, Width, 0.1f, 0.12f, 0.01f).Post(Palette.White, 0f, Height - 0.08f, 0f, Width, 0.08f, 0.12f, 0.01f);
            Glass(m, -HalfWidth, HalfWidth, 0.1f, Height - 0.08f);
            m.SolidPost(Vector3.Zero, Width, Height, 0.1f);
        });
        catalogue.AddThing("build/curtain", Curtain);
    }

    /// <summary>
    /// Draws a full-depth piece and gives it a matching solid, so looks and collision cannot drift
    /// apart.
    /// </summary>
    private static void Block(Model m, float left, float right, float low, float high)
    {
        // Pieces of a centimetre or less are skipped. Pierced relies on this: a doorway has its
        // sill at 0, so the piece under it has no height.
        if (right - left > 0.01f && high - low > 0.01f)
        {
            m.Paint(Plaster, Finish.Painted).Block(new Vector3(left, low, -Thickness / 2f), new Vector3(right, high, Thickness / 2f));
            m.Solid(new Vector3(left, low, -Thickness / 2f), new Vector3(right, high, Thickness / 2f));
        }
    }

    /// <summary>
    /// Builds the wall from a full-height piece on each side, one under the opening and one above
    /// it. The plain window thus leaves -0.7 to 0.7 free between 0.9 and 2.2.
    /// </summary>
    private static void Pierced(Model m, float left, float right, float sill, float top)
    {
        // Equal edges mean no opening. The exact comparison works because the plain wall passes
        // the same literal for both.
        if (left == right)
        {
            Block(m, -HalfWidth, HalfWidth, 0f, Height);
            return;
        }

        Block(m, -HalfWidth, left, 0f, Height);
        Block(m, right, HalfWidth, 0f, Height);
        Block(m, left, right, 0f, sill);
        Block(m, left, right, top, Height);
    }

    /// <summary>
    /// Puts bars on both sides and on top, but none at the bottom, so that doorways stay free to
    /// walk through.
    /// </summary>
    private static void Frame(Model m, float left, float right, float low, float high)
    {
        const float BarWidth = 0.09f, FrameDepth = Thickness + 0.06f;
        m.Post(Palette.White, left, low, 0f, BarWidth, high - low, FrameDepth, 0.012f).Post(Palette.White, right, low, 0f, BarWidth, high - low, FrameDepth, 0.012f);
        // Starts half a bar below the upper edge, so the bar is centred on it as the side bars are
        // on theirs. The extra BarWidth carries it to their outer faces and fills the corners.
        m.Post(Palette.White, (left + right) / 2f, high - (BarWidth / 2f), 0f, right - left + BarWidth, BarWidth, FrameDepth, 0.012f);
    }

    private static void Window(Model m, float left, float right, float sill, float top, int fields)
    {
        Pierced(m, left, right, sill, top);
        Frame(m, left, right, sill, top);
        m.Post(Palette.White, (left + right) / 2f, sill - 0.06f, 0f, right - left + 0.26f, 0.07f, Thickness + 0.2f, 0.015f);
        // Places fields - 1 bars, so a single field gets none. Three fields from -1.2 to 1.2 put
        // bars at -0.4 and 0.4.
        for (int i = 1; i < fields; i++)
        {
            m.Post(Palette.White, left + ((right - left) * i / fields), sill, 0f, 0.05f, top - sill, 0.05f);
        }

        m.Post(Palette.White, (left + right) / 2f, sill + ((top - sill) * 0.66f), 0f, right - left, 0.045f, 0.045f);
        Glass(m, left, right, sill, top);
        // Closes the opening that Pierced left, with a thin solid where the pane is. Doorways get
        // none.
        m.Solid(new Vector3(left, sill, -0.03f), new Vector3(right, top, 0.03f));
    }

    /// <summary>
    /// Draws one clear sheet and two slanted streaks of light. It adds no solid, so the callers do.
    /// </summary>
    private static void Glass(Model m, float left, float right, float low, float high)
    {
        m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(left, low, 0f), new Vector3(right - left, 0f, 0f), new Vector3(0f, high - low, 0f));
        var draft = m.Paint(Color.White, Finish.Glint);
        float wide = right - left;
        // Start and width of each streak as shares of the pane. With the slant of 0.2 the right
        // edges reach 0.48 and 0.59 at the top, so both stay within the glass.
        foreach (var (at, part) in (ReadOnlySpan<(float, float)>)[(0.12f, 0.16f), (0.34f, 0.05f)])
        {
            var slant = new Vector3(wide * 0.2f, high - low, 0f);
            // Lies 0.005 in front of the sheet, because two surfaces in one plane would flicker.
            Vector3 corner = new(left + (wide * at), low, 0.005f), along = new(wide * part, 0f, 0f);
            // The opacity rises from 14 at the foot to 74 at the top, out of 255, which makes each
            // streak fade downwards.
            draft.Quad(Spot(corner, 14), Spot(corner + along, 14), Spot(corner + along + slant, 74), Spot(corner + slant, 74));
        }

        int Spot(Vector3 place, byte strong) => draft.Corner(place, Vector3.UnitZ, Color.White with { A = strong });
    }

    /// <summary>
    /// A triangle from -Width to Width, so it spans two walls side by side. Its height comes from
    /// Roofs.SlopeRise, which the drawing, the round pane and the solids all follow.
    /// </summary>
    private static void Gable(Model m)
    {
        var draft = m.Paint(Plaster, Finish.Painted);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var (n, z) = (Vector3.UnitZ * side, side * Thickness / 2f);
            draft.Triangle(draft.Corner(new(-Width, 0f, z), n), draft.Corner(new(Width, 0f, z), n), draft.Corner(new(0f, Roofs.SlopeRise, z), n));
            // At right angles to the sloping edge: that edge runs by (-side * Width, SlopeRise),
            // and its product with this vector is 0.
            var slope = Vector3.Normalize(new Vector3(side * Roofs.SlopeRise, Width, 0f));
            draft.Quad(
                draft.Corner(new(side * Width, 0f, -Thickness / 2f), slope), draft.Corner(new(side * Width, 0f, Thickness / 2f), slope),
                draft.Corner(new(0f, Roofs.SlopeRise, Thickness / 2f), slope), draft.Corner(new(0f, Roofs.SlopeRise, -Thickness / 2f), slope));
        }

        m.Paint(Palette.White).Rod(new(0f, Roofs.SlopeRise * 0.42f, -0.12f), new(0f, Roofs.SlopeRise * 0.42f, 0.12f), 0.34f, 20);
        // Narrower than the white rod but 0.005 longer at each end, so the pane shows in front and
        // leaves a white rim.
        m.Paint(Color.FromHex("#8FC4DE"), Finish.Pane).Rod(new(0f, Roofs.SlopeRise * 0.42f, -0.125f), new(0f, Roofs.SlopeRise * 0.42f, 0.125f), 0.27f, 20);
        // Two stacked boxes stand in for the triangle. At 0.35 of the height the slope is at 0.65
        // of Width and the box at 0.7, so the corners stick out a little.
        m.Solid(new(-Width * 0.7f, 0f, -Thickness / 2f), new(Width * 0.7f, Roofs.SlopeRise * 0.35f, Thickness / 2f));
        m.Solid(new(-Width * 0.35f, 0f, -Thickness / 2f), new(Width * 0.35f, Roofs.SlopeRise * 0.7f, Thickness / 2f));
    }

    private static void RoundWindow(Model m)
    {
        const float MiddleHeight = 1.6f, Radius = 0.5f;
        const int Corners = 24;
        Block(m, -HalfWidth, -0.6f, 0f, Height);
        Block(m, 0.6f, HalfWidth, 0f, Height);
        Block(m, -0.6f, 0.6f, 0f, 1f);
        Block(m, -0.6f, 0.6f, 2.2f, Height);
        // Fills the space between the round pane and the square hole of 1.2 metres that the four
        // blocks leave.
        for (int i = 0; i < Corners; i++)
        {
            var (a, b) = (Around(i), Around(i + 1));
            var (outerA, outerB) = (Square(a), Square(b));
            var wall = m.Paint(Plaster, Finish.Painted);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var n = Vector3.UnitZ * side;
                wall.Quad(At(a, side), At(b, side), At(outerB, side), At(outerA, side));

                int At(Vector2 p, float z) => wall.Corner(new Vector3(p.X, MiddleHeight + p.Y, z * Thickness / 2f), n);
            }

            // The rim is 0.15 thick, almost as much as the wall, and covers the cut edge round the
            // hole.
            m.Rod(Palette.White, new Vector3(a.X, MiddleHeight + a.Y, 0f), new Vector3(b.X, MiddleHeight + b.Y, 0f), 0.075f, 6);
        }

        m.Post(Palette.White, 0f, MiddleHeight - Radius, 0f, 0.05f, 2f * Radius, 0.05f).Post(Palette.White, 0f, MiddleHeight - 0.025f, 0f, 2f * Radius, 0.05f, 0.05f);
        m.Paint(Palette.White, Finish.Glass).Disc(new Vector3(0f, MiddleHeight, 0f), Vector3.UnitZ, Radius, Corners);
        // One thin box over the whole square hole, since the filling round the pane has no solid
        // of its own.
        m.Solid(new(-0.6f, 1f, -0.05f), new(0.6f, 2.2f, 0.05f));

        static Vector2 Around(int i) => new Vector2(MathF.Cos(i * MathF.Tau / Corners), MathF.Sin(i * MathF.Tau / Corners)) * Radius;

        // Pushes a point outwards until its larger coordinate is 0.6. At i = 3, or 45 degrees,
        // (0.354, 0.354) becomes (0.6, 0.6), the exact corner; a Corners value that is no multiple
        // of 8 would cut the corners off.
        static Vector2 Square(Vector2 p) => p / MathF.Max(MathF.Abs(p.X), MathF.Abs(p.Y)) * 0.6f;
    }

    /// <summary>
    /// Only the three blocks are solid, so for collisions the passage is a rectangle 1.8 wide and
    /// 2.2 high. The curved filling is only drawn.
    /// </summary>
    private static void Arch(Model m)
    {
        const float Radius = 0.9f, ArchFootHeight = 1.3f;
        const int Corners = 12;
        Block(m, -HalfWidth, -Radius, 0f, Height);
        Block(m, Radius, HalfWidth, 0f, Height);
        Block(m, -Radius, Radius, ArchFootHeight + Radius, Height);
        var draft = m.Paint(Plaster, Finish.Painted);
        for (int i = 0; i < Corners; i++)
        {
            var (a, b) = (Around(i), Around(i + 1));
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var n = Vector3.UnitZ * side;
                // Fills the wall from the curve straight up to 2.2, where the upper block begins.
                draft.Quad(At(a, side, n), At(b, side, n), At(b with { Y = ArchFootHeight + Radius }, side, n), At(a with { Y = ArchFootHeight + Radius }, side, n));
            }

            var inwards = -Vector3.Normalize(new Vector3((a + b).X, ((a + b).Y / 2f) - ArchFootHeight, 0f));
            draft.Quad(At(a, -1f, inwards), At(a, 1f, inwards), At(b, 1f, inwards), At(b, -1f, inwards));
            // With a radius of 0.1 against half a wall of 0.08, the stone edge stands out on both
            // faces.
            m.Rod(Palette.StoneDark, new Vector3(a, 0f), new Vector3(b, 0f), 0.1f, 6);
        }

        static Vector2 Around(int i) => new(Radius * MathF.Cos(i * MathF.PI / Corners), ArchFootHeight + (Radius * MathF.Sin(i * MathF.PI / Corners)));

        int At(Vector2 p, float side, Vector3 n) => draft.Corner(new Vector3(p.X, p.Y, side * Thickness / 2f), n);
    }

    /// <summary>
    /// Hangs two bunches of upright rods as folds. Nothing here is solid.
    /// </summary>
    private static void Curtain(Model m)
    {
        m.Rod(Palette.Wood, new(-0.95f, 2.35f, 0f), new(0.95f, 2.35f, 0f), 0.022f);
        var draft = m.Paint(Palette.Rose, Finish.Painted);
        for (int i = 0; i < 10; i++)
        {
            // Five folds on each side, from -0.88 to -0.44 and from 0.44 to 0.88. The step of 0.11
            // is less than a fold's width of 0.124, so they overlap without gaps.
            float x = ((i % 5) * 0.11f) + (i < 5 ? -0.88f : 0.44f);
            draft.Rod(new Vector3(x, 0.55f, 0f), new Vector3(x, 2.33f, 0f), 0.062f, 6);
        }
    }
}
