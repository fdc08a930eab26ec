/*
 * Draws the castle of the cube land around its own origin: a stepped hill of three tiers, a stair
 * up its +Z side, and on top a yard with towers, battlements and a heart over the entrance. Draw
 * builds the hill and stair, then hands the same model to Walls, which measures its heights from
 * YardHeight. That constant must equal the tiers times their height of 2.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class CubeCastle
{
    public const float YardHeight = 6f;

    private const int Tiers = 3;
    private static readonly Color Stone = Color.FromHex("#D9CFE6");

    public static Model Draw()
    {
        var m = new Model();
        for (int tier = 0; tier < Tiers; tier++)
        {
            int half = 5 - tier;
            for (int i = -half; i <= half; i++)
            {
                for (int k = -half; k <= half; k++)
                {
                    // The lower tiers get cubes just along their rim, since the tier above hides
                    // the middle. The top tier is filled because it is the yard's ground.
                    if (Math.Abs(i) == half || Math.Abs(k) == half || tier == Tiers - 1)
                    {
                        CubeLand.Cube(m, tier == Tiers - 1 ? Color.FromHex("#8FD068") : Color.FromHex("#B98252"), i * 2f, tier * 2f, k * 2f, isSolid: false);
                    }
                }
            }

            // One solid block carries a whole tier, 22, 18 and 14 m wide, which is why the cubes
            // above are not solid.
            m.SolidPost(new Vector3(0f, tier * 2f, 0f), ((half * 2) + 1) * 2f, 2f, ((half * 2) + 1) * 2f);
        }

        for (int i = 0; i < 25; i++)
        {
            var foot = new Vector3(0f, 0f, 18.7f - (i * 0.48f));
            // The steps rise by 0.24, and the last one reaches 6, level with the yard. Its middle
            // is at z 7.18, right at the yard's edge at 7.
            float height = 6f * (i + 1) / 25f;
            m.Post(Palette.Sand.Vary(i, 0.05f), 0f, 0f, foot.Z, 3.2f, height, 0.49f, 0.02f);
            m.SolidPost(foot, 3.2f, height, 0.49f);
        }

        Walls(m);
        return m;
    }

    private static void Walls(Model m)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-5f, -5f), (5f, -5f), (-5f, 5f), (5f, 5f)])
        {
            for (int i = 0; i < 4; i++)
            {
                CubeLand.Cube(m, Stone, x, YardHeight + (i * 1.6f), z, 1.6f);
            }

            CubeLand.Cube(m, Palette.Rose, x, YardHeight + 6.4f, z, 1.9f, isSolid: false);
            CubeLand.Cube(m, Palette.Rose, x, YardHeight + 8.3f, z, 1.1f, isSolid: false);
            m.Paint(Palette.Lamp, Finish.Glow).Post(new Vector3(x, YardHeight + 5f, z), 1.64f, 0.5f, 0.7f);
        }

        for (int i = -2; i <= 2; i++)
        {
            for (int row = 0; row < 2; row++)
            {
                // The lower row is complete and the upper one has cubes at -2, 0 and 2, which
                // makes battlements. The +Z side gets none because the stair arrives there.
                if (row == 0 || i % 2 == 0)
                {
                    CubeLand.Cube(m, Stone, i * 1.6f, YardHeight + (row * 1.2f), -5f, 1.2f);
                    CubeLand.Cube(m, Stone, -5f, YardHeight + (row * 1.2f), i * 1.6f, 1.2f);
                    CubeLand.Cube(m, Stone, 5f, YardHeight + (row * 1.2f), i * 1.6f, 1.2f);
                }
            }
        }

        string[] heart = [".##.##.", "#######", "#######", ".#####.", "..###..", "...#..."];
        for (int row = 0; row < heart.Length; row++)
        {
            for (int i = 0; i < 7; i++)
            {
                if (heart[row][i] == '#')
                {
                    CubeLand.Cube(m, Palette.Coral, (i - 3) * 0.7f, YardHeight + 8.6f - (row * 0.7f), 5f, 0.7f, isSolid: false);
                }
            }
        }

        m.Post(Stone, 0f, YardHeight + 4f, 5f, 9f, 0.7f, 0.7f, 0.05f);
        m.Lamp(new Vector3(0f, YardHeight + 3.4f, 0f), 12f, 1.2f);
        m.Seat(new Vector3(-2f, YardHeight + 0.5f, -3.2f));
        m.Post(Palette.Teal, -2f, YardHeight, -3.2f, 1f, 0.5f, 1f, 0.05f);
        m.SolidPost(new Vector3(-2f, YardHeight, -3.2f), 1f, 0.5f, 1f);
    }
}
