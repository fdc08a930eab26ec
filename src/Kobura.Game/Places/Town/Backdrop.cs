/*
 * Draws the far surroundings of the town as one model: lawns that leave a gap for the town and the
 * river, a ring of hills, scattered trees and rows of plain houses. Each property takes its chance
 * with a number offset of its own, so changing an offset changes the scenery.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Backdrop
{
    public static Model Draw()
    {
        var m = new Model();
        Ground.Grass(m, -260f, -230f, -108f, 260f, 38f);
        Ground.Grass(m, 70f, -230f, 260f, 260f, 38f);
        Ground.Grass(m, -108f, 84f, River.West, 260f, 25f);
        Ground.Grass(m, River.East, 84f, 70f, 260f, 30f);
        Ground.Grass(m, -108f, -230f, River.West, -27f, 25f);
        Ground.Grass(m, River.East, -230f, 70f, -40f, 30f);
        for (int i = 0; i < 26; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 26f);
            float far = 215f + (35f * Palette.Chance(i + 30));
            float high = 16f + (26f * Palette.Chance(i + 60));
            var color = Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 90));
            m.Paint(color, Finish.Airy).Ball(new Vector3((sin * far) - 20f, -6f, (cos * far) + 15f), new Vector3(72f, high, 50f), 3);
        }

        Grove(m);
        for (int i = 0; i < 26; i++)
        {
            // The first 15 houses stand in the south, 12.5 m apart, with the front towards
            // positive Z; the other 11 stand in the east, turned by -90 degrees to face the town.
            // One within 5 m of the river is left out.
            bool south = i < 15;
            var at = south
                ? new Vector3(-100f + (i * 12.5f), 0f, -48f - (22f * Palette.Chance(i + 5)))
                : new Vector3(84f + (24f * Palette.Chance(i + 5)), 0f, -30f + ((i - 15) * 11f));
            if (at.X is < (River.West - 5f) or > (River.East + 5f))
            {
                m.Put(House.Draw(100 + i), at, south ? 0f : -90f);
            }
        }

        return m;
    }

    private static void Grove(Model m)
    {
        for (int i = 0; i < 190; i++)
        {
            var (sin, cos) = MathF.SinCos(Palette.Chance(i + 200) * MathF.Tau);
            float far = 100f + (90f * Palette.Chance(i + 600));
            var at = new Vector3((sin * far * 1.1f) - 20f, 0f, (cos * far) + 20f);
            // Trees that fall into the town's rectangle or the river are skipped, not moved, so
            // fewer than 190 may grow.
            if (at.X is > -113f and < 74f && at.Z is > -62f and < 74f)
            {
                continue;
            }

            if (at.X is > (River.West - 4f) and < (River.East + 4f))
            {
                continue;
            }

            Trees.PlantFar(m, at, 1.1f + Palette.Chance(i + 900), i);
        }
    }
}
