/*
 * Builds a big wheel from a fixed frame, a turning wheel and ten hanging cabins. Build draws Frame
 * on the template's own object and puts the rim and cabins under a child at axle height, so
 * TurnsForGuests sits on that child and not on the frame. Each cabin gets HangsUpright, because a
 * child otherwise tilts with its parent. At places rim pieces and cabins on the same circle.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class BigWheel
{
    private const int Cabins = 10;

    private const float WheelRadius = 9f;

    private const float AxleHeight = 10.9f;
    private static readonly Color[] Colors = [Palette.Coral, Palette.Teal, Palette.Mustard, Palette.Rose, Palette.Sky];

    public static readonly Prop Frame = new(static m =>
    {
        foreach (float z in (ReadOnlySpan<float>)[-1.5f, 1.5f])
        {
            foreach (float x in (ReadOnlySpan<float>)[-4.6f, 4.6f])
            {
                m.Rod(Palette.White, new Vector3(x, 0f, z * 1.5f), new Vector3(0f, AxleHeight, z), 0.2f, 8);
                m.SolidPost(new Vector3(x, 0f, z * 1.5f), 0.7f, 2.5f, 0.7f);
                m.Post(Palette.StoneDark, x, 0f, z * 1.5f, 0.9f, 0.3f, 0.9f, 0.05f);
            }

            m.Paint(Palette.Mustard).Ball(new Vector3(0f, AxleHeight, z), 0.5f, 2);
        }

        m.Rod(Palette.Metal, new Vector3(0f, AxleHeight, -1.6f), new Vector3(0f, AxleHeight, 1.6f), 0.25f, 10);

        m.Post(Palette.WoodLight, 0f, 0f, 0f, 3.4f, 0.28f, 4.2f, 0.04f);
        m.SolidPost(Vector3.Zero, 3.4f, 0.28f, 4.2f);
        m.Lamp(new Vector3(0f, 3f, 3f), 10f, 1.2f);
    });

    private static readonly Prop Wheel = new(static m =>
    {
        const int Pieces = 30;
        for (int i = 0; i < Pieces; i++)
        {
            foreach (float z in (ReadOnlySpan<float>)[-0.95f, 0.95f])
            {
                var (a, b) = (At(i, Pieces, WheelRadius, z), At(i + 1, Pieces, WheelRadius, z));
                m.Rod(Palette.White, a, b, 0.09f, 5);
                m.Rod(Palette.Rose, a * new Vector3(0.8f, 0.8f, 1f), b * new Vector3(0.8f, 0.8f, 1f), 0.05f, 4);
                m.Paint(i % 2 == 0 ? Palette.Lamp : Colors[i / 2 % 5], Finish.Glow).Ball(a + new Vector3(0f, 0f, z * 0.12f), 0.12f);
                // Every third of 30 pieces gives ten spokes, 36 degrees apart like the ten cabins,
                // so each cabin hangs at a spoke's end. Changing Cabins or Pieces alone would
                // break that.
                if (i % 3 == 0)
                {
                    m.Rod(Palette.White, new Vector3(0f, 0f, z), a, 0.06f, 5);
                }
            }

            if (i % 3 == 0)
            {
                m.Rod(Palette.Metal, At(i, Pieces, WheelRadius, -0.95f), At(i, Pieces, WheelRadius, 0.95f), 0.05f, 5);
            }
        }
    });

    /// <summary>
    /// Holds one prop for each colour; with five colours and ten cabins, cabins opposite each other
    /// match.
    /// </summary>
    private static readonly Prop[] Cabin = [.. Colors.Select(static color => new Prop(m => DrawCabin(m, color)))];

    [Template("props/big-wheel")]
    public static void Build(SceneObject it)
    {
        Frame.Build(it);
        var wheel = it.AddChild("Wheel", new Vector3(0f, AxleHeight, 0f));
        Wheel.Build(wheel.AddChild("Rim"));
        for (int i = 0; i < Cabins; i++)
        {
            var cabin = wheel.AddChild("Cabin", At(i, Cabins, WheelRadius, 0f));
            Cabin[i % Cabin.Length].Build(cabin);
            cabin.Add<HangsUpright>();
        }

        wheel.Add<TurnsForGuests>(static t => t.CabinCount = Cabins);
        // Has to come after the rim and cabins are added, since it covers just the renderers that
        // exist by then. The frame isn't below the wheel and keeps its shadow setting.
        foreach (var part in wheel.AllBelow<MeshRenderer>())
        {
            part.CastsShadow = false;
        }
    }

    /// <summary>
    /// Starts at the top and goes towards +X: cabin 0 sits at (0, 9, 0) from the axle, and cabin 5
    /// at (0, -9, 0), 1.9 m above the ground.
    /// </summary>
    private static Vector3 At(int i, int count, float radius, float z)
    {
        var (sin, cos) = MathF.SinCos(i * MathF.Tau / count);
        return new Vector3(sin * radius, cos * radius, z);
    }

    /// <summary>
    /// The model's origin is the point on the rim, so the cabin is drawn mostly at negative
    /// heights, with its floor near -1.6.
    /// </summary>
    private static void DrawCabin(Model m, Color color)
    {
        m.Paint(color).Lathe(new Vector3(0f, -1.7f, 0f), [new(0.5f, 0f), new(0.78f, 0.12f), new(0.82f, 0.5f), new(0.78f, 0.5f), new(0.7f, 0.16f), new(0f, 0.12f)], 16);
        m.Paint(color.Shade(1.1f)).Lathe(new Vector3(0f, -0.22f, 0f), [new(0.92f, 0f), new(0.86f, 0.08f), new(0.4f, 0.3f), new(0f, 0.36f)], 16);
        for (int i = 0; i < 4; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / 4f);
            m.Rod(Palette.White, new Vector3(sin * 0.76f, -1.25f, cos * 0.76f), new Vector3(sin * 0.76f, -0.2f, cos * 0.76f), 0.03f, 5);
        }

        m.Post(Palette.WoodLight, 0f, -1.5f, -0.3f, 1.1f, 0.28f, 0.34f, 0.04f);
        m.Seat(new Vector3(-0.27f, -1.2f, -0.25f));
        m.Seat(new Vector3(0.27f, -1.2f, -0.25f));
    }
}
