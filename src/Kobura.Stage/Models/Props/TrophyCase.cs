/*
 * Models a glazed wall case with eighteen trophies on three shelves. Build passes the scene object
 * to the shared Prop, which holds Draw as its recipe. Draw sets up the cabinet from the wall at Z
 * 0 to its front at 0.44, then calls DrawTrophy for each place with a running number. That number
 * alone decides the trophy's shape and colour, so the case looks the same each time.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>The origin is at the foot of the wall behind the case.</summary>
public static class TrophyCase
{
    private const float Width = 3f, Height = 2.1f;

    public static readonly Prop Prop = new(Draw);

    [Template("props/trophy-case")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.WoodDark, 0f, 0f, 0.22f, Width, 0.5f, 0.44f, 0.02f);
        m.Post(Palette.Navy, 0f, 0.5f, 0.02f, Width - 0.06f, Height - 0.5f, 0.03f);
        m.Post(Palette.WoodDark, 0f, Height, 0.22f, Width + 0.06f, 0.28f, 0.48f, 0.02f);
        foreach (float x in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The posts are 0.06 wide, so moving their middles in by 0.03 puts their outer faces
            // at 1.5, flush with the base.
            m.Post(Palette.WoodDark, x * ((Width / 2f) - 0.03f), 0.5f, 0.22f, 0.06f, Height - 0.5f, 0.44f);
        }

        // The header's front is at 0.22 + 0.24 = 0.46, so the letters float 0.005 before it,
        // halfway up its 0.28.
        Lettering.Write(m, "WE DID IT!", new Vector3(0f, Height + 0.14f, 0.465f), 0.14f, Palette.Mustard);
        m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(0f, Height - 0.04f, 0.2f), Width - 0.3f, 0.03f, 0.06f);
        for (int shelf = 0; shelf < 3; shelf++)
        {
            // Shelves lie at 0.5, 1.02 and 1.54. The top one leaves about 0.53 below the header,
            // which limits how tall a trophy can be.
            float y = 0.5f + (shelf * 0.52f);
            m.Post(Palette.WoodLight, 0f, y, 0.21f, Width - 0.1f, 0.025f, 0.38f);
            for (int i = 0; i < 6; i++)
            {
                DrawTrophy(m, new Vector3((i - 2.5f) * 0.46f, y + 0.025f, 0.2f), (shelf * 6) + i);
            }
        }

        // The pane stands 0.01 behind the cabinet's front edge and covers only the part above the
        // base.
        m.Paint(Palette.White, Finish.Glass).Sheet(new Vector3(-Width / 2f, 0.5f, 0.43f), Vector3.UnitX * Width, Vector3.UnitY * (Height - 0.5f));
        m.SolidPost(new Vector3(0f, 0f, 0.22f), Width, Height, 0.44f);
        m.Lamps.Add(new LampSpot(new Vector3(0f, 1.4f, 0.9f), Palette.NightLight, 3f, 1.5f, IsNightOnly: true));
    }

    /// <summary>
    /// The remainders by 3 and by 5 together repeat only after 15 numbers, so just the last three
    /// trophies share both metal and shape with earlier ones. The foot is the point on the shelf
    /// below the trophy's middle.
    /// </summary>
    private static void DrawTrophy(Model m, Vector3 foot, int number)
    {
        var metal = number % 3 == 0 ? Palette.Mustard : number % 3 == 1 ? Palette.Metal : Palette.Clay;
        switch (number % 5)
        {
            case 0 or 3:
                float size = 0.8f + (0.3f * Palette.Chance(number));
                m.Post(Palette.WoodDark, foot.X, foot.Y, foot.Z, 0.16f, 0.05f, 0.16f);
                // The outline runs up the outside, over the rim and down to the axis at 0.18 *
                // size, which leaves the cup hollow. The stem's radius isn't scaled.
                m.Paint(metal)
                    .Lathe(foot + new Vector3(0f, 0.05f, 0f),
                    [
                        new(0.06f * size, 0f), new(0.02f, 0.05f), new(0.02f, 0.12f), new(0.11f * size, 0.3f * size), new(0.08f * size, 0.3f * size),
                        new(0f, 0.18f * size),
                    ], 10);
                break;
            case 1:
                // The board's front is at -0.065 from the foot. The sky at -0.064 and the figures
                // at -0.062 need these small steps to stay visible in front of it.
                m.Post(Palette.Wood, foot.X, foot.Y, foot.Z - 0.08f, 0.36f, 0.28f, 0.03f);
                m.Paint(Palette.Sky, Finish.Airy).Sheet(foot + new Vector3(-0.15f, 0.03f, -0.064f), Vector3.UnitX * 0.3f, Vector3.UnitY * 0.22f);
                for (int i = 0; i < 4; i++)
                {
                    m.Paint(i % 2 == 0 ? Palette.WoodDark : Palette.Brick, Finish.Airy).Disc(foot + new Vector3(-0.1f + (i * 0.066f), 0.15f, -0.062f), Vector3.UnitZ, 0.03f, 7);
                    m.Paint(Palette.Coral, Finish.Airy).Sheet(foot + new Vector3(-0.13f + (i * 0.066f), 0.03f, -0.062f), Vector3.UnitX * 0.055f, Vector3.UnitY * 0.09f);
                }

                break;
            case 2:
                m.Paint(number % 2 == 0 ? Palette.Clay : Palette.White).Ball(foot + new Vector3(0f, 0.11f, 0f), 0.11f, 2);
                break;
            default:
                for (int i = 0; i < 2; i++)
                {
                    m.Post(i == 0 ? Palette.Red : Palette.Teal, foot.X - 0.07f + (i * 0.14f), foot.Y + 0.14f, foot.Z - 0.1f, 0.05f, 0.26f, 0.01f);
                    m.Paint(metal).Disc(foot + new Vector3(-0.07f + (i * 0.14f), 0.11f, -0.09f), Vector3.UnitZ, 0.055f, 12);
                }

                break;
        }
    }
}
