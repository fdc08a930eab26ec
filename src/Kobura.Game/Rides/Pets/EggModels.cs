using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Eggs in the colours of what may be in them, their broken shells, and nests to lay them into.</summary>
internal static class EggModels
{
    public const string Nest = "eggs/nest";

    private const int Types = 11;

    private static readonly Color[] Shells =
    [
        Palette.Cream, Palette.Blossom, Palette.Sky, Palette.LeafLight, Palette.Mustard, Palette.Coral, Color.FromHex("#C9B6E8"), Palette.Teal, Palette.Sand,
        Palette.Rose, Color.FromHex("#A9AFBF"),
    ];

    public static string Egg(int type) => $"eggs/{Math.Clamp(type, 1, Types)}";

    public static string Shell(int type) => Egg(type) + "/shell";

    [CatalogueFamily("eggs")]
    public static void AddTo(Catalogue catalogue)
    {
        for (int i = 0; i < Types; i++)
        {
            var (main, dots) = (Shells[i], Shells[(i + 4) % Types]);
            catalogue.AddThing(Egg(i + 1), m => DrawEgg(m, main, dots));
            catalogue.AddThing(Shell(i + 1), m => DrawShell(m, main));
        }

        catalogue.AddThing(Nest, static m =>
        {
            for (int i = 0; i < 26; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 26f);
                var (nextSin, nextCos) = MathF.SinCos((i + 2.6f) * MathF.Tau / 26f);
                float y = 0.04f + (i % 3 * 0.035f);
                m.Rod(Palette.WoodLight.Vary(i, 0.16f), new(sin * 0.25f, y, cos * 0.25f), new(nextSin * 0.27f, y + 0.02f, nextCos * 0.27f), 0.035f, 6);
            }

            m.Paint(Palette.Sand).Ball(new Vector3(0f, 0.03f, 0f), new Vector3(0.24f, 0.05f, 0.24f), 2);
        });
    }

    /// <summary>0.4 m high, with its foot at the origin; wider below.</summary>
    private static void DrawEgg(Model m, Color main, Color dots)
    {
        var rings = new Vector2[15];
        for (int i = 0; i < rings.Length; i++)
        {
            float part = i / (rings.Length - 1f);
            float angle = part * MathF.PI;
            rings[i] = new Vector2(MathF.Sin(angle) * 0.145f * (1.12f - (0.26f * part)), 0.2f - (MathF.Cos(angle) * 0.2f));
        }

        m.Paint(main).Lathe(Vector3.Zero, rings, 28);
        for (int i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float part = 0.18f + (i / 17f);
            float angle = part * MathF.PI;
            float wide = MathF.Sin(angle) * 0.145f * (1.12f - (0.26f * part));
            m.Paint(dots).Ball(new Vector3(sin * wide * 0.94f, 0.2f - (MathF.Cos(angle) * 0.2f), cos * wide * 0.94f), new Vector3(0.022f + (i % 3 * 0.007f)), 2);
        }
    }

    /// <summary>The lower half of an egg with a broken edge, white inside.</summary>
    private static void DrawShell(Model m, Color main)
    {
        const int Teeth = 18;
        foreach (var (color, side) in (ReadOnlySpan<(Color, float)>)[(main, 1f), (Palette.White, -1f)])
        {
            var shell = m.Paint(color);
            for (int i = 0; i < Teeth; i++)
            {
                for (int row = 0; row < 4; row++)
                {
                    shell.Quad(Corner(i, row), Corner(i + 1, row), Corner(i + 1, row + 1), Corner(i, row + 1));
                }
            }

            int Corner(int tooth, int row)
            {
                float edge = 0.36f + (tooth % 2 * 0.1f) + (0.05f * Palette.Chance(tooth % Teeth));
                var (sin, cos) = MathF.SinCos(tooth * MathF.Tau / Teeth);
                var (wide, down) = MathF.SinCos(edge * MathF.PI * row / 4f);
                var at = new Vector3(sin * wide * 0.15f, 0.17f - (down * 0.17f), cos * wide * 0.15f);
                return shell.Corner(at, new Vector3(sin * wide, -down, cos * wide) * side);
            }
        }
    }
}
