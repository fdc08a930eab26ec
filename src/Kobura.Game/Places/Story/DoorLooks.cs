/*
 * Draws the doors of the story places, each around an origin on the floor in the middle of the
 * doorway, with the front towards +Z. Frame gives the posts and the lintel, and Leaf a door leaf
 * with a window; a look without a window draws its own leaf between the posts. Sizes are tied
 * together: a leaf has to fit the opening that Frame leaves, and fittings have to lie on the front
 * of the leaf. Gate uses neither helper and is the one look that adds solids, so the others do not
 * block the way by themselves. WayOut is no door but a lit sign that hangs above one.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>The plans in content/places choose a look by its name, as in "look:Glass".</summary>
internal static class DoorLooks
{
    public static readonly Prop Wood = new(static m =>
    {
        Frame(m, 1.2f, 2.15f, Palette.WoodDark);
        // A frame of 1.2 leaves an opening from -0.55 to 0.55, and the leaf fills -0.54 to 0.54,
        // with 1 cm of play on each side.
        Leaf(m, Palette.Teal, -0.54f, 1.08f, 2.08f, 1.1f, 1.8f);
        // The handle has to stay on the 0.16 wide strip beside the window or below it, or it would
        // float before the glass. Its back sinks 1 cm into the leaf, whose front is at z = 0.08.
        m.Post(Palette.Mustard, -0.42f, 0.95f, 0.1f, 0.05f, 0.14f, 0.06f, 0.01f);
    });

    public static readonly Prop House = new(static m =>
    {
        Frame(m, 1.2f, 2.2f, Palette.White);
        Leaf(m, Palette.Coral, -0.54f, 1.08f, 2.12f, 1.35f, 1.85f);
        m.Post(Palette.Mustard, -0.42f, 0.95f, 0.1f, 0.05f, 0.14f, 0.06f, 0.01f);
        m.Post(Palette.Brick, 0f, 0f, 0.55f, 1f, 0.025f, 0.6f, 0.01f);
    });

    public static readonly Prop Glass = new(static m =>
    {
        Frame(m, 2.3f, 2.4f, Palette.Wood);
        // These are left edges: the leaves span -1.1 to -0.02 and 0.02 to 1.1, so a 4 cm slit
        // stays between them.
        foreach (float x in (ReadOnlySpan<float>)[-1.1f, 0.02f])
        {
            Leaf(m, Palette.Wood, x, 1.08f, 2.3f, 0.35f, 2.1f);
        }

        m.Post(Palette.Mustard, -0.08f, 0.9f, 0.11f, 0.04f, 0.4f, 0.05f, 0.01f).Post(Palette.Mustard, 0.08f, 0.9f, 0.11f, 0.04f, 0.4f, 0.05f, 0.01f);
    });

    public static readonly Prop Metal = new(static m =>
    {
        Frame(m, 1.3f, 2.2f, Palette.MetalDark);
        m.Post(Palette.RoofBlue, 0f, 0f, 0.05f, 1.18f, 2.12f, 0.07f, 0.015f);
        for (int i = 0; i < 5; i++)
        {
            // The slats start at z = 0.085, exactly the front of the leaf.
            m.Post(Palette.Navy, 0f, 1.5f + (i * 0.08f), 0.09f, 0.6f, 0.035f, 0.01f);
        }

        m.Post(Palette.Mustard, 0f, 0.02f, 0.09f, 1.1f, 0.16f, 0.01f);
        m.Post(Palette.Metal, -0.44f, 1f, 0.11f, 0.16f, 0.05f, 0.06f, 0.015f);
    });

    public static readonly Prop Old = new(static m =>
    {
        Frame(m, 1.2f, 2.1f, Palette.StoneDark);
        for (int i = 0; i < 5; i++)
        {
            // Boards of 0.21 at steps of 0.22 leave 1 cm gaps and reach 0.545 to each side, just
            // inside the opening.
            m.Post(Palette.Wood.Vary(i, 0.09f), -0.44f + (i * 0.22f), 0f, 0.05f, 0.21f, 2.04f, 0.06f, 0.01f);
        }

        m.Post(Palette.MetalDark, 0f, 0.35f, 0.09f, 1.06f, 0.09f, 0.02f).Post(Palette.MetalDark, 0f, 1.6f, 0.09f, 1.06f, 0.09f, 0.02f);
        m.Paint(Palette.MetalDark).Ball(new Vector3(-0.38f, 1f, 0.12f), 0.05f, 1);
    });

    public static readonly Prop Garage = new(static m =>
    {
        Frame(m, 2.6f, 2.3f, Palette.White);
        for (int i = 0; i < 8; i++)
        {
            // Eight slats of 0.27 at steps of 0.28 end at 2.23, under the lintel at 2.3. The
            // change of shade keeps the joints visible.
            m.Post(i % 2 == 0 ? Palette.Sky : Palette.Sky.Shade(0.94f), 0f, i * 0.28f, 0.05f, 2.5f, 0.27f, 0.05f, 0.01f);
        }

        m.Post(Palette.Navy, 0f, 0.35f, 0.1f, 0.3f, 0.05f, 0.04f, 0.01f);
    });

    public static readonly Prop Gate = new(static m =>
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.Brick, side * 1.5f, 0f, 0f, 0.4f, 1.8f, 0.4f, 0.03f).Post(Palette.Cream, side * 1.5f, 1.8f, 0f, 0.52f, 0.12f, 0.52f, 0.02f);
            m.SolidPost(new Vector3(side * 1.5f, 0f, 0f), 0.42f, 1.9f, 0.42f);
            for (int i = 0; i < 6; i++)
            {
                // The bars rise by 4 cm each from the middle outwards, from 1.35 to 1.55 beside
                // the pillar.
                m.Rod(Palette.Teal, new Vector3(side * (0.12f + (i * 0.22f)), 0.08f, 0f), new Vector3(side * (0.12f + (i * 0.22f)), 1.35f + (0.04f * i), 0f), 0.022f, 5);
            }

            m.Post(Palette.Teal, side * 0.66f, 0.2f, 0f, 1.26f, 0.06f, 0.05f).Post(Palette.Teal, side * 0.66f, 1.15f, 0f, 1.26f, 0.06f, 0.05f);
        }

        // With a width of 2.8 it runs 0.11 into the solid of each pillar, so there is no gap to
        // slip through.
        m.SolidPost(Vector3.Zero, 2.8f, 1.4f, 0.1f, isOpen: true);
    });

    public static readonly Prop WayOut = new(static m =>
    {
        // The sign starts at 2.56, above the tallest frame here: Glass ends at 2.4 + 0.1 = 2.5.
        // Casing, green plate and white shapes each stick out a little further in z, so none hides
        // the next.
        m.Post(Palette.White, 0f, 2.56f, 0.04f, 0.66f, 0.28f, 0.07f, 0.01f);
        m.Paint(Palette.LeafDeep, Finish.Glow).Post(new Vector3(0f, 2.58f, 0.075f), 0.61f, 0.24f, 0.02f);

        var white = m.Paint(Palette.White, Finish.Glow);
        white.Post(new Vector3(-0.17f, 2.61f, 0.085f), 0.13f, 0.18f, 0.006f);
        white.Disc(new Vector3(0.1f, 2.77f, 0.088f), Vector3.UnitZ, 0.022f, 10);
        // Each entry holds the two ends of a line as x and y: first the body, then two legs from
        // its lower end, then two arms from near its top.
        foreach (var (a, b, c, d) in (ReadOnlySpan<(float, float, float, float)>)
        [
            (0.11f, 2.74f, 0.13f, 2.67f), (0.13f, 2.67f, 0.07f, 2.62f), (0.13f, 2.67f, 0.2f, 2.63f), (0.11f, 2.73f, 0.05f, 2.69f), (0.11f, 2.73f, 0.18f, 2.71f),
        ])
        {
            white.Rod(new Vector3(a, b, 0.088f), new Vector3(c, d, 0.088f), 0.011f, 4);
        }

        m.Lamps.Add(new LampSpot(new Vector3(0f, 2.3f, 0.8f), Palette.LeafLight, 3.6f, 0.4f, IsNightOnly: true));
    });

    /// <summary>
    /// The width is measured between the middles of the posts, which are 0.1 thick. The opening is
    /// therefore width - 0.1 and the outside width + 0.1, and the lintel lies on top of the height.
    /// </summary>
    private static void Frame(Model m, float width, float height, Color color)
    {
        m.Post(color, -width / 2f, 0f, 0.05f, 0.1f, height, 0.16f, 0.01f).Post(color, width / 2f, 0f, 0.05f, 0.1f, height, 0.16f, 0.01f);
        m.Post(color, 0f, height, 0.05f, width + 0.1f, 0.1f, 0.16f, 0.01f);
    }

    /// <summary>Draws a door leaf with a window between the heights <paramref name="low"/> and <paramref name="high"/>.</summary>
    private static void Leaf(Model m, Color color, float left, float width, float height, float low, float high)
    {
        // Post wants the middle and Sheet wants a corner, so both x and left are needed.
        float x = left + (width / 2f);
        m.Post(color, x, 0f, 0.05f, width, low, 0.06f, 0.01f).Post(color, x, high, 0.05f, width, height - high, 0.06f, 0.01f);
        m.Post(color, left + 0.08f, low, 0.05f, 0.16f, high - low, 0.06f).Post(color, left + width - 0.08f, low, 0.05f, 0.16f, high - low, 0.06f);
        var pane = m.Paint(Color.FromHex("#B9DCEA"), Finish.Pane);
        pane.Sheet(new Vector3(left + 0.16f, low, 0.05f), Vector3.UnitX * (width - 0.32f), Vector3.UnitY * (high - low));
        // The raised panel keeps 0.15 free above and below: low = 1.1 gives a panel from 0.15 to
        // 0.95. So low must be more than 0.3, and width more than 0.4.
        m.Post(color.Shade(0.88f), x, 0.15f, 0.085f, width - 0.4f, low - 0.3f, 0.01f, 0.005f);
    }
}
