/*
 * Furnishes the class, art, science and music rooms. Each room is a Prop whose function draws into
 * a Model, partly by putting other props and partly from simple shapes. Pieces at x = 0.09 stand
 * against the west wall and have yaw 90, those at Width - 0.09 stand against the east wall and
 * have yaw -90, so both face into the room. Positions are plain numbers, so things that stand on
 * or under one another have to be moved together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Resources.Building;
using Kobura.Game.Resources.Props;

namespace Kobura.Game.Resources.School;

/// <summary>
/// What stands in the rooms of the school. A room's south-west corner is the origin; windows are at z = 0, the
/// corridor at <see cref="Depth"/>.
/// </summary>
internal static partial class Furnishings
{
    /// <summary>
    /// Belongings picks from these with % 5, so the number of colours and that divisor belong
    /// together.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.Sky, Palette.Mustard, Palette.Teal, Palette.Rose];

    public static readonly Prop ClassRoom = new(static m =>
    {
        // Pupils look west, so that daylight falls from the left onto what they write.
        m.Put(Blackboard.Prop, new Vector3(0.09f, 0f, 3.7f), 90f);
        m.Put(TeacherDesk.Prop, new Vector3(1.15f, 0f, 3.7f), 90f);
        for (int row = 0; row < 4; row++)
        {
            for (int column = 0; column < 4; column++)
            {
                // Rows go east, away from the blackboard, and columns go along z; the last desk
                // stands at (6.5, 0, 5.85).
                var at = new Vector3(2.75f + (row * 1.25f), 0f, 1.2f + (column * 1.55f));
                // Runs from 0 to 15, such as 9 for row 2, column 1, and decides how the chair
                // stands and what lies on the desk.
                int number = (row * 4) + column;
                m.Put(Desk.Prop, at, -90f);
                // Different keys, number and number + 30, keep how far a chair is pulled out apart
                // from how it is turned. A chance of 0.5 leaves it straight.
                m.Put(Chair.Prop, at + new Vector3(0.4f + (0.14f * Palette.Chance(number)), 0f, 0f), -90f + (16f * (Palette.Chance(number + 30) - 0.5f)));
                Belongings(m, at, number);
            }
        }

        m.Put(NoticeBoard.Prop, new Vector3(Width - 0.09f, 0f, 2.5f), -90f);
        Pictures(m, new Vector3(Width - 0.09f, 1.62f, 5f), -90f, 2);
        Chart(m, new Vector3(0.09f, 1.25f, 6.3f), 90f, 5, 3);

        // Shares z = 5 with the two pictures above, which hang from 1.62, so a higher shelf would
        // reach into them.
        m.Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 5f), -90f, 0.75f);
        m.Put(FlowerPot.Prop, new Vector3(0.4f, 0f, 0.45f));
        WallClock(m, new Vector3(0.09f, 2.4f, 3.7f), 90f);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop ArtRoom = new(static m =>
    {
        for (int i = 0; i < 5; i++)
        {
            // Five easels, 72 degrees apart, make a full circle of radius 2 around the pedestal.
            // The yaw that moves an easel also turns it, so each shows the same side to the
            // middle; the first is offset by about (1.18, 0, 1.62).
            float yaw = (i * 72f) + 36f;
            var offset = Vector3.Transform(new Vector3(0f, 0f, 2f), Angles.ToRotation(0f, yaw, 0f));
            m.Put(Easel.Prop, new Vector3(4.1f, 0f, 3.6f) + offset, yaw);
        }

        // Points are radius and height. The outline ends at radius 0 to close the top at 0.78, the
        // height at which the vase begins.
        m.Paint(Palette.White).Lathe(new Vector3(4.1f, 0f, 3.6f), [new(0.4f, 0f), new(0.34f, 0.1f), new(0.34f, 0.7f), new(0.42f, 0.78f), new(0f, 0.78f)], 14);
        m.Paint(Palette.Teal).Lathe(new Vector3(4.1f, 0.78f, 3.6f), [new(0.08f, 0f), new(0.16f, 0.15f), new(0.06f, 0.3f), new(0.09f, 0.36f)], 10);
        // The vase ends at 0.78 + 0.36 = 1.14, so the flowers start a little below its rim.
        Flowers.Scatter(m, new Vector3(4.1f, 1.08f, 3.6f), 0.1f, 0.1f, 7, 2);
        m.SolidPost(new Vector3(4.1f, 0f, 3.6f), 0.7f, 1f, 0.7f);
        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 2f), 90f);
        Pictures(m, new Vector3(0.09f, 1.1f, 4.6f), 90f, 3);
        Pictures(m, new Vector3(Width - 0.09f, 1.1f, 2.6f), -90f, 4);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop ScienceRoom = new(static m =>
    {
        m.Put(Blackboard.Prop, new Vector3(0.09f, 0f, 3.7f), 90f);
        Chart(m, new Vector3(0.09f, 1.2f, 6.6f), 90f, 9, 4);
        WallClock(m, new Vector3(0.09f, 2.4f, 3.7f), 90f);
        Pictures(m, new Vector3(Width - 0.09f, 1.25f, 6.2f), -90f, 2);
        Span<Color> liquids = [Palette.Rose, Palette.Sky, Palette.LeafLight, Palette.Mustard];
        for (int i = 0; i < 4; i++)
        {
            // Two by two tables: the remainder moves along x and the whole division along z, so i
            // = 3 stands at (6.1, 0, 5.2).
            var at = new Vector3(3.3f + (i % 2 * 2.8f), 0f, 2f + (i / 2 * 3.2f));
            m.Post(Palette.White, at.X, 0f, at.Z, 1f, 0.64f, 1.7f, 0.03f);
            // The top ends at 0.64 + 0.05 = 0.69, a height that the solid body and the glasses
            // repeat.
            m.Post(Palette.Navy, at.X, 0.64f, at.Z, 1.1f, 0.05f, 1.8f, 0.015f);
            m.SolidPost(at, 1.1f, 0.69f, 1.8f);
            for (int k = 0; k < 3; k++)
            {
                var glass = at + new Vector3((k - 1) * 0.16f, 0.69f, 0.3f - (k * 0.25f));
                // Each table starts one colour later: table 1 has sky, light leaf and mustard. The
                // liquid narrows to 0.03 at 0.14, just where the white neck goes on.
                m.Paint(liquids[(i + k) % 4]).Lathe(glass, [new(0.09f, 0f), new(0.03f, 0.14f)], 8);
                m.Paint(Palette.White).Lathe(glass, [new(0.03f, 0.14f), new(0.03f, 0.22f), new(0.045f, 0.23f)], 8);
            }

            // Takes only -1 and 1, west and east of the table; the yaw of -90 * side turns the
            // stools towards it.
            for (int side = -1; side <= 1; side += 2)
            {
                Stool(m, at + new Vector3(side * 0.85f, 0f, 0.4f), -90f * side);
                Stool(m, at + new Vector3(side * 0.85f, 0f, -0.4f), -90f * side);
            }
        }

        m.Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 2f), -90f);
        m.Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 4f), -90f);
        CeilingLamps(m, Width, 2);
    });

    public static readonly Prop MusicRoom = new(static m =>
    {
        m.Put(Piano.Prop, new Vector3(0.5f, 0f, 3.6f), 90f);
        for (int i = 0; i < 8; i++)
        {
            // Four seats per arc, at -0.75, -0.25, 0.25 and 0.75 radians around (1.6, 3.6). The
            // chair's 28.6 degrees are the same half radian, so each faces that centre; change
            // both together.
            var (sin, cos) = MathF.SinCos((i % 4 - 1.5f) * 0.5f);
            // Whole division puts seats 0 to 3 at 3.2 and seats 4 to 7 behind them at 4.5.
            float far = 3.2f + (i / 4 * 1.3f);
            var seat = new Vector3(1.6f + (cos * far), 0f, 3.6f + (sin * far));
            m.Put(Chair.Prop, seat, -90f - ((i % 4 - 1.5f) * 28.6f));

            // A stand with a sheet of music before each.
            var stand = seat - new Vector3(cos * 0.55f, 0f, sin * 0.55f);
            m.Rod(Palette.MetalDark, stand, stand + new Vector3(0f, 0.72f, 0f), 0.014f, 5);
            // Starts half its 0.34 width to one side, which centres it on the rod. Its directions
            // are those of the room and don't turn with the seat.
            m.Paint(Palette.White).Plate(stand + new Vector3(0.02f, 0.7f, -0.17f), Vector3.UnitZ * 0.34f, new Vector3(-0.07f, 0.24f, 0f), new Vector3(0.012f, 0f, 0f));
        }

        WallClock(m, new Vector3(0.09f, 2.3f, 3.6f), 90f);
        Pictures(m, new Vector3(0.09f, 1.2f, 1.5f), 90f, 2);
        Drum(m, new Vector3(1.2f, 0f, 1.1f), 0.34f, Palette.Red);
        Drum(m, new Vector3(2f, 0f, 0.8f), 0.22f, Palette.Mustard);
        Pictures(m, new Vector3(Width - 0.09f, 1.2f, 3.6f), -90f, 5);
        m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 6.2f), 90f);
        CeilingLamps(m, Width, 2);
    });

    /// <summary>What a pupil left on a desk and hung beside it.</summary>
    private static void Belongings(Model m, Vector3 desk, int number)
    {
        // Steps of 3 through five colours give 0, 3, 1, 4, 2, so bags on neighbouring numbers
        // differ.
        var color = Colors[number * 3 % 5];
        // Desks 1, 4, 7, 10 and 13 have no bag, and 2, 6, 10 and 14 below have no book, so only
        // desk 10 is bare.
        if (number % 3 != 1)
        {
            var bag = desk + new Vector3(0.02f, 0.2f, 0.37f);
            m.Paint(color).Block(bag - new Vector3(0.15f, 0f, 0.045f), bag + new Vector3(0.15f, 0.26f, 0.045f), 0.03f);
            m.Post(color.Shade(0.8f), bag.X, bag.Y + 0.26f, bag.Z, 0.03f, 0.12f, 0.02f);
        }

        if (number % 4 != 2)
        {
            m.Post(Palette.White, desk.X, 0.625f, desk.Z - 0.05f, 0.2f, 0.012f, 0.28f);
            // The cover lies on the pages: 0.625 + 0.012 = 0.637.
            m.Post(Colors[number % 5], desk.X - 0.005f, 0.637f, desk.Z - 0.05f, 0.21f, 0.008f, 0.29f);
            m.Post(Palette.Mustard, desk.X + 0.02f, 0.625f, desk.Z + 0.19f, 0.15f, 0.015f, 0.015f);
        }
    }

    private const float Width = SchoolPlan.RoomWidth;
    private const float Depth = SchoolPlan.RoomDepth - 0.3f;
}
