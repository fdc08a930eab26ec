/*
 * Furnishes a classroom with props and decorations that callers add to their own model. Things for
 * a wall are drawn upright in a model of their own, facing +Z with the back near z = 0, and then
 * put in place with a turn of -90 degrees, which makes them face -X. Others, such as the globe and
 * the garland, add their shapes to the caller's model right at the given place. Numbers passed in
 * choose colors and poses, so that neighbours can look different.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class ClassThings
{
    public static readonly Prop Box = new(static m =>
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 0.5f, 0.4f, 0.4f, 0.01f);
        m.Post(Palette.Sand, 0f, 0.4f, 0f, 0.08f, 0.006f, 0.4f);
        m.SolidPost(Vector3.Zero, 0.5f, 0.4f, 0.4f);
    });

    /// <summary>
    /// Shared by most of the things here, which pick from it with a remainder of 5. That number
    /// must follow if the count of colors changes.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Rose];

    private static readonly Prop BagShelf = new(static m =>
    {
        const int Boxes = 6;
        const float Wide = 2.6f;
        m.Post(Palette.WoodDark, 0f, 0f, 0.02f, Wide, 0.74f, 0.02f);
        foreach (float y in (ReadOnlySpan<float>)[0f, 0.36f, 0.72f])
        {
            m.Post(Palette.WoodLight, 0f, y, 0.2f, Wide, 0.04f, 0.4f);
        }

        // Six compartments need seven uprights, so the last pass adds an upright but no bags.
        for (int i = 0; i <= Boxes; i++)
        {
            // Spreads the uprights evenly from -1.28 to 1.28, which keeps the outer ones within
            // the shelf's width of 2.6.
            float x = ((i / (float)Boxes) - 0.5f) * (Wide - 0.04f);
            m.Post(Palette.WoodLight, x, 0f, 0.2f, 0.035f, 0.74f, 0.39f);
            for (int row = 0; i < Boxes && row < 2; row++)
            {
                // Compartments with a chance of 0.3 or less stay empty.
                if (Palette.Chance((i * 2) + row) > 0.3f)
                {
                    // Half a compartment is about 0.21 wide, which centers the bag. For i = 3 in
                    // row 1 the color is 7 % 5 = 2, mustard. The bag stands on the board, which is
                    // 0.04 thick.
                    m.Post(Colors[((i * 2) + row) % 5].Vary(i), x + 0.21f, 0.04f + (row * 0.36f), 0.22f, 0.3f, 0.24f, 0.2f, 0.05f);
                }
            }
        }

        m.SolidPost(new Vector3(0f, 0f, 0.2f), Wide, 0.76f, 0.42f);
    });

    /// <param name="width">Width of the room in metres.</param>
    public static void BagShelves(Model m, float width)
    {
        // Turned by -90 degrees, the shelf has its back to the wall at x = width and reaches into
        // the room.
        m.Put(BagShelf, new Vector3(width - 0.08f, 0f, 2.35f), -90f);
        m.Put(BagShelf, new Vector3(width - 0.08f, 0f, 5f), -90f);
    }

    public static void BroomCupboard(Model m, Vector3 foot)
    {
        var cupboard = new Model();
        cupboard.Post(Palette.Metal, 0f, 0f, 0.2f, 0.62f, 1.75f, 0.4f, 0.015f);
        cupboard.Post(Palette.Metal.Shade(1.1f), 0f, 0.06f, 0.4f, 0.56f, 1.63f, 0.02f);
        cupboard.Post(Palette.MetalDark, 0.2f, 0.85f, 0.42f, 0.03f, 0.14f, 0.03f);
        cupboard.Rod(Palette.WoodLight, new Vector3(0.44f, 0.12f, 0.2f), new Vector3(0.36f, 1.4f, 0.12f), 0.016f, 5);
        cupboard.Post(Palette.Mustard, 0.44f, 0f, 0.2f, 0.1f, 0.16f, 0.3f, 0.02f);
        // Only the cupboard is solid. The broom and bucket beside it, at x = 0.44, are outside the
        // box.
        cupboard.SolidPost(new Vector3(0f, 0f, 0.2f), 0.62f, 1.75f, 0.42f);
        m.Put(cupboard, foot, -90f);
    }

    /// <summary>
    /// Hangs flags on a sagging string of straight pieces, one for each flag. The ends mustn't be
    /// right above each other, as the cross product for the normals would then be zero and
    /// Normalize would yield NaN.
    /// </summary>
    public static void Garland(Model m, Vector3 from, Vector3 to, int flags)
    {
        var last = from;
        // Half the width of a flag, so a flag is 0.26 wide.
        var along = Vector3.Normalize(to - from) * 0.13f;
        for (int i = 1; i <= flags; i++)
        {
            float t = i / (float)flags;
            // The sag is zero at both ends and largest in the middle, where 1.1 * 0.5 * 0.5 lowers
            // the string by 0.275.
            var next = Vector3.Lerp(from, to, t) - new Vector3(0f, 1.1f * t * (1f - t), 0f);
            m.Paint(Palette.Cream, Finish.Airy).Rod(last, next, 0.006f, 3);
            var middle = (last + next) / 2f;
            var draft = m.Paint(Colors[i % 5], Finish.Airy);
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                var n = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitY)) * side;
                draft.Triangle(draft.Corner(middle - along, n), draft.Corner(middle + along, n), draft.Corner(middle - new Vector3(0f, 0.27f, 0f), n));
            }

            last = next;
        }
    }

    /// <summary>
    /// The number picks paper and hair in different steps: 1 gives sky paper with navy hair, 3
    /// gives teal paper with rose hair. Looks repeat after five, and the number mustn't be
    /// negative, since a negative remainder can't be an index.
    /// </summary>
    public static void Portrait(Model m, Vector3 foot, int number)
    {
        Span<Color> hair = [Palette.WoodDark, Palette.Mustard, Palette.Brick, Palette.Navy, Palette.Rose];
        var sheet = new Model();
        sheet.Post(Palette.White, 0f, 0f, 0.006f, 0.4f, 0.44f, 0.012f);
        // From here on, paper, hair, face and features lie 1 mm apart, so that the later ones
        // cover the earlier.
        sheet.Paint(Colors[number % 5], Finish.Airy).Sheet(new Vector3(-0.17f, 0.03f, 0.013f), Vector3.UnitX * 0.34f, Vector3.UnitY * 0.38f);
        sheet.Paint(hair[number * 3 % 5], Finish.Airy).Disc(new Vector3(0f, 0.25f, 0.014f), Vector3.UnitZ, 0.13f, 12);
        sheet.Paint(Palette.Peach, Finish.Airy).Disc(new Vector3(0f, 0.21f, 0.015f), Vector3.UnitZ, 0.1f, 12);
        foreach (float x in (ReadOnlySpan<float>)[-0.035f, 0.035f])
        {
            sheet.Paint(Palette.Navy, Finish.Airy).Disc(new Vector3(x, 0.21f, 0.016f), Vector3.UnitZ, 0.014f, 6);
        }

        sheet.Paint(Palette.Red, Finish.Airy).Sheet(new Vector3(-0.03f, 0.15f, 0.016f), Vector3.UnitX * 0.06f, Vector3.UnitY * 0.012f);
        m.Put(sheet, foot, -90f);
    }

    public static void FishTank(Model m, Vector3 at)
    {
        m.Post(Palette.MetalDark, at.X, at.Y, at.Z, 0.34f, 0.03f, 0.74f);
        m.Post(Palette.Sand, at.X, at.Y + 0.03f, at.Z, 0.3f, 0.05f, 0.7f);
        m.Paint(Palette.Sky, Finish.Glass).Post(at + new Vector3(0f, 0.03f, 0f), 0.32f, 0.36f, 0.72f);
        for (int i = 0; i < 4; i++)
        {
            // Fish alternate between two lanes and rise by 5 cm each. The highest is at 0.15 +
            // 0.15 = 0.3, below the upper edge of the glass at 0.39.
            var fish = at + new Vector3((i % 2 * 0.1f) - 0.05f, 0.15f + (0.05f * i), -0.25f + (i * 0.16f));
            m.Paint(i == 2 ? Palette.White : Palette.Coral).Ball(fish, new Vector3(0.02f, 0.03f, 0.05f), 1);
            m.Rod(Palette.Leaf, at + new Vector3(0.08f, 0.07f, -0.3f + (i * 0.19f)), at + new Vector3(0.06f, 0.2f + (0.04f * i), -0.28f + (i * 0.19f)), 0.01f, 4);
        }
    }

    public static void UnfinishedSign(Model m, Vector3 at)
    {
        for (int i = 0; i < 6; i++)
        {
            var paper = new Model();
            // The edges are given as Z and then X to make the sheet face up, just as X and then Y
            // make the wall sheets face +Z.
            paper.Paint(Palette.Stone.Vary(i), Finish.Airy).Sheet(new Vector3(-0.4f, 0f, -0.3f), Vector3.UnitZ * 0.6f, Vector3.UnitX * 0.8f);
            // Lays the papers in two rows of three. Each is 1 mm higher than the one before, so
            // overlapping sheets don't share a plane. Paper 4 is in the middle of the second row,
            // turned by 52 degrees.
            m.Put(paper, at + new Vector3((i % 3 - 1) * 0.75f, 0.02f + (i * 0.001f), (i / 3 * 0.55f) - 0.25f), i * 13f);
        }

        m.Post(Palette.White, at.X, 0.03f, at.Z, 2f, 0.025f, 0.62f);
        var letters = new Model();
        Lettering.Write(letters, "CAKE", Vector3.Zero, 0.3f, Palette.Coral);
        // Lays the upright text on its back, facing up, turns it around and only then moves it.
        // The order matters: a rotation after the move would swing the text around the model's
        // origin.
        var flat = Matrix4x4.CreateRotationX(-MathF.PI / 2f) * Matrix4x4.CreateRotationY(MathF.PI) * Matrix4x4.CreateTranslation(at + new Vector3(-0.42f, 0.058f, 0f));
        // Relies on Lettering having written with the airy finish, as the draft is looked up by
        // it.
        m.Paint(Palette.Coral, Finish.Airy).Add(letters.DraftOf(Finish.Airy)!, flat);
        for (int i = 0; i < 3; i++)
        {
            var pot = at + new Vector3(0.5f + (i * 0.24f), 0f, 0.55f);
            m.Rod(Palette.Metal, pot, pot + new Vector3(0f, 0.13f, 0f), 0.08f, 9);
            // The paint lies 2 mm above the top of the can and is 1 cm smaller in radius, which
            // leaves a rim.
            m.Paint(Colors[i]).Disc(pot + new Vector3(0f, 0.132f, 0f), Vector3.UnitY, 0.07f, 9);
        }

        m.Rod(Palette.Wood, at + new Vector3(0.3f, 0.07f, 0.1f), at + new Vector3(0.55f, 0.07f, 0.2f), 0.012f, 5);
    }

    public static void WorldMap(Model m, Vector3 foot)
    {
        var map = new Model();
        map.Post(Palette.Wood, 0f, 0f, 0.012f, 3.3f, 1.5f, 0.024f, 0.008f);
        map.Paint(Palette.Sky, Finish.Airy).Sheet(new Vector3(-1.6f, 0.05f, 0.026f), Vector3.UnitX * 3.2f, Vector3.UnitY * 1.4f);
        // Middle of each land, its rough reach to the side and up from there, and the index of its
        // color below.
        ReadOnlySpan<(float X, float Y, float Wide, float High, int Kind)> lands =
        [
            (1.05f, 1.05f, 0.36f, 0.22f, 0), (0.85f, 0.85f, 0.16f, 0.16f, 0), (0.72f, 0.5f, 0.2f, 0.34f, 1), (-0.05f, 1.1f, 0.2f, 0.14f, 0), (-0.02f, 0.65f, 0.24f, 0.32f, 2),
            (-0.65f, 1.05f, 0.55f, 0.26f, 1), (-0.6f, 0.78f, 0.18f, 0.2f, 2), (-0.95f, 0.85f, 0.24f, 0.16f, 1), (-1.15f, 0.4f, 0.24f, 0.16f, 2), (0.4f, 1.28f, 0.14f, 0.08f, 3),
        ];
        Span<Color> colors = [Palette.LeafLight, Palette.Leaf, Palette.Mustard, Palette.White];
        foreach (var (x, y, wide, high, kind) in lands)
        {
            var draft = map.Paint(colors[kind], Finish.Airy);
            var middle = new Vector3(x, y, 0.028f);
            // The triangles below count on from this index, so nothing else may add corners to the
            // draft until the land is done.
            int first = draft.Corner(middle, Vector3.UnitZ);
            // Twelve corners for eleven sides: the remainder makes the last corner repeat the
            // first and closes the coast.
            for (int i = 0; i <= 11; i++)
            {
                var (sin, cos) = MathF.SinCos(i % 11 * MathF.Tau / 11f);
                // Varies the coast between 0.78 and 1.18 of the land's reach. The 100 keeps the
                // number positive for lands at negative X: -1.15 gives -57 + 100 = 43 for the
                // first corner.
                float far = 0.78f + (0.4f * Palette.Chance((int)(x * 50f) + (i % 11) + 100));
                draft.Corner(middle + new Vector3(cos * wide * far, sin * high * far, 0f), Vector3.UnitZ);
                if (i > 0)
                {
                    // Corner i is at first + i + 1, so this joins the middle with the previous
                    // corner and the newest one.
                    draft.Triangle(first, first + i, first + i + 1);
                }
            }
        }

        for (int i = 0; i < 6; i++)
        {
            map.Paint(Palette.Red).Ball(new Vector3(1f - (i * 0.38f), 0.95f - (0.2f * (i % 3)), 0.045f), 0.022f, 0);
        }

        m.Put(map, foot, -90f);
    }

    public static void Globe(Model m, Vector3 at)
    {
        m.Rod(Palette.WoodDark, at, at + new Vector3(0f, 0.05f, 0f), 0.11f, 10);
        var middle = at + new Vector3(0f, 0.22f, 0f);
        m.Paint(Palette.Sky).Ball(middle, 0.15f, 3);

        var land = m.Paint(Palette.Leaf);
        // Direction around the axis in radians, height from -1 to 1, and how far the ball's center
        // is from the globe's.
        foreach (var (turn, height, away) in (ReadOnlySpan<(float, float, float)>)
            [(0.2f, 0.75f, 0.04f), (0.75f, 0.5f, 0.06f), (0.5f, -0.1f, 0.06f), (0.65f, -0.5f, 0.08f), (1.9f, 0.6f, 0.05f), (2.4f, 0.1f, 0.05f),
                (3.1f, 0.7f, 0.035f), (3.7f, 0.45f, 0.05f), (4.3f, -0.45f, 0.07f), (5.2f, 0.55f, 0.07f), (0f, -1f, 0.06f)])
        {
            var (sin, cos) = MathF.SinCos(turn);
            // Makes the direction a unit vector: a height of 0.6 leaves 0.8 for the horizontal
            // part. Heights beyond 1 would yield NaN.
            float flat = MathF.Sqrt(1f - (height * height));
            // Distance and radius add up to 0.154, so any land stands out from the sea by at most
            // 4 mm. A larger distance makes a smaller patch.
            land.Ball(middle + (new Vector3(sin * flat, height, cos * flat) * away), 0.154f - away, 2);
        }
    }

    public static void PaperCranes(Model m, Vector3 top, int number)
    {
        m.Rod(Palette.Cream, top, top - new Vector3(0f, 1.05f, 0f), 0.004f, 3);
        for (int i = 0; i < 6; i++)
        {
            var draft = m.Paint(Colors[(number + i) % 5], Finish.Airy);
            // The last crane is 0.3 + 5 * 0.15 = 1.05 below the top, right at the end of the
            // thread.
            var at = top - new Vector3(0f, 0.3f + (i * 0.15f), 0f);
            var (sin, cos) = MathF.SinCos((number * 2f) + i);
            var (ahead, side) = (new Vector3(sin, 0f, cos) * 0.1f, new Vector3(cos, 0f, -sin) * 0.11f);
            foreach (float wing in (ReadOnlySpan<float>)[-1f, 1f])
            {
                foreach (float face in (ReadOnlySpan<float>)[-1f, 1f])
                {
                    int a = draft.Corner(at - (ahead * 0.5f), Vector3.UnitY), b = draft.Corner(at + (ahead * 0.5f), Vector3.UnitY);
                    // Each wing is made twice, once to be seen from above and once from below.
                    draft.TriangleSeenFrom(a, b, draft.Corner(at + (side * wing) + new Vector3(0f, 0.08f, 0f), Vector3.UnitY), Vector3.UnitY * face);
                }
            }

            m.Paint(Colors[(number + i) % 5], Finish.Airy).Rod(at, at + ahead + new Vector3(0f, 0.07f, 0f), 0.016f, 4, 0f);
        }
    }

    public static void Books(Model m, Vector3 at, int count)
    {
        for (int i = 0; i < count; i++)
        {
            // Books are 3 mm thinner than their spacing, so their covers don't touch. Steps of 3
            // through five colors keep neighbours in the stack different.
            m.Post(Colors[i * 3 % 5].Vary(i, 0.1f), at.X, at.Y + (i * 0.045f), at.Z + (0.02f * (i % 3)), 0.2f, 0.042f, 0.28f);
        }
    }

    public static void Motto(Model m, Vector3 middle, string text)
    {
        var sheet = new Model();
        // Measures the text first so that the board fits it, with a margin of 0.2 on each side.
        float wide = Lettering.Width(text, 0.2f) + 0.4f;
        sheet.Post(Palette.White, 0f, -0.22f, 0.01f, wide, 0.44f, 0.02f);
        sheet.Post(Palette.Red, 0f, -0.22f, 0.015f, wide, 0.025f, 0.02f);
        Lettering.Write(sheet, text, new Vector3(0f, 0f, 0.022f), 0.2f, Palette.Navy);
        m.Put(sheet, middle, -90f);
    }

    public static void Jersey(Model m, Vector3 foot, int number, Color color)
    {
        var shirt = new Model();
        shirt.Post(color, 0f, 0f, 0.02f, 0.42f, 0.62f, 0.04f, 0.01f);
        // Slightly thinner than the body, so that the overlapping fronts don't share a plane.
        shirt.Post(color, 0f, 0.4f, 0.02f, 0.7f, 0.2f, 0.035f, 0.01f);
        shirt.Post(Palette.White, 0f, 0.58f, 0.022f, 0.16f, 0.05f, 0.04f);
        Lettering.Write(shirt, number.ToString(System.Globalization.CultureInfo.InvariantCulture), new Vector3(0f, 0.28f, 0.042f), 0.22f, Palette.White);
        m.Put(shirt, foot, -90f);
    }

    public static void Photos(Model m, Vector3 foot)
    {
        // Each X is a photo, and together they form a heart. Rows need at least seven characters,
        // as the loop below reads that many.
        ReadOnlySpan<string> rows = [".XX.XX.", "XXXXXXX", "XXXXXXX", ".XXXXX.", "..XXX..", "...X..."];
        Span<Color> backs = [Palette.Sky, Palette.Blossom, Palette.LeafLight, Palette.Peach];
        var wall = new Model();
        for (int row = 0; row < rows.Length; row++)
        {
            for (int i = 0; i < 7; i++)
            {
                if (rows[row][i] == 'X')
                {
                    int number = (row * 7) + i;
                    // Columns count from the middle one, and the lowest row ends up at 1.35 - 5 *
                    // 0.27 = 0, the height of the foot.
                    var at = new Vector3((i - 3) * 0.33f, 1.35f - (row * 0.27f), 0f);
                    wall.Post(Palette.White, at.X, at.Y, 0.005f, 0.29f, 0.23f, 0.01f);
                    wall.Paint(backs[number % 4], Finish.Airy).Sheet(at + new Vector3(-0.12f, 0.05f, 0.011f), Vector3.UnitX * 0.24f, Vector3.UnitY * 0.155f);
                    wall.Paint(Palette.WoodDark, Finish.Airy).Disc(at + new Vector3(-0.04f, 0.11f, 0.012f), Vector3.UnitZ, 0.035f, 7);
                    wall.Paint(Palette.Brick, Finish.Airy).Disc(at + new Vector3(0.045f, 0.1f, 0.0125f), Vector3.UnitZ, 0.035f, 7);
                }
            }
        }

        m.Put(wall, foot, -90f);
    }

    public static void Guitar(Model m, Vector3 foot)
    {
        var (low, high, neck) = (foot + new Vector3(0f, 0.2f, 0f), foot + new Vector3(0.05f, 0.46f, -0.05f), foot + new Vector3(0.16f, 1.05f, -0.16f));
        // Thickness of the body. The rods along it are far wider than long, which makes them the
        // two round halves of the guitar.
        var back = new Vector3(-0.04f, 0f, 0.04f);
        m.Rod(Palette.Wood, low, low + back, 0.2f, 14);
        m.Rod(Palette.Wood, high, high + back, 0.15f, 14);
        m.Rod(Palette.WoodDark, high + back, neck, 0.025f, 6);
        // The factor of 1.05 lifts the hole about 3 mm off the body's front.
        m.Paint(Palette.WoodDark).Disc(low + (back * 1.05f) + new Vector3(0f, 0.12f, 0f), Vector3.Normalize(back), 0.06f, 10);
    }
}
