/*
 * Models things for a beach in two ways. Castle and Ball are shared props with one fixed look,
 * while Hut and Chair build a new Model on each call and take their colour from a number. All but
 * Castle draw on the same Stripes, so a change there recolours several things at once.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

internal static class Beach
{
    private static readonly Color[] Stripes = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Navy, Palette.Rose];

    public static readonly Prop Castle = new(static m =>
    {
        var draft = m.Paint(Palette.Sand.Shade(0.94f));
        draft.Post(Vector3.Zero, 1.1f, 0.28f, 1.1f, 0.05f);
        for (int i = 0; i < 5; i++)
        {
            // The first four towers stand on the ground at the corners, 0.5 from the middle, with
            // i / 2 in whole numbers. The fifth is larger and stands on the block's top at 0.28.
            var foot = i == 4 ? new Vector3(0f, 0.28f, 0f) : new Vector3((i % 2) - 0.5f, 0f, (i / 2) - 0.5f);
            float size = i == 4 ? 1.25f : 1f;
            draft.Lathe(foot, [new(0.2f * size, 0f), new(0.17f * size, 0.42f * size), new(0.21f * size, 0.44f * size), new(0f, 0.7f * size)], 10);
        }

        // The middle tower ends at 0.28 + 0.7 * 1.25 = 1.155, so the pole starts inside it.
        m.Rod(Palette.Wood, new Vector3(0f, 1f, 0f), new Vector3(0f, 1.5f, 0f), 0.012f, 4);
        m.Paint(Palette.Coral).Plate(new Vector3(0f, 1.3f, 0f), new Vector3(0.28f, 0f, 0f), new Vector3(0f, 0.18f, 0f), new Vector3(0f, 0f, 0.01f));
        m.SolidPost(Vector3.Zero, 1.2f, 0.5f, 1.2f);
    });

    public static readonly Prop Ball = new(static m =>
    {
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6f);
            // Six nearly equal balls overlap, each moved 0.02 in its own direction. Each sticks
            // out only on that side, which gives the striped segments. The odd ones, 1, 3 and 5,
            // take Stripes 0, 1 and 2.
            m.Paint(i % 2 == 0 ? Palette.White : Stripes[i / 2]).Ball(new Vector3(sin * 0.02f, 0.24f, cos * 0.02f), new Vector3(0.23f), 2);
        }
    });

    public static Model Hut(int number)
    {
        var m = new Model();
        // The number wraps round the five colours, so 7 gives Mustard. It must not be negative.
        var color = Stripes[number % Stripes.Length];
        m.Post(Palette.WoodDark, 0f, 0f, 0f, 2.1f, 0.25f, 2.1f, 0.02f);
        for (int i = 0; i < 7; i++)
        {
            // Seven planks of 0.3 fill the width of 2.1, and the odd count gives both corners the
            // coloured plank.
            m.Post(i % 2 == 0 ? color : Palette.White, -0.9f + (i * 0.3f), 0.25f, 0f, 0.3f, 2f, 1.9f);
        }

        m.Post(Palette.White, 0f, 0.25f, 0.96f, 0.8f, 1.75f, 0.06f, 0.02f);
        m.Paint(Palette.Mustard).Ball(new Vector3(0.28f, 1.1f, 1.02f), 0.05f);
        var roof = new Model();
        roof.Paint(color.Shade(0.86f)).Saddle(new Vector3(-1.25f, 0f, -1.25f), new Vector3(1.25f, 0.85f, 1.25f), 0.1f);
        // The turn makes the ridge run from front to back, in line with the gables. The footprint
        // is square, so it stays the same.
        m.Put(roof, new Vector3(0f, 2.15f, 0f), 90f);
        foreach (float z in (ReadOnlySpan<float>)[-0.95f, 0.95f])
        {
            var n = new Vector3(0f, 0f, MathF.Sign(z));
            var gable = m.Paint(Palette.White);
            // The gable fills the gap between the walls' top at 2.25 and the roof. Its peak at
            // 2.98 stays just under the ridge at 3.
            gable.Triangle(gable.Corner(new Vector3(-1.05f, 2.25f, z), n), gable.Corner(new Vector3(1.05f, 2.25f, z), n), gable.Corner(new Vector3(0f, 2.98f, z), n));
        }

        m.SolidPost(Vector3.Zero, 2.1f, 3f, 2.1f);
        return m;
    }

    public static Model Chair(int number)
    {
        var m = new Model();
        var color = Stripes[number % Stripes.Length];
        for (int i = 0; i < 5; i++)
        {
            var at = new Vector3(-0.35f + (i * 0.14f), 0.32f, 0.35f);
            var draft = m.Paint(i % 2 == 0 ? color : Palette.White);
            draft.Plate(at, Vector3.UnitX * 0.14f, new Vector3(0f, -0.04f, -0.65f), Vector3.UnitY * 0.03f);
            // The backrest starts where the seat's strip ends, so this offset has to equal the
            // seat's second edge, or the cloth would tear apart at the fold.
            draft.Plate(at + new Vector3(0f, -0.04f, -0.65f), Vector3.UnitX * 0.14f, new Vector3(0f, 0.7f, -0.35f), new Vector3(0f, 0.01f, 0.03f));
        }

        foreach (float x in (ReadOnlySpan<float>)[-0.38f, 0.38f])
        {
            m.Rod(Palette.WoodLight, new Vector3(x, 0f, 0.4f), new Vector3(x, 1f, -0.68f), 0.025f, 5);
            m.Rod(Palette.WoodLight, new Vector3(x, 0f, -0.5f), new Vector3(x, 0.34f, 0.4f), 0.025f, 5);
        }

        m.Seat(new Vector3(0f, 0.34f, 0.05f));
        m.SolidPost(new Vector3(0f, 0f, -0.1f), 0.7f, 0.34f, 0.8f);
        return m;
    }
}
