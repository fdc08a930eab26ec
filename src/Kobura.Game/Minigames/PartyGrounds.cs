/*
 * Draws the fixed scenery of the party games into models: the ground with its arches and benches,
 * the lobby, and the chart of syllables. Parts that are turned, such as arches, benches and the
 * gate, are first drawn around their own origin in a separate model and then put in place.
 * DrawLobby calls DrawChart for both scripts, and SyllableBridge uses the same chart for the board
 * at its start.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public static class PartyGrounds
{
    public const float LobbyHeight = 1.2f;

    private const float LobbyLength = 11f, LobbyWidth = 7f;

    /// <summary>
    /// Splits the order of Syllables into the chart's 16 columns. The sum has to be 72, the number
    /// of syllables: with more, DrawChart would read past the end, and with less, the last ones
    /// would be missing.
    /// </summary>
    private static readonly int[] SyllablesPerColumn = [5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 5, 3, 5, 3, 1];

    /// <param name="stand">Direction from the middle to the watchers' benches, in degrees clockwise from north.</param>
    public static void DrawGround(Model m, float stand)
    {
        Color[] rings = [Palette.LeafLight, Palette.Mustard, Palette.LeafLight, Palette.Sky, Palette.LeafLight, Palette.Rose, Palette.White];
        for (int i = 0; i < rings.Length; i++)
        {
            // Each ring is 2.6 m wide but the next starts only 2.4 m further in, so they overlap
            // by 0.2 m without gaps. The inner one lies 4 mm higher and covers the overlap. The
            // last ring has a radius of 2.6 m and ends in the middle, where the maximum keeps
            // rounding from making the radius negative.
            float radius = 17f - (i * 2.4f);
            m.Paint(rings[i], Finish.Airy).Lathe(new Vector3(0f, 0.04f + (i * 0.004f), 0f), [new(radius, 0f), new(radius - 1.3f, 0f), new(MathF.Max(0f, radius - 2.6f), 0f)], 48);
        }

        foreach (var (x, text, color) in (ReadOnlySpan<(float, string, Color)>)[(-GameField.HalfGroundMetres, "START", Palette.Teal), (GameField.HalfGroundMetres, "FINISH", Palette.Coral)])
        {
            var arch = new Model();
            arch.Post(color, -3f, 0f, 0f, 0.5f, 3.6f, 0.5f, 0.15f);
            arch.Post(color, 3f, 0f, 0f, 0.5f, 3.6f, 0.5f, 0.15f);
            arch.Post(color, 0f, 3.3f, 0f, 6.8f, 1f, 0.5f, 0.2f);
            Lettering.Write(arch, text, new Vector3(0f, 3.8f, 0.27f), 0.6f, Palette.White);

            // The posts' colliders are turned by 45 degrees, so that players who run against them slip past.
            foreach (float side in (ReadOnlySpan<float>)[-3f, 3f])
            {
                arch.Solids.Add(new Solid(new Vector3(side, 1.75f, 0f), new Vector3(0.2f, 3.5f, 0.2f), Angles.ToRotation(0f, 45f, 0f), HasFootShade: true));
            }

            arch.Lamp(new Vector3(0f, 3f, 1f), 8f);
            m.Put(arch, new Vector3(x, 0f, 0f), x < 0f ? 90f : -90f);
        }

        for (int step = 0; step < 3; step++)
        {
            for (int i = 0; i < 7; i++)
            {
                // Seven benches from 30 degrees on one side of the stand to 30 on the other.
                float yaw = stand - 30f + (i * 10f);
                var at = Vector3.Transform(new Vector3(0f, 0f, 15.2f + (step * 0.9f)), Angles.ToRotation(0f, yaw, 0f));
                var bench = new Model();
                // The three rows are 0.4, 0.8 and 1.2 m high, so watchers at the back look over
                // those in front.
                float y = LobbyHeight / 3f * (step + 1);
                bench.Post(step % 2 == 0 ? Palette.WoodLight : Palette.Wood, 0f, 0f, 0f, 2.9f, y, 0.9f, 0.03f);
                bench.SolidPost(Vector3.Zero, 2.9f, y, 0.9f);
                // The bench's Z axis points away from the middle, so the seats are turned by 180
                // degrees to face the games.
                bench.Seat(new Vector3(-0.7f, y, 0f), 180f);
                bench.Seat(new Vector3(0.7f, y, 0f), 180f);
                m.Put(bench, at, yaw);
            }
        }
    }

    public static void DrawLobby(Model m)
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, LobbyLength, LobbyHeight, LobbyWidth, 0.04f);
        m.SolidPost(Vector3.Zero, LobbyLength, LobbyHeight, LobbyWidth);
        for (int i = 1; i < 5; i++)
        {
            float y = LobbyHeight * i / 5f;
            // The lowest step is the farthest out: step 1 is 0.24 m high with its middle at X =
            // 6.76 m, and step 4 is 0.96 m high and touches the platform at 5.5 m. The platform is
            // the fifth rise of 0.24 m.
            var foot = new Vector3((LobbyLength / 2f) + ((5 - i) * 0.36f) - 0.18f, 0f, 0f);
            m.Post(i % 2 == 0 ? Palette.Teal : Palette.Cream, foot.X, 0f, foot.Z, 0.36f, y, 3.4f, 0.02f);
            m.SolidPost(foot, 0.36f, y, 3.4f);
        }

        var gate = new Model();
        foreach (float x in (ReadOnlySpan<float>)[-2f, 2f])
        {
            gate.Post(Palette.Mustard, x, LobbyHeight, 0f, 0.24f, 2.7f, 0.24f, 0.06f);
            gate.SolidPost(new Vector3(x, LobbyHeight, 0f), 0.24f, 2.7f, 0.24f);
        }

        gate.Post(Palette.Navy, 0f, LobbyHeight + 2.4f, 0f, 4.6f, 0.7f, 0.2f, 0.08f);
        Lettering.Write(gate, "LOBBY", new Vector3(0f, LobbyHeight + 2.75f, 0.12f), 0.42f, Palette.White);
        gate.Lamp(new Vector3(0f, LobbyHeight + 2.2f, -1.5f), 9f);
        // The gate's parts already include the lobby's height, so it is put at 0. The charts below
        // are drawn from their own foot and have to be raised.
        m.Put(gate, new Vector3((LobbyLength / 2f) - 0.2f, 0f, 0f), 90f);

        for (int side = -1; side <= 1; side += 2)
        {
            var post = new Vector3((-LobbyLength / 2f) + 0.2f, LobbyHeight, side * ((LobbyWidth / 2f) - 0.2f));
            m.Rod(Palette.Navy, post, post + new Vector3(0f, 3f, 0f), 0.05f, 8);
            LightString.Draw(m, post + new Vector3(0f, 3f, 0f), new Vector3((LobbyLength / 2f) - 0.2f, LobbyHeight + 2.9f, side * 2f), 0.5f, side + 2);
            var chart = new Model();
            DrawChart(chart, isKatakana: side > 0);
            chart.Lamp(new Vector3(0f, 2.9f, 1.2f), 5f);
            // The middles of the charts are 3.36 m apart, which leaves 6 cm between two boards of
            // 3.3 m.
            m.Put(chart, new Vector3((-LobbyLength / 2f) + 0.3f, LobbyHeight, side * 1.68f), 90f);
        }
    }

    public static void DrawChart(Model m, bool isKatakana)
    {
        const float wide = 3.3f;
        m.Post(Palette.Wood, 0f, 0.5f, -0.05f, wide, 2.15f, 0.08f, 0.03f);
        m.Post(Palette.Cream, 0f, 0.56f, -0.02f, wide - 0.12f, 2.03f, 0.06f);
        // Reaches down to the floor, though the board begins at 0.5 m, so that nobody walks
        // through below it.
        m.SolidPost(new Vector3(0f, 0f, -0.05f), wide, 2.65f, 0.1f);
        Lettering.Write(m, isKatakana ? "KATAKANA" : "HIRAGANA", new Vector3(0f, 2.44f, 0.012f), 0.13f, Palette.Coral);
        int number = 0;
        for (int group = 0; group < SyllablesPerColumn.Length; group++)
        {
            // The chart is seen from the side where X runs to the left.
            float x = (wide / 2f) - 0.19f - (group * 0.195f);
            // The number runs on from column to column: the column of YA, YO and YU has 60 to 62,
            // and the next starts at 63.
            for (int i = 0; i < SyllablesPerColumn[group]; i++, number++)
            {
                float y = 2.2f - (i * 0.34f);
                Lettering.Write(m, Syllables.Letter(number, isKatakana), new Vector3(x, y, 0.012f), 0.13f, Palette.Navy);
                // The reading stands below its letter; the lowest is at 2.2 - 4 × 0.34 - 0.15 =
                // 0.69 m, still above the lower edge of the cream panel at 0.56 m.
                Lettering.Write(m, Syllables.Readings[number], new Vector3(x, y - 0.15f, 0.012f), 0.085f, Palette.Teal);
            }
        }
    }
}
