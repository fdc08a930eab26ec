/*
 * Draws the straw puppet and its protection from simple solids, each piece relative to the bone it
 * hangs on. Pieces ties a name and a bone to a drawing function; PuppetGallery builds its puppets
 * from this list. Chest and hips are cut barrels made by Half, with Stubble sticking out of the
 * cuts, while arms and legs come from Limb and Tuft. Straw shows wherever a neighbouring piece can
 * be missing, so the puppet looks right in any state of damage.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Combat;

internal static class PuppetShape
{
    private static readonly Color Straw = Color.FromHex("#E9C667"), Sack = Color.FromHex("#C9A46B"), Patch = Palette.Teal;
    /// <summary>
    /// One colour for each chest quarter; the first two also serve the left and right sleeve, which
    /// so match the quarter beside them.
    /// </summary>
    private static readonly Color[] Shirt = [Palette.RoofBlue, Palette.Red, Palette.Leaf, Palette.Sky];

    /// <summary>
    /// Body pieces stand before protection, because PuppetGallery takes a fixed number from the
    /// front; a new body piece must raise that number. "Torso" and "Hips" of PuppetPart are split
    /// here into four and two pieces, while shields and helmets keep the same names there.
    /// </summary>
    public static readonly (string Name, string Bone, Prop Shape)[] Pieces =
    [
        ("Head", "Head", new(DrawHead)),
        .. Enumerable.Range(0, 4).Select(static i => ($"Torso{i + 1}", "Spine2", new Prop(m => DrawChest(m, i)))),
        ("Hips1", "Hips", new(static m => DrawHip(m, -1f))),
        ("Hips2", "Hips", new(static m => DrawHip(m, 1f))),
        .. Side("Left", -1f),
        .. Side("Right", 1f),
        ("VikingShield", "Spine3", new(static m =>
        {
            m.Paint(Palette.WoodLight).Rod(new(0f, -0.12f, 0.2f), new(0f, -0.12f, 0.235f), 0.23f, 28);
            m.Paint(Palette.Coral).Rod(new(0f, -0.12f, 0.235f), new(0f, -0.12f, 0.25f), 0.07f, 20);
        })),
        ("StrongShield", "Spine3", new(static m =>
        {
            m.Paint(Palette.RoofBlue).Block(new(-0.19f, -0.34f, 0.18f), new(0.19f, 0.14f, 0.225f), 0.05f);
            Emblem.Draw(m.Paint(Palette.Mustard), Emblem.Star, new(0f, -0.1f, 0.23f), 0.12f, 0.02f);
        })),
        ("PoliceShield", "Spine3", new(static m =>
        {
            // Fills the box that PuppetPart gives for this key: from -0.59 to 0.15 is 0.74 high
            // around -0.22. Change both together.
            m.Paint(Palette.Sky).Block(new(-0.23f, -0.59f, 0.255f), new(0.23f, 0.15f, 0.285f), 0.03f);
            m.Paint(Palette.White).Block(new(-0.16f, -0.06f, 0.284f), new(0.16f, 0.07f, 0.292f), 0.01f);
        })),
        ("HelmetSoldier", "Head", new(static m =>
        {
            m.Paint(Palette.Metal).Lathe(new(0f, 0.2f, 0f), [new(0.185f, 0f), new(0.18f, 0.08f), new(0.11f, 0.15f), new(0f, 0.17f)], 28);
            m.Paint(Palette.Metal).Rod(new(0f, 0.26f, -0.17f), new(0f, 0.26f, -0.32f), 0.02f, 10);
        })),
        ("HelmetWarrior", "Head", new(static m =>
        {
            m.Paint(Palette.Metal.Shade(0.9f)).Lathe(new(0f, 0f, 0f), [new(0.17f, 0f), new(0.19f, 0.36f), new(0f, 0.37f)], 28);
            m.Paint(Palette.Navy).Block(new(-0.1f, 0.14f, 0.165f), new(0.1f, 0.18f, 0.19f), 0.01f);
        })),
    ];

    /// <summary>
    /// The mirror is -1 for left and 1 for right and turns the arms outwards along X: the upper arm
    /// ends at -0.15 or 0.15. Legs hang straight down and need no mirror.
    /// </summary>
    private static (string, string, Prop)[] Side(string side, float mirror) =>
    [
        (side + "ArmUp", side + "Arm", new(m => Limb(m, Shirt[mirror < 0f ? 0 : 1], new(0.15f * mirror, 0f, 0f), 0.045f))),
        (side + "ArmDown", side + "ForeArm", new(m => Limb(m, Straw, new(0.14f * mirror, 0f, 0f), 0.04f))),
        (side + "Hand", side + "Hand", new(m => Tuft(m, Vector3.Zero, new(0.09f * mirror, 0f, 0f)))),
        (side + "LegUp", side + "UpLeg", new(m => Limb(m, Patch, new(0f, -0.22f, 0f), 0.062f))),
        (side + "LegDown", side + "Leg", new(m =>
        {
            Limb(m, Patch.Shade(0.92f), new(0f, -0.17f, 0f), 0.055f);
            Tuft(m, new(0f, -0.17f, 0f), new(0f, -0.07f, 0.03f));
            m.Paint(Palette.WoodDark).Ball(new(0f, -0.235f, 0.035f), new Vector3(0.05f, 0.03f, 0.085f), 2);
        })),
    ];

    private static void DrawHead(Model m)
    {
        m.Paint(Sack).Ball(new(0f, 0.15f, 0f), new Vector3(0.155f, 0.16f, 0.15f), 3);
        m.Paint(Palette.Coral).Rod(new(0f, -0.1f, 0f), new(0f, 0.02f, 0f), 0.085f, 16, 0.07f);
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var eye = new Vector3(side * 0.06f, 0.17f, 0.135f);
            m.Paint(Palette.Navy).Ball(eye, new Vector3(0.028f, 0.028f, 0.012f), 2);
            m.Paint(Palette.White).Ball(eye + new Vector3(0f, 0.008f, 0.011f), new Vector3(0.007f, 0.007f, 0.003f), 1);
        }

        for (int i = -2; i <= 2; i++)
        {
            // The square of i bends the row of dots into a smile that follows the round face: the
            // outer dots lie 0.016 higher and 0.008 further back than the middle one.
            m.Paint(Palette.WoodDark).Ball(new(i * 0.02f, 0.085f + (i * i * 0.004f), 0.137f - (i * i * 0.002f)), new Vector3(0.008f, 0.005f, 0.005f), 1);
        }

        m.Paint(Straw).Rod(new(0f, 0.255f, 0f), new(0f, 0.268f, 0f), 0.21f, 28);
        // Begins slightly below the top of the brim, so no gap shows between them. The band is a
        // little wider than the crown and therefore stays visible.
        m.Paint(Straw.Shade(0.94f)).Rod(new(0f, 0.265f, 0f), new(0f, 0.35f, 0f), 0.125f, 24, 0.105f);
        m.Paint(Palette.Coral).Rod(new(0f, 0.268f, 0f), new(0f, 0.292f, 0f), 0.128f, 24);
    }

    /// <summary>Each quarter contains the pole on which all of them hang.</summary>
    private static void DrawChest(Model m, int quarter)
    {
        // Even quarters lie at negative X and the first two above: 0 is upper left, 1 upper right,
        // 2 lower left, 3 lower right.
        float side = quarter % 2 == 0 ? -1f : 1f;
        bool isAbove = quarter < 2;
        // Upper and lower profile share the radius 0.100 at height 0, so that whole quarters meet
        // without a step.
        Half(m, Shirt[quarter], side, isAbove
            ? [new(0.100f, 0f), new(0.104f, 0.065f), new(0.098f, 0.115f), new(0.068f, 0.145f)]
            : [new(0.102f, -0.165f), new(0.100f, 0f)]);
        m.Paint(Palette.Wood).Rod(new(0f, -0.23f, 0f), new(0f, 0.17f, 0f), 0.017f, 8);
        // Straw on the level cut points at the quarter above or below, and on the upright cut at
        // the one beside it.
        Stubble(m, new(side * 0.05f, 0f, 0f), isAbove ? -Vector3.UnitY : Vector3.UnitY, quarter);
        Stubble(m, new(0f, isAbove ? 0.06f : -0.08f, 0f), new(-side, 0f, 0f), quarter + 4);
        if (isAbove)
        {
            // When the head is off, straw at the neck shows that this is a puppet.
            Tuft(m, new(side * 0.025f, 0.13f, 0f), new(0f, 0.11f, 0f));
        }

        if (quarter == 1)
        {
            m.Paint(Palette.Mustard).Block(new(0.02f, 0.025f, 0.07f), new(0.075f, 0.08f, 0.1f), 0.008f);
        }
    }

    private static void DrawHip(Model m, float side)
    {
        Half(m, Patch, side, [new(0.114f, -0.095f), new(0.108f, 0.045f)]);
        Half(m, Palette.WoodDark, side, [new(0.112f, 0.045f), new(0.112f, 0.072f)]);
        // Each hip carries its half of the buckle. Min and Max keep the smaller X first: -0.02 to
        // 0 on the left, 0 to 0.02 on the right.
        m.Paint(Palette.Mustard).Block(new(MathF.Min(0f, side * 0.02f), 0.042f, 0.09f), new(MathF.Max(0f, side * 0.02f), 0.075f, 0.106f), 0.004f);
        Stubble(m, new(side * 0.05f, 0.07f, 0f), Vector3.UnitY, 8);
        Stubble(m, new(0f, -0.01f, 0f), new(-side, 0f, 0f), 9);
    }

    /// <summary>The right or left half of a barrel, whose profile lists radius and height.</summary>
    private static void Half(Model m, Color cloth, float side, ReadOnlySpan<Vector2> profile)
    {
        // Steps over half a circle, 18 degrees each, which gives 11 corners in a row.
        const int Sides = 10;
        const float DepthPerWidth = 0.9f;
        var rows = new int[profile.Length];
        var skin = m.Paint(cloth);
        for (int row = 0; row < profile.Length; row++)
        {
            // The slope between the neighbouring rows, or at an end between that row and its one
            // neighbour. Turned by a right angle it gives the normal, which points outwards only
            // if the profile runs from bottom to top; with fewer than two rows there is no slope.
            var way = profile[Math.Min(row + 1, profile.Length - 1)] - profile[Math.Max(row - 1, 0)];
            // Remembers where the row begins, so that the next one can join its quads to it.
            rows[row] = skin.CornerCount;
            for (int i = 0; i <= Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / Sides);
                skin.Corner(new(side * sin * profile[row].X, profile[row].Y, cos * profile[row].X * DepthPerWidth), Vector3.Normalize(new(side * sin * way.Y, -way.X, cos * way.Y)));
                if (row > 0 && i > 0)
                {
                    skin.Quad(rows[row - 1] + i - 1, rows[row - 1] + i, rows[row] + i, rows[row] + i - 1);
                }
            }
        }

        // The flat side at X = 0, seen once the other half is off. It has corners of its own,
        // since its normals point across the cut and not outwards like those of the cloth.
        var cut = m.Paint(Straw.Shade(0.93f));
        for (int row = 0; row + 1 < profile.Length; row++)
        {
            var (low, high) = (profile[row], profile[row + 1]);
            var to = new Vector3(-side, 0f, 0f);
            cut.Quad(
                cut.Corner(new(0f, low.Y, -low.X * DepthPerWidth), to), cut.Corner(new(0f, low.Y, low.X * DepthPerWidth), to),
                cut.Corner(new(0f, high.Y, high.X * DepthPerWidth), to), cut.Corner(new(0f, high.Y, -high.X * DepthPerWidth), to));
        }

        // Closes bottom and top with a fan of triangles around a middle corner.
        foreach (var (end, to) in ((Vector2, Vector3)[])[(profile[0], -Vector3.UnitY), (profile[^1], Vector3.UnitY)])
        {
            int middle = cut.Corner(new(0f, end.Y, 0f), to);
            for (int i = 0; i <= Sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.PI / Sides);
                int rim = cut.Corner(new(side * sin * end.X, end.Y, cos * end.X * DepthPerWidth), to);
                if (i > 0)
                {
                    // Needs the rim corners to be added one straight after another, as rim - 1
                    // stands for the previous one.
                    cut.Triangle(middle, rim - 1, rim);
                }
            }
        }
    }

    /// <summary>
    /// Seven short straws sticking out of a cut. The callers pass the numbers 0 to 9, a different
    /// one for each cut, so that the cuts don't look alike.
    /// </summary>
    private static void Stubble(Model m, Vector3 middle, Vector3 way, int number)
    {
        for (int i = 0; i < 7; i++)
        {
            // The salts 1 to 4 fit into the step of 7, so no two draws within a cut share an
            // argument.
            float Any(int salt) => Palette.Chance((number * 31) + (i * 7) + salt) - 0.5f;
            // Spreads the straws only within the cut: the axis along which they point stays 0. The
            // exact comparison works because way is a unit vector along X or Y.
            var aside = new Vector3(way.X == 0f ? Any(1) * 0.07f : 0f, way.Y == 0f ? Any(2) * 0.09f : 0f, Any(3) * 0.12f);
            // The outer end lies a quarter further from the middle, so the straws fan out.
            m.Paint(Straw.Vary(i, 0.08f)).Rod(middle + aside, middle + (aside * 1.25f) + (way * (0.03f + (Any(4) * 0.02f))), 0.006f, 5, 0.003f);
        }
    }

    /// <summary>
    /// A ball of cloth rounds the joint at the bone. At the far end the straw ball is wider than
    /// the tapered rod, 0.95 against 0.9 of the radius, and so shows as a stump when the next piece
    /// is gone.
    /// </summary>
    private static void Limb(Model m, Color cloth, Vector3 end, float radius)
    {
        m.Paint(cloth).Ball(Vector3.Zero, radius, 2);
        m.Paint(cloth).Rod(Vector3.Zero, end, radius, 14, radius * 0.9f);
        m.Paint(Straw).Ball(end, radius * 0.95f, 2);
    }

    /// <summary>
    /// Six straws, 60 degrees apart, that start at one point and spread towards their tips. The
    /// circle lies across the way: in Y and Z for the hands, which point along X, otherwise in X
    /// and Z, as for neck and feet.
    /// </summary>
    private static void Tuft(Model m, Vector3 from, Vector3 way)
    {
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            var aside = MathF.Abs(way.X) > 0.01f ? new Vector3(0f, sin, cos) : new Vector3(sin, 0f, cos);
            m.Paint(Straw.Vary(i, 0.08f)).Rod(from, from + way + (aside * 0.035f), 0.014f, 6, 0.006f);
        }
    }
}
