/*
 * Builds a balloon ride: a basket with two seats, ropes, a flame and a striped envelope, all drawn
 * by one Prop on a child object. Build gives that child a Shuttles component with a straight line
 * upwards, so the drawn parts and the seats belong to what moves, and the template's own object
 * does not. Envelope adds its surface to the same model.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Balloon
{
    private const float RiseMetres = 26f;

    private static readonly Color[] Stripes = [Palette.Coral, Palette.Cream, Palette.Mustard, Palette.Cream, Palette.Teal, Palette.Cream];

    private static readonly Prop Prop = new(static m =>
    {
        m.Post(Palette.Wood, 0f, 0.04f, 0f, 1.7f, 0.08f, 1.7f, 0.02f);
        // Boards go on three sides only; the side at positive z stays open.
        for (int i = 0; i < 5; i++)
        {
            float y = 0.1f + (i * 0.16f);
            m.Post(Palette.WoodLight.Vary(i, 0.1f), 0f, y, -0.82f, 1.74f, 0.15f, 0.1f, 0.04f);
            m.Post(Palette.WoodLight.Vary(i + 1, 0.1f), -0.82f, y, 0f, 0.1f, 0.15f, 1.74f, 0.04f);
            m.Post(Palette.WoodLight.Vary(i + 2, 0.1f), 0.82f, y, 0f, 0.1f, 0.15f, 1.74f, 0.04f);
        }

        m.Post(Palette.Coral, 0f, 0.12f, -0.5f, 1.5f, 0.3f, 0.45f, 0.05f);
        m.Seat(new Vector3(-0.38f, 0.44f, -0.45f));
        m.Seat(new Vector3(0.38f, 0.44f, -0.45f));
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.8f, -0.8f), (0.8f, -0.8f), (-0.8f, 0.8f), (0.8f, 0.8f)])
        {
            m.Rod(Palette.Sand, new Vector3(x, 0.1f, z), new Vector3(x * 1.5f, 4.1f, z * 1.5f), 0.025f, 4);
        }

        m.Paint(Palette.Mustard, Finish.Glow).Lathe(new Vector3(0f, 2.6f, 0f), [new(0.14f, 0f), new(0.16f, 0.2f), new(0f, 0.8f)], 8);
        Envelope(m);
    });

    [Template("props/balloon")]
    public static void Build(SceneObject it)
    {
        var basket = it.AddChild("Basket");
        Prop.Build(basket);
        // Rising 26 m at 1.3 m/s takes 20 s, and coming down at 1.6 m/s about 16 s.
        basket.Add<Shuttles>(static s => (s.Line, s.OutMetresPerSecond, s.ReturnMetresPerSecond, s.RestSeconds, s.MissedText, s.ReturnText) =
            ([Vector3.Zero, new Vector3(0f, RiseMetres, 0f)], 1.3f, 1.6f, 15f, "The balloon comes down again soon. Sit in its basket to ride along.",
                static seconds => $"The balloon is back in {seconds} s"));
    }

    private static void Envelope(Model m)
    {
        const int Fields = 24;
        const int Rows = 10;
        for (int i = 0; i < Fields; i++)
        {
            for (int k = 0; k < Rows; k++)
            {
                Vector3 a = At(i, k), b = At(i + 1, k), c = At(i + 1, k + 1), d = At(i, k + 1);
                // Draws the cloth twice from the same corners, once for the outside and once,
                // darker and with reversed normals, for the inside.
                foreach (float face in (ReadOnlySpan<float>)[1f, -1f])
                {
                    // Two neighbouring fields share a stripe, so 24 fields run through the six
                    // entries twice.
                    var draft = m.Paint(face > 0f ? Stripes[i / 2 % Stripes.Length] : Stripes[i / 2 % Stripes.Length].Shade(0.75f));
                    draft.Quad(Corner(draft, a, face), Corner(draft, b, face), Corner(draft, c, face), Corner(draft, d, face));
                }
            }
        }

        static int Corner(Shapes.Draft draft, Vector3 at, float face) => draft.Corner(at, face * Vector3.Normalize(at - new Vector3(0f, 8.4f, 0f)));

        static Vector3 At(int i, int k)
        {
            float t = (float)k / Rows;
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Fields);
            // The radius is about 1.25 m at the open mouth, swells, and closes at the top. There
            // the sine of a rounded pi can fall just below zero, and Pow would turn that into NaN
            // without Max.
            float radius = 4.2f * MathF.Pow(MathF.Max(0f, MathF.Sin((0.1f + (0.9f * t)) * MathF.PI)), 0.75f) * (0.72f + (0.3f * t));
            return new Vector3(sin * radius, 4.1f + (8.6f * t), cos * radius);
        }
    }
}
