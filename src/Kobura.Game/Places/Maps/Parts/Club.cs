using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// Builds a music club: a hall with a stage, a tiled dance floor and a bar, and glowing notes on
/// its front. Part configures a Hall with Inside and Outside as callbacks and uses the Areas it
/// gives. Lights is the shared colour list for floor tiles, stools and notes, so its length matters
/// to the loops that index it.
/// </summary>
internal static class Club
{
    /// <summary>
    /// Static fields are set in the order they are written, and the initializer of Part reads this
    /// one, so it has to stay above Part.
    /// </summary>
    private static readonly Color Plum = Color.FromHex("#5B4A86");
    private static readonly Color[] Lights = [Palette.Rose, Palette.Sky, Palette.Mustard, Palette.Teal, Color.FromHex("#B79AE0")];

    [Listed(Order = 4)]
    public static readonly MapPart Part = new(
        "Club",
        11f,
        [
            .. new Hall("Club", 13f, 11f)
            {
                Height = 4.2f, Wall = Plum, Inner = Color.FromHex("#7A68A8"), Accent = Palette.Rose, Roof = Palette.Navy, Floor = Color.FromHex("#8A78B4"),
                Board = "MUSIC CLUB", HasFlatRoof = true, Front = [Opening.Double(6.5f)], Side = [],
                Inside = Inside,
                Outside = Outside,
            }.Areas,
        ],
        new Vector3(5.4f, 2f, 4.8f),
        new Vector3(-1f, 1.1f, -2.6f))
    {
        TemplateName = "MAP_PART_4_CLUB",
        Kind = "BORED",
        MeetingPoint = new(0f, 0f, 1.4f),
    };

    private static void Inside(Model m)
    {
        m.Post(Palette.WoodDark, 0f, 0f, -3.9f, 8f, 0.6f, 3f, 0.03f);
        m.Post(Palette.WoodLight, 0f, 0.6f, -3.9f, 8.1f, 0.05f, 3.1f, 0.02f);
        // This box repeats the two posts above: 8 wide, z from -5.4 to -2.4, and 0.6 plus the 0.05
        // board gives the top at 0.65. The instruments and the microphone stand use that 0.65 too.
        m.Solid(new Vector3(-4f, 0f, -5.4f), new Vector3(4f, 0.65f, -2.4f));
        m.Post(Palette.WoodLight, 3.2f, 0f, -2.1f, 1.4f, 0.32f, 0.6f, 0.02f);
        // The step ends at z = -2.4, where the stage begins, and its 0.32 is about half the stage
        // height, which splits the climb in two.
        m.Solid(new Vector3(2.5f, 0f, -2.4f), new Vector3(3.9f, 0.32f, -1.8f));
        m.Put(Furniture.DrumKit, new Vector3(0f, 0.65f, -4.3f)).Put(Piano.Prop, new Vector3(-2.7f, 0.65f, -4.2f), 30f);
        m.Put(Furniture.Speaker, new Vector3(-4.7f, 0f, -3.4f), 20f).Put(Furniture.Speaker, new Vector3(4.7f, 0f, -3.4f), -20f);
        m.Rod(Palette.Metal, new Vector3(1.6f, 0.65f, -3f), new Vector3(1.6f, 1.75f, -3f), 0.02f, 5);
        m.Paint(Palette.Navy).Ball(new Vector3(1.6f, 1.8f, -2.96f), 0.06f);
        for (int i = 0; i < 9; i++)
        {
            // Rods of radius 0.5 at a spacing of 1 just touch, so together they read as the folds
            // of a curtain, in two alternating reds.
            m.Rod(i % 2 == 0 ? Palette.Red : Palette.Red.Shade(0.86f), new Vector3(-4f + i, 0.6f, -5.3f), new Vector3(-4f + i, 4.1f, -5.3f), 0.5f, 8);
        }

        for (int i = 0; i < 30; i++)
        {
            var (column, row) = (i % 6, i / 6);
            // A step sideways moves the colour by 2 and a step back by 3, so with five colours
            // direct neighbours differ. For i = 8, column 2 and row 1 give 7 % 5 = 2, Mustard.
            var color = Lights[((column * 2) + (row * 3)) % Lights.Length];
            // Tiles of 1.04 at a spacing of 1.1 leave a joint of 0.06.
            m.Paint(color, Finish.Airy).Sheet(new Vector3(-3.3f + (column * 1.1f), 0.05f, -1.4f + (row * 1.1f)), Vector3.UnitZ * 1.04f, Vector3.UnitX * 1.04f);
        }

        m.Paint(Palette.White, Finish.Glow).Ball(new Vector3(0f, 3.3f, 1.2f), 0.42f, 2);
        m.Rod(Palette.Metal, new Vector3(0f, 3.6f, 1.2f), new Vector3(0f, 4.2f, 1.2f), 0.02f, 4);
        m.Put(Furniture.Counter(Palette.Teal, 3.6f), new Vector3(-5.2f, 0f, 2.4f), 90f).Put(WallShelf.Prop, new Vector3(-6.38f, 0f, 2.4f), 90f);
        for (int i = 0; i < 4; i++)
        {
            m.Put(Furniture.Stool(Lights[i]), new Vector3(-4.3f, 0f, 1f + (i * 0.9f)), -90f);
        }

        m.Put(Sofa.Prop, new Vector3(5.9f, 0f, 0.2f), -90f).Put(Sofa.Prop, new Vector3(5.9f, 0f, 2.2f), -90f);
    }

    private static void Outside(Model m)
    {
        for (int i = 0; i < 5; i++)
        {
            // The notes sit 2.7 apart, at x = -5.4, -2.7, 2.7 and 5.4, with the inner pair 0.5
            // higher. The one at x = 0 is skipped, above the double door.
            var at = new Vector3((i - 2) * 2.5f + ((i - 2) * 0.2f), 2.2f + (0.5f * (i % 2)), 5.75f);
            if (i == 2)
            {
                continue;
            }

            var draft = m.Paint(Lights[i], Finish.Glow);
            draft.Ball(at, new Vector3(0.24f, 0.18f, 0.08f), 2);
            // The stem rises from the left edge of the head, and the flag ends at 0.88, just under
            // the stem's top at 0.95.
            draft.Post(at + new Vector3(-0.2f, 0f, 0f), 0.07f, 0.95f, 0.07f);
            draft.Post(at + new Vector3(-0.38f, 0.72f, 0f), 0.4f, 0.16f, 0.07f);
        }

        m.Put(FlowerPot.Prop, new Vector3(-2f, 0f, 6.3f), 0f, 1.6f).Put(FlowerPot.Prop, new Vector3(2f, 0f, 6.3f), 0f, 1.6f);
    }
}
