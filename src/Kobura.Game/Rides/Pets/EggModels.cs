using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;
using Kobura.Game.Things;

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

    private static void DrawShell(Model m, Color main)
    {
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7f);
            m.Paint(i % 2 == 0 ? main : main.Shade(0.9f))
                .Ball(new Vector3(sin * 0.13f, 0.035f + (i % 2 * 0.02f), cos * 0.13f), new Vector3(0.045f, 0.04f + (i % 2 * 0.02f), 0.03f), 2);
        }
    }

}
