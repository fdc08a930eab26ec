/*
 * Furnishes four club rooms as static props, each built by a delegate that fills the model it is
 * given. Positions are room coordinates in metres, with X growing away from the west wall and Y up
 * from the floor. Shared furniture is placed with Put, while pieces that belong to one room are
 * drawn on the spot from posts, rods and sheets. A yaw of 90 turns a thing's front towards +X, so
 * things on the west wall use 90 and those on the east wall -90. The props do not depend on each
 * other.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Story;

/// <summary>The origin is the south-west corner of the room.</summary>
internal static class ClubRooms
{
    private const float Width = SchoolPlan.RoomWidth;

    public static readonly Prop Computers = new(static m =>
    {
        for (int i = 0; i < 6; i++)
        {
            // Three desks to a row and two rows: i = 4 gives column 1 and row 1, so x = 4.7 and z
            // = 3.4.
            var at = new Vector3(2.6f + (i % 3 * 2.1f), 0f, 1.5f + (i / 3 * 1.9f));
            // Post takes the middle of the foot, so the top starts at 0.57, where the back panel
            // ends, and reaches 0.62. Screen foot, keyboard and solid use that same 0.62 and must
            // change with it.
            m.Post(Palette.White, at.X, 0.57f, at.Z, 1.5f, 0.05f, 0.7f, 0.015f).Post(Palette.RoofBlue, at.X, 0f, at.Z, 1.3f, 0.57f, 0.08f, 0.01f);
            m.Post(Palette.Navy, at.X, 0.68f, at.Z, 0.62f, 0.4f, 0.04f, 0.015f).Post(Palette.Metal, at.X, 0.62f, at.Z, 0.22f, 0.07f, 0.14f, 0.01f)
                .Post(Palette.Cream, at.X, 0.62f, at.Z - 0.24f, 0.42f, 0.02f, 0.14f, 0.005f);
            // The first edge runs towards -X, which turns the sheet's face to -Z, where the chair
            // stands. It lies 2 mm before the 4 cm thick screen, as faces in one plane would
            // flicker.
            m.Paint(i % 4 == 1 ? Palette.LeafLight : Palette.Sky, Finish.Glow)
                .Sheet(new Vector3(at.X + 0.28f, 0.72f, at.Z - 0.022f), Vector3.UnitX * -0.56f, Vector3.UnitY * 0.32f);
            m.SolidPost(at, 1.5f, 0.62f, 0.7f);
            m.Put(Chair.Prop, at - new Vector3(0f, 0f, 0.75f));
        }

        for (int i = 0; i < 2; i++)
        {
            var at = new Vector3(0.45f, 0f, 1f + (i * 0.95f));
            m.Post(Palette.Navy, at.X, 0f, at.Z, 0.7f, 1.8f, 0.8f, 0.03f).SolidPost(at, 0.7f, 1.8f, 0.8f);
            for (int k = 0; k < 8; k++)
            {
                // The test k % 3 == i shifts the pattern between the racks: the first has mustard
                // lights at k = 0, 3 and 6, the second at 1, 4 and 7. The offset 0.355 puts them
                // on the +X face, half of the 0.7 width away.
                m.Paint(k % 3 == i ? Palette.Mustard : Palette.LeafLight, Finish.Glow)
                    .Post(new Vector3(at.X + 0.355f, 0.25f + (k * 0.19f), at.Z - 0.2f + (k % 2 * 0.15f)), 0.012f, 0.03f, 0.06f);
                m.Post(Palette.MetalDark, at.X + 0.352f, 0.32f + (k * 0.19f), at.Z, 0.01f, 0.02f, 0.66f);
            }
        }

        m.Put(Blackboard.Prop, new Vector3(0.09f, 0f, 5f), 90f, 0.8f).Put(Furniture.BookTable, new Vector3(6.9f, 0f, 6.9f), 180f, 0.6f);
        m.Put(FlowerPot.SwordPlant, new Vector3(Width - 0.5f, 0f, 0.5f), 0f, 1.4f);
        Furnishings.WallClock(m, new Vector3(Width - 0.09f, 2.3f, 3f), -90f);
        Furnishings.CeilingLamps(m, Width, 2);
    });

    public static readonly Prop Photography = new(static m =>
    {
        const float Wide = SchoolPlan.MiddleRoomHalfWidth * 2f;
        m.Put(Centrepieces.GreatCamera, new Vector3(5.6f, 0f, 4.1f), 225f);
        m.Put(Sofa.Prop, new Vector3(8f, 0f, 5.7f), 180f).Put(Furniture.LowTable, new Vector3(8f, 0f, 4.4f), 0f, 0.8f)
            .Put(TraceThings.Snack, new Vector3(8f, 0.28f, 4.4f), 20f).Put(TraceThings.Papers, new Vector3(9.6f, 0f, 4.4f), 60f);

        foreach (float x in (ReadOnlySpan<float>)[0.5f, 3.3f])
        {
            m.Rod(Palette.MetalDark, new Vector3(x, 0f, 0.6f), new Vector3(x, 2.5f, 0.6f), 0.03f);
        }

        // The roll, the hanging sheet and the floor sheet make one backdrop. Sheet and floor both
        // span x from 0.6 to 3.2 and meet at z = 0.62, so they must be moved together.
        m.Rod(Palette.Sky, new Vector3(0.4f, 2.45f, 0.6f), new Vector3(3.4f, 2.45f, 0.6f), 0.07f, 10);
        m.Paint(Palette.Sky).Sheet(new Vector3(0.6f, 0.04f, 0.62f), Vector3.UnitX * 2.6f, Vector3.UnitY * 2.4f);
        m.Paint(Palette.Sky, Finish.Airy).Floor(0.6f, 0.62f, 3.2f, 2.7f, 0.02f);
        // Only the upright part is solid. The paper on the floor stays free to walk on, and the
        // stool stands on it at 0.02.
        m.Solid(new Vector3(0.4f, 0f, 0.5f), new Vector3(3.4f, 2.4f, 0.66f));
        Furnishings.Stool(m, new Vector3(1.9f, 0.02f, 1.5f), 0f);
        foreach (var (x, yaw) in (ReadOnlySpan<(float, float)>)[(0.7f, 160f), (3.5f, 200f)])
        {
            // Each lamp is modelled around its own foot with its front towards +Z, so that Put can
            // turn it as a whole. Yaws of 160 and 200 point both back at the backdrop, each 20
            // degrees inwards.
            var lamp = new Model();
            lamp.Rod(Palette.MetalDark, Vector3.Zero, new Vector3(0f, 1.9f, 0f), 0.025f).Post(Palette.Navy, 0f, 1.75f, 0.1f, 0.62f, 0.62f, 0.2f, 0.03f);
            lamp.Paint(Palette.Lamp, Finish.Glow).Sheet(new Vector3(-0.27f, 1.79f, 0.205f), Vector3.UnitX * 0.54f, Vector3.UnitY * 0.54f);
            m.Put(lamp, new Vector3(x, 0f, 3.4f), yaw);
        }

        for (int i = 0; i < 3; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(Wide - 0.09f, 0f, 1.4f + (i * 1.7f)), -90f);
        }

        m.Rod(Palette.Cream, new Vector3(9f, 2.2f, 7.2f), new Vector3(13.6f, 2.2f, 7.2f), 0.006f, 3);
        Span<Color> prints = [Palette.Rose, Palette.Sky, Palette.Mustard, Palette.LeafLight, Palette.Coral];
        for (int i = 0; i < 9; i++)
        {
            // Since 3 and 5 share no factor, i * 3 % 5 runs through 0, 3, 1, 4, 2 and uses all
            // five colours before one returns. The picture sits 4 mm nearer to -Z than its paper,
            // so it shows on the side of the room and not from behind.
            m.Post(Palette.White, 9.4f + (i * 0.48f), 1.82f, 7.2f, 0.34f, 0.36f, 0.006f).Post(prints[i * 3 % 5], 9.4f + (i * 0.48f), 1.9f, 7.196f, 0.28f, 0.25f, 0.006f);
        }

        m.Put(TeacherDesk.Prop, new Vector3(10.6f, 0f, 2.2f), 90f).Put(TraceThings.JacketChair(Palette.Teal), new Vector3(9.8f, 0f, 2.3f), 70f);
        Furnishings.Pictures(m, new Vector3(0.09f, 1.2f, 5f), 90f, 4);
        m.Put(FlowerPot.Fern, new Vector3(12.8f, 0f, 0.5f), 0f, 1.5f);
        Furnishings.CeilingLamps(m, Wide, 4);
    });

    public static readonly Prop FirstAid = new(static m =>
    {
        for (int i = 0; i < 3; i++)
        {
            // The mats lie 2.1 apart and are 0.95 wide, which leaves 1.15 to walk between them.
            // The doll's parts are all offsets from this point, with the head towards +Z.
            var at = new Vector3(2f + (i * 2.1f), 0f, 2f);
            m.Post(i % 2 == 0 ? Palette.Teal : Palette.Sky, at.X, 0f, at.Z, 0.95f, 0.07f, 2f, 0.03f);

            m.Paint(Palette.Mustard).Ball(at + new Vector3(0f, 0.2f, 0.75f), 0.15f, 2);
            var doll = m.Paint(Palette.RoofBlue);
            doll.Ball(at + new Vector3(0f, 0.19f, 0.28f), new Vector3(0.2f, 0.12f, 0.32f), 2);
            // Arms and legs are drawn once and mirrored by the sign of side, so an offset in x has
            // to be multiplied by it.
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
            {
                doll.Rod(at + new Vector3(side * 0.2f, 0.15f, 0.45f), at + new Vector3(side * 0.33f, 0.13f, -0.05f), 0.055f, 8);
                doll.Rod(at + new Vector3(side * 0.09f, 0.15f, 0f), at + new Vector3(side * 0.12f, 0.13f, -0.75f), 0.07f, 8);
            }

            m.Rod(Palette.Red, at + new Vector3(-0.11f, 0.25f, 0.86f), at + new Vector3(-0.03f, 0.28f, 0.84f), 0.012f, 4)
                .Post(Palette.Rose, at.X, 0.26f, at.Z + 0.3f, 0.24f, 0.06f, 0.12f, 0.02f);
        }

        m.Put(Furniture.BookTable, new Vector3(6.6f, 0f, 5.6f), 90f, 0.8f).Put(Bookshelf.Prop, new Vector3(Width - 0.09f, 0f, 3f), -90f);
        m.Put(ClassThings.Box, new Vector3(0.5f, 0f, 5.8f), 10f).Put(ClassThings.Box, new Vector3(0.5f, 0f, 6.6f), -6f);
        // The cabinet's front is at x = 0.14 + 0.06 = 0.2, and the bars of the cross start just
        // there. Both bars are centred on y = 1.6, the middle of the cabinet, so a new height must
        // move all three posts.
        m.Post(Palette.White, 0.14f, 1.25f, 3.4f, 0.12f, 0.7f, 0.9f, 0.02f)
            .Post(Palette.Red, 0.21f, 1.45f, 3.4f, 0.02f, 0.3f, 0.1f).Post(Palette.Red, 0.21f, 1.55f, 3.4f, 0.02f, 0.1f, 0.3f);
        Poster.Draw(m, new Vector3(0.09f, 1.2f, 1.6f), 90f, 5, 1.2f);
        m.Put(Sofa.Prop, new Vector3(3f, 0f, 6.4f), 180f);
        Furnishings.CeilingLamps(m, Width, 2);
    });

    public static readonly Prop ReadingCorner = new(static m =>
    {
        m.Put(Centrepieces.ReadingBoat, new Vector3(4.3f, 0f, 3.5f), 115f);
        // The sofas look towards -Z and -X, and so both face the boat from two sides.
        m.Put(Sofa.Prop, new Vector3(4.1f, 0f, 6.2f), 180f).Put(Sofa.Prop, new Vector3(7.4f, 0f, 3.2f), -90f)
            .Put(TraceThings.Slippers(Palette.Coral), new Vector3(5.3f, 0f, 4.9f), 200f).Put(TraceThings.Snack, new Vector3(2.9f, 0f, 5.3f), 40f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Bookshelf.Prop, new Vector3(0.09f, 0f, 1.4f + (i * 1.65f)), 90f);
        }

        m.Put(TraceThings.BookTowers(3), new Vector3(6.4f, 0f, 5f), 20f);
        m.Put(SleepingCat.OnGround, new Vector3(2.6f, 0.02f, 2f), 200f).Put(FlowerPot.Fern, new Vector3(7.6f, 0f, 0.6f), 0f, 1.7f)
            .Put(FlowerPot.Orange, new Vector3(0.7f, 0f, 0.6f), 0f, 1.5f);
        Furnishings.CeilingLamps(m, Width, 2);
    });
}
