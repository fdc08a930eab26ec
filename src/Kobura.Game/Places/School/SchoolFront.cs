/*
 * Builds the decorations on the school's south face: vertical banners, the name board, the
 * entrance lamps and props, and ornaments at some windows. Draw collects them in one model whose
 * front looks along +Z from a wall at Z = 0, then puts that model into a second one with a half
 * turn at South. The turn sends (x, z) to (-x, South - z), so a larger local Z lies farther out in
 * front of the wall. SchoolShell.Draw adds the result at the building's origin.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Models;
using static Kobura.Game.Places.School.SchoolPlan;

namespace Kobura.Game.Places.School;

internal static class SchoolFront
{
    /// <summary>
    /// X is in building coordinates, and Banner negates it because the half turn in Draw flips it
    /// back. The values match pillars in SchoolShell.Trim: 15.25 is MiddleRoomHalfWidth +
    /// RoomWidth, 7 + 8.25, and as a literal it does not follow SchoolPlan.
    /// </summary>
    private static readonly (float X, string Text, Color Color)[] Banners =
        [(-15.25f, "CHOIR GOLD", Palette.Coral), (-MiddleRoomHalfWidth, "SPRING FAIR", Palette.Teal), (MiddleRoomHalfWidth, "TENNIS FINALS", Palette.Navy), (15.25f, "READ A BOOK", Palette.Mustard)];

    // Kinds are paper flowers (0), pennants (1) and flower pots (2).
    private static readonly (int Floor, float X, int Kind)[] WindowDecorations =
        [(1, -19.4f, 0), (1, -11.1f, 1), (2, -22f, 2), (2, -8.5f, 0), (1, 11.1f, 2), (2, 13.7f, 1), (2, 19.4f, 0), (0, -19.4f, 1), (0, 16.8f, 2)];

    public static Model Draw()
    {
        var m = new Model();
        foreach (var (x, text, color) in Banners)
        {
            Banner(m, x, text, color);
        }

        Name(m);
        Door(m);
        foreach (var (floor, x, kind) in WindowDecorations)
        {
            // Negated like the banners' X: the entry at -19.4 is drawn at 19.4 and ends up at
            // -19.4, by the window that SchoolShell.Walls centres on -19.38.
            Decoration(m, new Vector3(-x, (floor * Storey) + 1.1f, 0.06f), kind);
        }

        return new Model().Put(m, new Vector3(0f, 0f, South), 180f);
    }

    private static void Name(Model m)
    {
        const string School = "TOKAZE SCHOOL";
        float half = (Lettering.Width(School, 0.42f) / 2f) + 0.45f;
        // The board starts just above the porch roof, whose top SchoolShell.Porch puts at 3.35.
        m.Paint(Palette.Navy).Block(new Vector3(-half, 3.4f, 3.2f), new Vector3(half, 4.12f, 3.3f), 0.04f);
        m.Paint(Palette.Mustard).Block(new Vector3(-half - 0.06f, 3.34f, 3.18f), new Vector3(half + 0.06f, 3.42f, 3.33f), 0.02f);
        Lettering.Write(m, School, new Vector3(0f, 3.77f, 3.31f), 0.42f, Palette.White, Finish.Glow);
    }

    private static void Banner(Model m, float x, string text, Color color)
    {
        const float Letter = 0.3f;
        const float Line = 0.42f;
        // Translate before measuring, since the cloth's length comes from the text that is shown.
        // Ten characters, spaces included, take 0.35 + 10 × 0.42 = 4.55 m, so the cloth hangs from
        // 9.4 down to 4.85.
        text = TranslationManager.SignText(text);
        float top = RoofLevel - 0.5f;
        float low = top - 0.35f - (text.Length * Line);
        m.Paint(color).Block(new Vector3(-x - 0.34f, low, 0.25f), new Vector3(-x + 0.34f, top, 0.28f));
        m.Rod(Palette.Wood, new Vector3(-x - 0.42f, top, 0.27f), new Vector3(-x + 0.42f, top, 0.27f), 0.04f);
        m.Rod(Palette.Wood, new Vector3(-x - 0.42f, low, 0.27f), new Vector3(-x + 0.42f, low, 0.27f), 0.04f);
        for (int i = 0; i < text.Length; i++)
        {
            Lettering.Write(m, text[i].ToString(), new Vector3(-x, top - 0.35f - (i * Line), 0.285f), Letter, color == Palette.Mustard ? Palette.Navy : Palette.White);
        }
    }

    private static void Door(Model m)
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            m.Post(Palette.Navy, side * 1.45f, 1.72f, 0.2f, 0.09f, 0.09f, 0.2f);
            m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(side * 1.45f, 1.8f, 0.26f), 0.16f, 0.26f, 0.16f, 0.02f);
            m.Post(Palette.Navy, side * 1.45f, 2.06f, 0.26f, 0.22f, 0.05f, 0.22f, 0.01f);
            m.Lamp(new Vector3(side * 1.45f, 1.8f, 0.7f), 5f, 0.7f);
            m.Put(FlowerPot.Prop, new Vector3(side * 1.5f, 0.03f, 0.42f), 0f, 1.25f);
            Poster.Draw(m, new Vector3(side * 5.7f, 1.05f, 0.1f), 0f, side > 0f ? 0 : 1, 1.25f);
        }

        UmbrellaStand.Draw(m, new Vector3(2.2f, 0.03f, 0.35f));
        m.Paint(Palette.Coral).Ball(new Vector3(-4.55f, 0.18f, 0.4f), 0.14f, 2);
    }

    private static void Decoration(Model m, Vector3 foot, int kind)
    {
        Span<Color> colors = [Palette.Coral, Palette.Mustard, Palette.Teal, Palette.Rose, Palette.White];
        for (int i = 0; i < 5; i++)
        {
            // The five pieces sit 0.3 m apart, from -0.6 to 0.6 around foot; pennants alternate
            // between 0.5 and 0.6 m in height.
            var at = foot + new Vector3((i - 2) * 0.3f, kind == 1 ? 0.5f + (0.1f * (i % 2)) : 0.12f, 0f);
            switch (kind)
            {
                case 0:
                    m.Paint(colors[i], Finish.Airy).Disc(at + new Vector3(0f, 0.1f, 0f), Vector3.UnitZ, 0.1f, 7);
                    m.Paint(Palette.White, Finish.Airy).Disc(at + new Vector3(0f, 0.1f, 0.005f), Vector3.UnitZ, 0.035f, 7);
                    break;
                case 1:
                    m.Paint(colors[i], Finish.Airy).Disc(at, Vector3.UnitZ, 0.11f, 3);
                    break;
                default:
                    m.Post(Palette.Clay, at.X, foot.Y - 0.06f, at.Z + 0.02f, 0.14f, 0.13f, 0.12f);
                    m.Paint(i % 2 == 0 ? Palette.Leaf : Palette.LeafLight).Ball(at + new Vector3(0f, 0.06f, 0.02f), 0.11f);
                    break;
            }
        }
    }
}
