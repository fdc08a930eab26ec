/*
 * Builds a carousel in two parts: a still step on the template's own object, and a child that
 * Spins turns at 16 degrees a second, or once in 22.5 s. That child holds the floor with its
 * column and eight horses, and the roof, a separate object that alone gets Canopy. Horse returns a
 * model of its own, which TurningFloor puts into its model at each pole. The solid shapes under
 * the floor belong to the step, so they don't turn.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class Carousel
{
    private const float FloorRadius = 4.2f;
    /// <summary>
    /// The floor takes Colors[i] for eight horses, so this needs eight entries. The coloured ones
    /// at even places land on the outer ring, the white ones on the inner.
    /// </summary>
    private static readonly Color[] Colors = [Palette.Coral, Palette.White, Palette.Sky, Palette.White, Palette.Mustard, Palette.White, Palette.Rose, Palette.White];

    private static readonly Prop Step = new(static m =>
    {
        m.Paint(Palette.Cream).Lathe(Vector3.Zero, [new(FloorRadius + 0.5f, 0f), new(FloorRadius + 0.5f, 0.16f), new(0f, 0.16f)], 36);
        // Three boxes turned by 60 degrees form roughly a hexagon around the turning floor, 4.16 m
        // to its sides and 4.81 m to its corners. Their top at 0.26 m matches the top of that
        // floor.
        for (int i = 0; i < 3; i++)
        {
            m.Solids.Add(new Solid(new Vector3(0f, 0.13f, 0f), new Vector3(FloorRadius * 1.98f, 0.26f, FloorRadius * 1.15f), Angles.ToRotation(0f, i * 60f, 0f)));
        }

        m.SolidPost(Vector3.Zero, 1.6f, 4f, 1.6f);
        m.Lamp(new Vector3(0f, 3f, 0f), 9f, 1.3f);
    });

    private static readonly Prop TurningFloor = new(static m =>
    {
        m.Paint(Palette.WoodLight).Lathe(new Vector3(0f, 0.16f, 0f), [new(FloorRadius, 0f), new(FloorRadius, 0.1f), new(0f, 0.1f)], 36);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12f);
            m.Rod(i % 2 == 0 ? Palette.Rose : Palette.White, new Vector3(sin * 0.72f, 0.2f, cos * 0.72f), new Vector3(sin * 0.72f, 3.3f, cos * 0.72f), 0.2f, 6);
        }

        for (int i = 0; i < 8; i++)
        {
            float yaw = i * 45f;
            // Even horses stand 3.3 m out and odd ones 2.3 m. The extra 90 degrees below turns
            // them from facing outwards to facing along the circle; horse 5 stands at 225 degrees,
            // raised 0.16 m.
            var at = Vector3.Transform(new Vector3(0f, 0.26f, i % 2 == 0 ? 3.3f : 2.3f), Angles.ToRotation(0f, yaw, 0f));
            m.Rod(Palette.Mustard, at, at + new Vector3(0f, 3f, 0f), 0.035f, 6);
            m.Put(Horse(Colors[i], i), at + new Vector3(0f, i % 3 * 0.08f, 0f), yaw + 90f);
        }
    });

    private static readonly Prop Top = new(Roof);

    [Template("props/carousel")]
    public static void Build(SceneObject it)
    {
        Step.Build(it);
        var round = it.AddChild("Round");
        TurningFloor.Build(round.AddChild("Horses"));
        var top = round.AddChild("Top");
        Top.Build(top);
        top.Add<Canopy>();
        round.Add<Spins>(static s => s.DegreesPerSecond = 16f);
        foreach (var part in round.AllBelow<MeshRenderer>())
        {
            part.CastsShadow = false;
        }
    }

    private static void Roof(Model m)
    {
        const int Fields = 16;
        for (int i = 0; i < Fields; i++)
        {
            Vector3 a = Edge(i, 4.6f, 3.2f), b = Edge(i + 1, 4.6f, 3.2f), top = new(0f, 5f, 0f);
            var n = Vector3.Normalize(Vector3.Cross(b - a, top - a));
            // Makes the normal point up whichever way the cross product came out, so that side 1
            // below is the outside and side -1 the darker underside.
            n *= MathF.Sign(n.Y);
            var color = i % 2 == 0 ? Palette.Coral : Palette.Cream;
            foreach (float side in (ReadOnlySpan<float>)[1f, -1f])
            {
                var draft = m.Paint(side > 0f ? color : color.Shade(0.85f));
                draft.Triangle(draft.Corner(a, n * side), draft.Corner(b, n * side), draft.Corner(top, n * side));
            }

            m.Paint(i % 2 == 0 ? Palette.Mustard : Palette.Rose).Plate(a, b - a, Vector3.UnitY * -0.4f, Vector3.Normalize((a + b) with { Y = 0f }) * 0.04f);
            m.Paint(Palette.Lamp, Finish.Glow).Ball(a - new Vector3(0f, 0.45f, 0f), 0.09f);
        }

        m.Paint(Palette.Mustard).Ball(new Vector3(0f, 5.1f, 0f), 0.25f, 2);

        static Vector3 Edge(int i, float radius, float y)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Fields);
            return new Vector3(sin * radius, y, cos * radius);
        }
    }

    /// <summary>
    /// Draws a horse facing +Z. An even number gets a white mane and an odd one rose, so with the
    /// order of Colors the white horses have rose manes.
    /// </summary>
    private static Model Horse(Color color, int number)
    {
        var m = new Model();
        var mane = number % 2 == 0 ? Palette.White : Palette.Rose;
        var draft = m.Paint(color);
        draft.Ball(new Vector3(0f, 0.72f, 0f), new Vector3(0.2f, 0.22f, 0.46f), 2);
        draft.Rod(new Vector3(0f, 0.8f, 0.3f), new Vector3(0f, 1.2f, 0.52f), 0.14f, 8, 0.1f);
        draft.Ball(new Vector3(0f, 1.24f, 0.62f), new Vector3(0.1f, 0.12f, 0.22f), 2);
        foreach (var (x, z, swing) in (ReadOnlySpan<(float, float, float)>)[(-0.11f, 0.3f, 0.2f), (0.11f, 0.3f, 0.34f), (-0.11f, -0.32f, -0.2f), (0.11f, -0.32f, -0.32f)])
        {
            draft.Rod(new Vector3(x, 0.65f, z), new Vector3(x, 0.24f, z + swing), 0.07f, 6, 0.045f);
        }

        m.Rod(mane, new Vector3(0f, 1.32f, 0.48f), new Vector3(0f, 0.92f, 0.2f), 0.08f, 6);
        m.Paint(mane).Rod(new Vector3(0f, 0.8f, -0.42f), new Vector3(0f, 0.42f, -0.62f), 0.07f, 6, 0.03f);
        m.Post(Palette.Red, 0f, 0.88f, -0.02f, 0.3f, 0.08f, 0.36f, 0.04f);
        m.Seat(new Vector3(0f, 0.95f, -0.04f));
        return m;
    }
}
