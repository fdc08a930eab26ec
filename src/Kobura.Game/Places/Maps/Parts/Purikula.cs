/*
 * Describes the photo booth map part: a hall with four booths, a counter with a long mirror-like
 * panel, and a big camera above the entrance. Part passes Inside and Outside to the hall, which
 * supplies the part's areas. Booth and the camera are built as models around their own origin and
 * then put into the hall's model, so their inner positions don't depend on where they stand.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Purikula
{
    /// <summary>
    /// Has to stay above Part: static fields are set in the order in which they are written, and
    /// Part's initializer reads this colour.
    /// </summary>
    private static readonly Color Lilac = Color.FromHex("#B79AE0");

    [Listed(Order = 9)]
    public static readonly MapPart Part = new(
        "Purikula",
        9f,
        [
            .. new Hall("Purikula", 11f, 8f)
            {
                Wall = Lilac, Inner = Palette.White, Accent = Palette.Rose, Roof = Palette.White, Floor = Palette.White, Board = "PHOTO FUN", HasFlatRoof = true,
                Inside = Inside,
                Outside = Outside,
            }.Areas,
        ],
        new Vector3(0.6f, 1.8f, 3.6f),
        new Vector3(-0.4f, 1.2f, -2.6f))
    {
        TemplateName = "MAP_PART_9_PURIKULA",
        Kind = "SOCIAL",
        MeetingPoint = new(0f, 0f, 1.6f),
    };

    private static void Inside(Model m)
    {
        Color[] colors = [Palette.Rose, Palette.Teal, Palette.Mustard, Lilac];
        for (int i = 0; i < 4; i++)
        {
            // The booths stand 2.65 apart and their roofs are 2.2 wide, so a gap of 0.45 stays
            // between them.
            m.Put(Booth(colors[i], i), new Vector3(-4f + (i * 2.65f), 0f, -2.6f));
        }

        for (int i = 0; i < 6; i++)
        {
            m.Paint(colors[i % 4], Finish.Airy).Disc(new Vector3(-4.2f + (i * 1.7f), 0.045f, 0.9f), Vector3.UnitY, 0.5f, 24);
        }

        m.Post(Palette.Rose, -5.38f, 0.9f, 1.6f, 0.06f, 1.4f, 3.2f, 0.02f);
        m.Paint(Palette.Sky, Finish.Glow).Sheet(new Vector3(-5.34f, 1f, 3.05f), Vector3.UnitY * 1.2f, Vector3.UnitZ * -2.9f);
        m.Put(Furniture.Counter(Palette.White, 3f), new Vector3(-5.1f, 0f, 1.6f), 90f);
        for (int i = 0; i < 3; i++)
        {
            m.Put(Furniture.Stool(colors[i]), new Vector3(-4.3f, 0f, 0.7f + (i * 0.9f)), -90f);
        }

        m.Put(Furniture.BookTable, new Vector3(0.4f, 0f, 2.6f)).Put(FlowerPot.Prop, new Vector3(-2.6f, 0f, 3.4f), 0f, 1.4f)
            .Put(FlowerPot.Prop, new Vector3(3.2f, 0f, 3.4f), 0f, 1.4f);
        m.Put(Sofa.Prop, new Vector3(4.9f, 0f, 1.2f), -90f);
        for (int i = 0; i < 14; i++)
        {
            // Two rows of seven: i % 2 picks the height, 1.35 or 1.85, and i / 2 the place along
            // the wall, from z = -1.4 to 1.6.
            m.Put(Furniture.Poster(i, 0.34f, 0.42f), new Vector3(5.39f, 1.35f + (i % 2 * 0.5f), -1.4f + (i / 2 * 0.5f)), -90f);
        }
    }

    /// <summary>
    /// Builds one booth that is open towards Z. The number picks the word on the sign, so it must
    /// be from 0 to 3.
    /// </summary>
    private static Model Booth(Color color, int number)
    {
        var m = new Model();
        m.Post(color, 0f, 0f, -0.85f, 2.1f, 2.3f, 0.12f, 0.03f);
        m.Post(color, -1f, 0f, 0f, 0.12f, 2.3f, 1.8f, 0.03f);
        m.Post(color, 1f, 0f, 0f, 0.12f, 2.3f, 1.8f, 0.03f);
        m.Post(color.Shade(1.1f), 0f, 2.2f, 0f, 2.2f, 0.2f, 1.9f, 0.06f);
        m.Post(Palette.White, 0f, 2.4f, 0.75f, 1.8f, 0.5f, 0.14f, 0.06f);
        Lettering.Write(m, ((string[])["SMILE", "FRIENDS", "CUTE", "STARS"])[number], new Vector3(0f, 2.65f, 0.83f), 0.24f, color.Shade(0.8f));
        // The glowing sheets lie at z = -0.78, just in front of the back wall's face at -0.79, so
        // the wall doesn't hide them.
        m.Paint(Palette.Sky, Finish.Glow).Sheet(new Vector3(-0.4f, 1f, -0.78f), Vector3.UnitX * 0.8f, Vector3.UnitY * 0.6f);
        m.Paint(Palette.Lamp, Finish.Glow).Sheet(new Vector3(-0.8f, 0.9f, -0.78f), Vector3.UnitX * 0.2f, Vector3.UnitY * 1.1f);
        m.Paint(Palette.Lamp, Finish.Glow).Sheet(new Vector3(0.6f, 0.9f, -0.78f), Vector3.UnitX * 0.2f, Vector3.UnitY * 1.1f);
        m.Post(Palette.White, 0f, 0.55f, -0.7f, 1f, 0.12f, 0.26f, 0.03f);

        for (int i = 0; i < 5; i++)
        {
            // The strips cover only x = -0.95 to -0.09 and have no solid, which leaves the right
            // side of the front open.
            m.Rod(i % 2 == 0 ? Palette.White : color.Shade(1.15f), new Vector3(-0.86f + (i * 0.17f), 0.35f, 0.82f), new Vector3(-0.86f + (i * 0.17f), 2.2f, 0.82f), 0.09f, 8);
        }

        // Reaches past the back wall to z = -0.6, to take in most of the ledge under the screen.
        m.Solid(new Vector3(-1.06f, 0f, -0.95f), new Vector3(1.06f, 2.3f, -0.6f));
        m.Solid(new Vector3(-1.06f, 0f, -0.9f), new Vector3(-0.94f, 2.3f, 0.9f));
        m.Solid(new Vector3(0.94f, 0f, -0.9f), new Vector3(1.06f, 2.3f, 0.9f));
        return m;
    }

    private static void Outside(Model m)
    {
        var camera = new Model();
        camera.Post(Palette.Rose, 0f, 0f, 0f, 3f, 1.8f, 1.1f, 0.25f);
        camera.Post(Palette.White, 0f, 1.1f, 0.02f, 3.02f, 0.34f, 1.12f, 0.1f);
        camera.Post(Palette.Mustard, -1f, 1.75f, 0f, 0.6f, 0.25f, 0.5f, 0.08f);
        // Each piece of the lens ends further forward than the one before, at 0.95, 1 and 1.01, so
        // that its front stays visible.
        camera.Rod(Palette.White, new Vector3(0f, 0.85f, 0.5f), new Vector3(0f, 0.85f, 0.95f), 0.68f, 24);
        camera.Rod(Palette.Navy, new Vector3(0f, 0.85f, 0.9f), new Vector3(0f, 0.85f, 1f), 0.52f, 24);
        camera.Paint(Palette.Sky, Finish.Glow).Disc(new Vector3(0f, 0.85f, 1.01f), Vector3.UnitZ, 0.34f, 20);
        camera.Paint(Palette.Lamp, Finish.Glow).Sheet(new Vector3(0.85f, 1.2f, 0.6f), Vector3.UnitX * 0.45f, Vector3.UnitY * 0.3f);
        m.Put(camera, new Vector3(0f, 3.7f, 2.6f), 0f, 1.1f);
    }
}
