using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds a cat cafe: a furnished hall with a cat tree inside and two large ears on the front. Part
/// gives Inside and Outside to a Hall as callbacks and takes over its Areas; Inside calls Tree for
/// the climbing post. Positions are typed in by hand, so things that rest on others, such as cakes
/// and cats, have to be moved along with what carries them.
/// </summary>
internal static class Cafe
{
    [Listed(Order = 6)]
    public static readonly MapPart Part = new(
        "Cafe",
        10f,
        [
            .. new Hall("Cafe", 11f, 9f)
            {
                Wall = Palette.Blossom, Inner = Palette.Cream, Accent = Palette.Coral, Roof = Palette.RoofBlue, Board = "CAT CAFE",
                Inside = Inside,
                Outside = Outside,
            }.Areas,
        ],
        new Vector3(-0.8f, 1.8f, 4f),
        new Vector3(0.4f, 0.9f, -2.4f))
    {
        TemplateName = "MAP_PART_6_CAFE",
        Kind = "THIRST",
        MeetingPoint = new(0.2f, 0f, 1.4f),
    };

    private static void Inside(Model m)
    {
        m.Put(Furniture.Counter(Palette.Coral, 4f), new Vector3(-2.8f, 0f, -2.9f));
        m.Put(WallShelf.Prop, new Vector3(-3.9f, 0f, -4.38f)).Put(WallShelf.Prop, new Vector3(-1.6f, 0f, -4.38f));
        for (int i = 0; i < 5; i++)
        {
            // The cakes stand at y = 0.84 and run from x = -4.2 to -2.52, over the left part of
            // the counter. The cat placed at x = -1.1 uses the same height further along.
            var at = new Vector3(-4.2f + (i * 0.42f), 0.84f, -2.85f);
            m.Paint(i % 2 == 0 ? Palette.Rose : Palette.Sand).Lathe(at, [new(0.15f, 0f), new(0.15f, 0.13f), new(0f, 0.14f)], 12);
            m.Paint(Palette.Red).Ball(at + new Vector3(0f, 0.17f, 0f), 0.035f);
        }

        for (int i = 0; i < 3; i++)
        {
            m.Put(Furniture.Stool(Palette.Mustard), new Vector3(-2.3f + (i * 0.75f), 0f, -2.1f), 180f);
        }

        m.Put(CafeTable.Prop, new Vector3(-3.6f, 0f, 2.6f), 90f).Put(CafeTable.Prop, new Vector3(-3.6f, 0f, 0.1f), 70f).Put(CafeTable.Prop, new Vector3(2.9f, 0f, 2.9f), 90f);
        m.Put(CafeTable.Prop, new Vector3(-0.4f, 0f, 0.3f), 35f).Put(CafeTable.Prop, new Vector3(-1.2f, 0f, 3.1f), 80f).Put(Furniture.CoatStand, new Vector3(4.9f, 0f, 3.9f));
        m.Put(FlowerPot.Prop, new Vector3(-5f, 0f, 4f), 0f, 1.5f).Put(FlowerPot.Prop, new Vector3(0.2f, 0f, -4f), 0f, 1.3f);
        for (int i = 0; i < 4; i++)
        {
            m.Put(Furniture.Poster(i + 3, 0.5f, 0.6f), new Vector3(5.38f, 1.5f, -3.8f + (i * 0.75f)), -90f);
        }

        Rugs.Draw(m, 3.4f, -1.4f, 1.7f, Palette.Rose, Palette.Cream);
        m.Put(Sofa.Prop, new Vector3(4.6f, 0f, -1.4f), -90f).Put(Sofa.Prop, new Vector3(3.2f, 0f, -3.7f));
        Tree(m, new Vector3(1.2f, 0f, -3.5f));
        // The second cat shares x and z with the foot given to Tree, and its 1.72 goes with the
        // highest platform, which starts at 1.7. Moving the tree means moving this cat.
        m.Thing("pets/CAT", new Vector3(3f, 0.06f, -1.1f), 60f).Thing("pets/CAT", new Vector3(1.2f, 1.72f, -3.5f), 20f).Thing("pets/CAT", new Vector3(-1.1f, 0.84f, -2.95f), 10f);
    }

    private static void Tree(Model m, Vector3 foot)
    {
        m.Rod(Palette.Sand, foot, foot + new Vector3(0f, 2.5f, 0f), 0.09f, 10);
        for (int i = 0; i < 4; i++)
        {
            // Steps of 2.1 radians put the platforms about a third of a turn apart, at heights
            // 0.5, 0.9, 1.3 and 1.7. Their radius of 0.36 is more than the 0.22 offset, so the
            // pole still passes through each one.
            var (sin, cos) = MathF.SinCos(i * 2.1f);
            m.Paint(i % 2 == 0 ? Palette.Teal : Palette.Mustard)
                .Lathe(foot + new Vector3(sin * 0.22f, 0.5f + (i * 0.4f), cos * 0.22f), [new(0.36f, 0f), new(0.36f, 0.07f), new(0f, 0.08f)], 16);
        }

        m.SolidPost(foot, 0.5f, 2f, 0.5f);
    }

    private static void Outside(Model m)
    {
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Only the tip depends on the side: it lies at -0.5 or 0.5, so the ears lean outwards,
            // and the corners keep the same turning direction in both.
            Vector2[] ear = [new(-0.95f, 0f), new(0.95f, 0f), new(x * 0.5f, 1.7f)];
            Cutout.Draw(m, Palette.Coral, ear, new Vector3(x * 2.4f, 3f, 5.15f), 0.16f);
            // The inner ear is the same triangle scaled by 0.62 and lifted by 0.12, so its tip is
            // at 1.7 * 0.62 + 0.12 = 1.174. Its z of 5.3 puts it in front of the coral ear at
            // 5.15.
            Cutout.Draw(m, Palette.Rose, [.. ear.Select(static p => (p * 0.62f) + new Vector2(0f, 0.12f))], new Vector3(x * 2.4f, 3f, 5.3f), 0.05f);
        }

        for (int i = 0; i < 2; i++)
        {
            // Both passes use the same distances with x mirrored, which leaves the middle of the
            // front clear.
            m.Put(CafeTable.Prop, new Vector3(i == 0 ? -3.6f : 3.6f, 0f, 6.4f), 90f).Put(Parasol.Prop, new Vector3(i == 0 ? -4.6f : 4.6f, 0f, 7f));
            m.Put(FlowerBed.Prop, new Vector3(i == 0 ? -2.2f : 2.2f, 0f, 5f));
        }
    }
}
