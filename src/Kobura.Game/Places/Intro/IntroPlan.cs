/*
 * Holds the fixed layout of the intro: where the avatar stands and the named views around it, each
 * with a position and angles in degrees.
 */
using System.Numerics;

namespace Kobura.Game.Places.Intro;

public static class IntroPlan
{
    /// <summary>
    /// The avatar and IntroTerrace's floor follow this height. The views don't, since their heights
    /// are plain numbers, so they need changing along with it.
    /// </summary>
    public const float TerraceHeight = 0.64f;

    public static readonly Vector3 Avatar = new(-1.9f, TerraceHeight, 24f);

    /// <summary>
    /// DEFAULT, for example, is 4 m from the avatar along X, at the same Z.
    /// </summary>
    public static readonly IReadOnlyList<(string View, Vector3 At, Vector3 Angles)> Views =
    [
        ("DEFAULT", new(2.1f, 1.82f, 24f), new(5f, -90f, -0.457f)),
        ("FACE", new(-0.85f, 1.78f, 23.15f), new(-1.753f, -51f, -0.457f)),
        ("HEAD", new(-0.3f, 1.88f, 22.7f), new(0f, -51f, -0.457f)),
        ("EYES", new(-1.24f, 1.83f, 23.47f), new(0f, -51f, -0.457f)),
        ("HANDS", new(-0.98f, 1.62f, 23.16f), new(2f, -48f, -0.457f)),
        ("UNIFORM", new(0.85f, 1.46f, 21.93f), new(1.2f, -53f, -0.457f)),
        ("FAR", new(3.6f, 1.9f, 19.86f), new(-1.5f, -53f, -0.457f)),
        ("UNIFORM_TOP", new(-0.5f, 1.5f, 22.68f), new(-1.753f, -46.6787f, -0.457f)),
        ("SHOES", new(-0.45f, 1.46f, 22.87f), new(20f, -52f, -0.457f)),
        ("NPCS", new(-7f, 4.6f, 41f), new(24f, -274.08f, -0.457f)),
        ("PETS", new(4.5f, 1.9f, 21f), new(20f, 180f, 0f)),
        ("PETS_2", new(4.4f, 1.25f, 20.4f), new(12f, 180f, 0f)),
        ("PETS_HATCHING", new(4.5f, 1.35f, 21.5f), new(10f, 180f, 0f)),
        ("CONTEST", new(16.8f, 1.25f, 40.6f), new(3.5f, -90f, 0f)),
    ];
}
