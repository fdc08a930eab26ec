/*
 * Draws an upright piano from boxes, with a stool, a seat that has the player's hands on the keys,
 * and one solid around the piano.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class Piano
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/piano")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.WoodDark, 0f, 0f, -0.12f, 1.4f, 1.1f, 0.3f, 0.02f);
        m.Post(Palette.WoodDark, 0f, 1.1f, -0.12f, 1.48f, 0.04f, 0.36f, 0.01f);
        m.Post(Palette.WoodDark, 0f, 0.56f, 0.14f, 1.4f, 0.07f, 0.26f, 0.01f);
        m.Post(Palette.White, 0f, 0.63f, 0.18f, 1.24f, 0.02f, 0.15f);
        for (int i = 0; i < 25; i++)
        {
            // Steps 2 and 6 of each seven stay empty, which leaves the dark keys in groups of two
            // and three, the last group cut short at step 24. The steps of 0.0475 run evenly from
            // -0.57 to 0.57.
            if (i % 7 is not (2 or 6))
            {
                m.Post(Palette.Navy.Shade(0.5f), -0.57f + (i * 0.0475f), 0.65f, 0.15f, 0.02f, 0.015f, 0.09f);
            }
        }

        m.Post(Palette.Cream, 0f, 0.76f, 0.045f, 0.42f, 0.26f, 0.01f);
        foreach (float x in (ReadOnlySpan<float>)[-0.66f, 0.66f])
        {
            m.Post(Palette.WoodDark, x, 0f, 0.2f, 0.07f, 0.56f, 0.07f);
        }

        m.Post(Palette.Red, 0f, 0.29f, 0.54f, 0.6f, 0.07f, 0.32f, 0.03f);
        m.Post(Palette.WoodDark, 0f, 0f, 0.54f, 0.5f, 0.29f, 0.24f);
        // The seat is on the stool's top, 0.29 + 0.07 = 0.36, and turned by 180 degrees towards
        // the keys.
        m.Seat(new Vector3(0f, 0.36f, 0.54f), 180f, new SeatHands(HandWork.PlayKeys, new(0.12f, 0.34f, 0.25f)));
        m.SolidPost(new Vector3(0f, 0f, -0.02f), 1.4f, 1.1f, 0.55f);
    }
}
