/*
 * Builds the distant land around the intro's terrace: a slope with houses and a school down to the
 * sea, islands, hills and sails. Height gives the slope's profile, and Slope, Houses and School
 * all use it, so that whatever stands on the slope follows a change of its shape.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Game.Places.Town;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Intro;

internal static class IntroValley
{
    private const float ShoreX = -118f;

    private const float SeaHeight = -14f;

    public static Model Draw()
    {
        var m = new Model();
        Slope(m);
        Houses(m);
        School(m);
        m.Paint(Palette.Sky, Finish.Water).Floor(-420f, -330f, ShoreX + 12f, 380f, SeaHeight, 60f);
        // Islands alternate between the two sides, at least 120 m from Z = 24, so the middle of
        // the sea stays open. Their centres are 3 m under water, and only the upper parts show.
        for (int i = 0; i < 15; i++)
        {
            bool south = i % 2 == 0;
            float far = 110f + (i * 17f);
            var at = new Vector3(-70f - (far * 0.75f), SeaHeight - 3f, 24f + ((south ? -1f : 1f) * (120f + (i * 7f))));
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i)), Finish.Airy).Ball(at, new Vector3(44f, 17f + (16f * Palette.Chance(i + 9)), 36f), 3);
        }

        for (int i = 0; i < 6; i++)
        {
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 20)), Finish.Airy).Ball(
                new Vector3(105f + (12f * Palette.Chance(i)), -8f, -70f + (i * 42f)), new Vector3(42f, 22f + (14f * Palette.Chance(i + 5)), 40f), 3);
        }

        for (int i = 0; i < 7; i++)
        {
            // Hills hide the edge of the lawn behind the pets' nests.
            m.Paint(Color.Lerp(Palette.Leaf, Palette.LeafDeep, Palette.Chance(i + 40)), Finish.Airy).Ball(
                new Vector3(-34f + (i * 17f), -7f, -92f - (14f * Palette.Chance(i + 33))), new Vector3(22f, 13f + (9f * Palette.Chance(i + 27)), 18f), 3);
        }

        Ground.Grass(m, 40f, -110f, 150f, 170f, 28f);
        Ground.Grass(m, -5.2f, 62f, 40f, 170f, 22f);
        Ground.Grass(m, -5.2f, -110f, 40f, -20f, 22f);
        for (int i = 0; i < 3; i++)
        {
            Sail(m, new Vector3(-165f - (i * 32f), SeaHeight, 2f + (i * 27f)));
        }

        return m;
    }

    /// <summary>
    /// The ground is level down to X = -6 and reaches its lowest point, -15, at X = -118. The small
    /// exponent makes it steep at the top: a tenth of the way, at X = -17.2, it is already at about
    /// -6.9. The Min keeps it level beyond the shore.
    /// </summary>
    private static float Height(float x) => x > -6f ? -0.4f : -0.4f - (MathF.Pow(MathF.Min(1f, (-6f - x) / 112f), 0.35f) * (-SeaHeight + 0.6f));

    private static void Slope(Model m)
    {
        var draft = m.Paint(Palette.Grass, Finish.Meadow);
        const int Columns = 26;
        const int Rows = 30;
        // The draft may already hold corners, so the indices below count from here.
        int first = draft.CornerCount;
        for (int j = 0; j <= Rows; j++)
        {
            for (int i = 0; i <= Columns; i++)
            {
                float x = -5.2f - (i * 4.7f);
                float z = -126f + (j * 10f);
                // Takes the slope from the heights 1 m to either side. Z stays zero because the
                // height depends on X alone.
                var normal = Vector3.Normalize(new Vector3(Height(x - 1f) - Height(x + 1f), 2f, 0f));
                var color = Color.Lerp(Palette.Grass, Palette.GrassDeep, Palette.Chance((i * 57) + j));
                // The last three columns are sand. They begin at -5.2 - 24 * 4.7 = -118, which is
                // ShoreX, so the spacing and the shore belong together.
                draft.Corner(new Vector3(x, Height(x), z), normal, i > Columns - 3 ? Palette.Sand : color);
                if (i > 0 && j > 0)
                {
                    // Joins this corner to the previous column and row, which have been added by
                    // now. A row has Columns + 1 corners, so the one before it in Z is c - Columns
                    // - 1.
                    int c = first + (j * (Columns + 1)) + i;
                    draft.Quad(c, c - 1, c - Columns - 2, c - Columns - 1);
                }
            }
        }
    }

    private static void Houses(Model m)
    {
        for (int i = 0; i < 74; i++)
        {
            int row = i % 6;
            float x = -42f - (row * 12f) - (4f * Palette.Chance(i));
            float z = -62f + (i / 6 * 14f) + (5f * Palette.Chance(i + 40)) + (row % 2 * 6f);
            // Leaves room for the school, which stands at X = -62 and Z = 33 between these two
            // rows.
            if (row is 1 or 2 && z is > 14f and < 52f)
            {
                continue;
            }

            m.Put(House.Draw(i), new Vector3(x, Height(x) + 0.2f, z), 90f + (10f * Palette.Chance(i + 80)));
        }

        for (int i = 0; i < 130; i++)
        {
            float x = -20f - (92f * Palette.Chance(i + 300));
            float z = -90f + (230f * Palette.Chance(i + 500));
            Trees.PlantFar(m, new Vector3(x, Height(x), z), 0.7f + (0.5f * Palette.Chance(i + 700)), i);
        }
    }

    private static void School(Model m)
    {
        float x = -62f;
        m.Put(FarSchool.Prop, new Vector3(x, Height(x) + 0.5f, 33f), 78f);
    }

    private static void Sail(Model m, Vector3 at)
    {
        m.Post(Palette.White, at.X, at.Y, at.Z, 1.6f, 0.8f, 5f, 0.3f);
        var sail = m.Paint(Palette.White);
        // The sail is drawn twice in the same place, with opposite normals, so that either side
        // has its own lighting.
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            var n = Vector3.UnitX * side;
            sail.Triangle(sail.Corner(at + new Vector3(0f, 1f, -1.8f), n), sail.Corner(at + new Vector3(0f, 1f, 1.6f), n), sail.Corner(at + new Vector3(0f, 7f, 0.8f), n));
        }
    }
}
