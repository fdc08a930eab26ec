/*
 * Draws wall posters, each from a row of Kinds that holds two texts, two colours and a method for
 * the picture. Draw puts paper, texts, picture and two strips of tape on a model of its own and
 * then places that model on the wall as a whole. The picture methods share Ink and At, so they
 * work in coordinates around the picture's middle. Layers that overlap in different colours are
 * kept apart by tiny steps in z, as shapes in one plane would flicker through each other.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Poster
{
    /// <summary>
    /// Rows are chosen by position, so adding or moving a row changes which poster some numbers
    /// show.
    /// </summary>
    private static readonly (string Title, string Line, Color Paper, Color Ink, Action<Model, Color> Picture)[] Kinds =
    [
        ("SPRING FAIR", "SATURDAY IN THE YARD", Palette.Blossom, Palette.Red, Blossom),
        ("TENNIS CLUB", "WE NEED YOU!", Palette.LeafLight, Palette.Navy, Ball),
        ("CHOIR", "SING WITH US, ROOM 3-M", Palette.Mustard, Palette.Navy, Note),
        ("ART CLUB", "BRING OLD SHIRTS", Palette.Sky, Palette.Coral, Blobs),
        ("STAR GAZERS", "FRIDAY ON THE ROOF", Palette.Navy, Palette.Mustard, Star),
        ("MIMI IS BACK", "SHE LIKES THE ROOF", Palette.White, Palette.Navy, Cat),
        ("BOOK SWAP", "TAKE ONE, LEAVE ONE", Palette.Teal, Palette.White, Books),
        ("RELAY RACE", "WHO BEATS 3-B?", Palette.Coral, Palette.White, Track),
    ];

    [Template("props/poster")]
    public static void Build(SceneObject it) => new Prop(static m => Draw(m, Vector3.Zero, 0f, 0)).Build(it);

    /// <param name="foot">The middle of the poster's lower edge, on the wall.</param>
    public static void Draw(Model m, Vector3 foot, float yaw, int number, float scale = 1f)
    {
        // Numbers past the end wrap round: with eight rows, 10 gives row 2. A negative number
        // gives a negative remainder, which throws, so number must be 0 or more.
        var (title, line, paper, ink, picture) = Kinds[number % Kinds.Length];
        var sheet = new Model();
        // The paper is 0.012 thick and centred on 0.006, so its back touches the wall and its
        // front lies under the texts at 0.0135 and the tape at 0.0145.
        sheet.Post(paper, 0f, 0f, 0.006f, 0.56f, 0.78f, 0.012f);
        Fit(sheet, title, 0.66f, 0.075f, ink);
        Fit(sheet, line, 0.07f, 0.034f, ink);
        picture(sheet, ink);
        foreach (float x in (ReadOnlySpan<float>)[-0.25f, 0.25f])
        {
            sheet.Paint(Palette.White, Finish.Airy).Sheet(new Vector3(x - 0.035f, 0.745f, 0.0145f), Vector3.UnitX * 0.07f, Vector3.UnitY * 0.045f);
        }

        m.Put(sheet, foot, yaw, scale);
    }

    /// <summary>
    /// Shrinks a text that would be wider than 0.5, as the paper is 0.56 wide, and never enlarges
    /// one. A text 0.8 wide at height 0.075 gets 0.075 * 0.5 / 0.8, about 0.047. This counts on the
    /// width growing in proportion to the height.
    /// </summary>
    private static void Fit(Model m, string text, float y, float height, Color ink) =>
        Lettering.Write(m, text, new Vector3(0f, y, 0.0135f), MathF.Min(height, height * 0.5f / Lettering.Width(text, height)), ink);

    private static Shapes.Draft Ink(Model m, Color color) => m.Paint(color, Finish.Airy);

    /// <summary>
    /// Puts (0, 0) at 0.36 above the lower edge and 0.0015 in front of the paper; z lifts a shape
    /// over those beneath it.
    /// </summary>
    private static Vector3 At(float x, float y, float z = 0f) => new(x, 0.36f + y, 0.0135f + z);

    private static void Blossom(Model m, Color ink)
    {
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            Ink(m, Palette.White).Disc(At(sin * 0.09f, cos * 0.09f), Vector3.UnitZ, 0.075f, 10);
        }

        Ink(m, ink).Disc(At(0f, 0f, 0.001f), Vector3.UnitZ, 0.04f, 8);
    }

    private static void Ball(Model m, Color ink)
    {
        Ink(m, ink).Disc(At(0.05f, 0.05f), Vector3.UnitZ, 0.12f, 14);
        // This disc is 0.02 smaller and 0.001 nearer, which leaves a ring of ink around it.
        Ink(m, Palette.White).Disc(At(0.05f, 0.05f, 0.001f), Vector3.UnitZ, 0.1f, 14);
        Ink(m, ink).Plate(At(-0.03f, -0.05f), new Vector3(-0.12f, -0.12f, 0f), new Vector3(-0.02f, 0.02f, 0f), Vector3.UnitZ * 0.001f);
        Ink(m, Palette.Mustard).Disc(At(-0.14f, 0.1f), Vector3.UnitZ, 0.045f, 10);
    }

    private static void Note(Model m, Color ink)
    {
        foreach (float x in (ReadOnlySpan<float>)[-0.09f, 0.09f])
        {
            Ink(m, ink).Disc(At(x, -0.1f), Vector3.UnitZ, 0.05f, 10);
            Ink(m, ink).Sheet(At(x + 0.03f, -0.1f), Vector3.UnitX * 0.02f, Vector3.UnitY * 0.22f);
        }

        // The bar runs from -0.06 to 0.14, the outer edges of the two stems.
        Ink(m, ink).Sheet(At(-0.06f, 0.1f), Vector3.UnitX * 0.2f, Vector3.UnitY * 0.04f);
    }

    private static void Blobs(Model m, Color ink)
    {
        Span<Color> colors = [Palette.Red, Palette.Mustard, Palette.Leaf, Palette.White, ink];
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 1.3f);
            // Neighbouring discs can overlap, so each lies 0.0005 above the one before.
            Ink(m, colors[i]).Disc(At(sin * 0.13f, cos * 0.11f, i * 0.0005f), Vector3.UnitZ, 0.05f + (0.012f * i), 9);
        }
    }

    private static void Star(Model m, Color ink)
    {
        // Ten tips share the full turn. The calls below give even ones the radius 0.14 for the
        // points and odd ones 0.06 for the notches. Ray 0 asks for tip -1, which is the same place
        // as tip 9.
        static Vector3 Tip(int i, float radius)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 10f);
            return At(sin * radius, cos * radius);
        }

        for (int i = 0; i < 5; i++)
        {
            var ray = Ink(m, ink);
            var (middle, left, right) = (ray.Corner(At(0f, 0f), Vector3.UnitZ),
                ray.Corner(Tip((2 * i) - 1, 0.06f), Vector3.UnitZ), ray.Corner(Tip((2 * i) + 1, 0.06f), Vector3.UnitZ));
            ray.Triangle(middle, right, left);
            ray.Triangle(left, right, ray.Corner(Tip(2 * i, 0.14f), Vector3.UnitZ));
            Ink(m, Palette.White).Disc(At(MathF.Sin(i * 2f) * 0.2f, MathF.Cos(i * 3f) * 0.15f), Vector3.UnitZ, 0.012f, 5);
        }
    }

    private static void Cat(Model m, Color ink)
    {
        var fur = Palette.Metal;
        Ink(m, fur).Disc(At(0f, 0f), Vector3.UnitZ, 0.13f, 14);
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var ear = Ink(m, fur);
            ear.Triangle(ear.Corner(At(x * 0.12f, 0.04f), Vector3.UnitZ), ear.Corner(At(x * 0.03f, 0.11f), Vector3.UnitZ), ear.Corner(At(x * 0.12f, 0.18f), Vector3.UnitZ));
            Ink(m, ink).Disc(At(x * 0.05f, 0.01f, 0.001f), Vector3.UnitZ, 0.016f, 8);
        }

        Ink(m, Palette.Rose).Disc(At(0f, -0.035f, 0.001f), Vector3.UnitZ, 0.014f, 6);
    }

    private static void Books(Model m, Color ink)
    {
        Span<Color> colors = [Palette.Red, Palette.Cream, Palette.Mustard, Palette.Navy];
        for (int i = 0; i < 4; i++)
        {
            // Sheets 0.052 high at steps of 0.06 leave gaps of 0.008 between the books.
            Ink(m, colors[i]).Sheet(At(-0.12f + (0.012f * (i % 2)), -0.12f + (i * 0.06f)), Vector3.UnitX * (0.24f - (0.02f * i)), Vector3.UnitY * 0.052f);
        }

        Ink(m, ink).Disc(At(0f, 0.16f), Vector3.UnitZ, 0.035f, 10);
    }

    private static void Track(Model m, Color ink)
    {
        for (int i = 0; i < 3; i++)
        {
            Ink(m, ink).Plate(At(-0.18f, -0.13f + (i * 0.1f)), new Vector3(0.36f, 0.06f, 0f), Vector3.UnitY * 0.03f, Vector3.UnitZ * 0.001f);
        }
    }
}
