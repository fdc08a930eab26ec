/*
 * Builds the hand net as one shared model: a handle along +Y, a rim of 18 short rods and white
 * threads that run back to a depth of 0.3 along +Z.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

/// <summary>The grip is at the origin.</summary>
public static class BunnyNet
{
    private static readonly Prop Net = new(static m =>
    {
        m.Rod(Palette.Wood, new(0f, -0.1f, 0f), new(0f, 0.7f, 0f), 0.018f, 10);
        for (int i = 0; i < 18; i++)
        {
            var (a, b) = (Rim(i), Rim(i + 1));
            m.Rod(Palette.Coral, a, b, 0.014f, 6);
            m.Rod(Palette.White, a, new Vector3(a.X * 0.3f, 0.9f, 0.3f), 0.005f, 3)
                .Rod(Palette.White, Vector3.Lerp(a, new Vector3(0f, 0.9f, 0.3f), 0.5f), Vector3.Lerp(b, new Vector3(0f, 0.9f, 0.3f), 0.5f), 0.005f, 3);
        }

        // Points on a circle around (0, 0.9, 0). Rim(18) is a full turn and meets Rim(0), which
        // closes the ring.
        static Vector3 Rim(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 18f);
            return new Vector3(sin * 0.19f, 0.9f + (cos * 0.19f), 0f);
        }
    });

    [Template("games/net")]
    public static void Build(SceneObject it) => Net.Build(it);
}
