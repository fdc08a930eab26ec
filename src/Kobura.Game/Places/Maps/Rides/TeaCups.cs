/*
 * Builds three tea cups that turn on still saucers, each in its own colour, speed and direction.
 * The models are described once in static props, and Build places them for each ride. A cup's
 * body, with its seats, hangs below the object that spins, while the saucer is a separate child.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

internal static class TeaCups
{
    private const int SeatsPerCup = 3;

    private const int HandlePieces = 8;

    // Speeds are in degrees a second.
    private static readonly (Vector3 At, Color Color, float Speed)[] Cups =
    [
        (new(-0.6f, 0f, 1.7f), Palette.Rose, 32f), (new(1.8f, 0f, -0.3f), Palette.Teal, -26f), (new(-1.2f, 0f, -1.5f), Palette.Sky, 38f),
    ];

    private static readonly Prop Saucer = new(static m =>
    {
        m.Paint(Palette.White).Lathe(Vector3.Zero, [new(1.45f, 0f), new(1.5f, 0.08f), new(1f, 0.1f), new(0f, 0.1f)], 28);
        m.SolidPost(Vector3.Zero, 1.7f, 0.85f, 1.7f);
    });

    /// <summary>
    /// Keeps the order of Cups, because Build pairs the two lists by position.
    /// </summary>
    private static readonly Prop[] Looks = [.. Cups.Select(static cup => new Prop(m => Draw(m, cup.Color)))];

    [Template("props/tea-cups")]
    public static void Build(SceneObject it)
    {
        foreach (var (cup, look) in Cups.Zip(Looks))
        {
            Saucer.Build(it.AddChild("Saucer", cup.At));
            var turning = it.AddChild("Cup", cup.At);
            look.Build(turning.AddChild("Body"));
            turning.Add<Spins>(s => s.DegreesPerSecond = cup.Speed);
        }
    }

    private static void Draw(Model m, Color color)
    {
        // The outline climbs the outside, crosses the rim at 0.85 and comes back down inside,
        // which gives the wall its thickness.
        m.Paint(color).Lathe(Vector3.Zero, [new(0.6f, 0.08f), new(0.95f, 0.3f), new(1.12f, 0.85f), new(1.04f, 0.85f), new(0.95f, 0.45f)], 28);
        m.Paint(Palette.Cream).Lathe(Vector3.Zero, [new(0.96f, 0.46f), new(0.46f, 0.46f), new(0.46f, 0.12f), new(0f, 0.12f)], 28);
        for (int i = 0; i < HandlePieces; i++)
        {
            m.Rod(color, Handle(i), Handle(i + 1), 0.07f, 8);
        }

        m.Paint(Palette.White).Ball(new Vector3(0f, 0.5f, 1.07f), new Vector3(0.2f, 0.2f, 0.08f), 1);
        for (int i = 0; i < SeatsPerCup; i++)
        {
            // Seats stand at 0, 120 and 240 degrees, 0.62 from the middle.
            float yaw = i * 360f / SeatsPerCup;
            m.Seat(Vector3.Transform(new Vector3(0f, 0.5f, -0.62f), Angles.ToRotation(0f, yaw, 0f)), yaw);
        }

        static Vector3 Handle(int i)
        {
            // Runs from -90 to 90 degrees, a half circle out from the wall: piece 0 starts at
            // height 0.36, 4 reaches furthest out at 1.31, and 8 ends at height 0.76.
            var (sin, cos) = MathF.SinCos(((i * 180f / HandlePieces) - 90f) * MathF.PI / 180f);
            return new Vector3(1.05f + (0.07f * sin) + (0.26f * cos), 0.56f + (0.2f * sin), 0f);
        }
    }
}
