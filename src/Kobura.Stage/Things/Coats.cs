/*
 * Registers coats for cats and horses. A cat coat is a texture painted from two colours by Paint,
 * while a horse coat is only a material with a tint. Both are registered as factories, so the
 * catalogue receives a way to make the coat and not a finished one. The names are part of the
 * catalogue keys.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class Coats
{
    private const int SidePixels = 128;

    private static readonly Color Black = Color.FromHex("#4B4660");
    private static readonly Color Brown = Color.FromHex("#B27A50");

    [CatalogueFamily("coats")]
    public static void AddTo(Catalogue catalogue)
    {
        AddCat("b_col_low_black", Black, Black.Shade(1.15f), false);
        AddCat("c_col_low_white", Palette.White, Palette.Cream, false);
        AddCat("col_low_brown_white", Brown, Palette.White, false);
        AddCat("d_col_low_tiger_bright", Color.FromHex("#F2B06C"), Color.FromHex("#D98845"), true);
        AddCat("e_col_low_tiger_dark", Color.FromHex("#9A8272"), Color.FromHex("#6B564C"), true);
        AddCat("f_col_low_black_white", Black, Palette.White, false);
        AddCat("h_col_low_white_brown", Palette.White, Brown, false);
        AddCat("i_col_low_white_grey", Palette.White, Palette.Metal, false);

        AddHorse("1_Brown", Palette.Wood);
        AddHorse("2_Flair_Green", Palette.Teal);
        AddHorse("3_LightBrown", Palette.WoodLight);
        AddHorse("4_White", Palette.White);
        AddHorse("5_Blue", Palette.Sky);
        AddHorse("6_Pink", Palette.Rose);
        AddHorse("7_Red", Palette.Brick);
        AddHorse("8_Black", Black);

        // The texture is marked as repeating, which relies on Paint giving opposite edges that
        // match.
        void AddCat(string name, Color main, Color second, bool striped) =>
            catalogue.AddAsset("cat/cu_cat_" + name, () => new Texture(Paint(main, second, striped), name) { Repeats = true });

        void AddHorse(string name, Color color) =>
            catalogue.AddAsset("horse/Horse2_Sakura_" + name, () => new Material(name) { Tint = color });
    }

    private static Picture Paint(Color main, Color second, bool striped)
    {
        var picture = new Picture(SidePixels, SidePixels);
        for (int i = 0; i < SidePixels * SidePixels; i++)
        {
            // Spreads one full turn over the picture in both directions. The waves below multiply
            // p only by whole numbers, so they end where they began and the picture tiles without
            // a seam.
            var p = new Vector2(i % SidePixels, i / SidePixels) * (MathF.Tau / SidePixels);
            // Stripes are six waves along Y, bent by a weaker wave along X. Patches are the sum of
            // two warped waves. The amount taken off leaves more of the main colour.
            float wave = striped
                ? MathF.Sin((p.Y * 6f) + (MathF.Sin(p.X * 2f) * 0.8f)) - 0.2f
                : MathF.Sin(p.X + MathF.Sin(p.Y)) + MathF.Sin((p.Y * 2f) + MathF.Sin(p.X)) - 0.5f;
            // The factor of 6 makes the edges narrow: below about -0.083 the pixel is all main,
            // above 0.083 all second, and only the values between are blended.
            picture[i % SidePixels, i / SidePixels] = Color.Lerp(main, second, Math.Clamp((wave * 6f) + 0.5f, 0f, 1f));
        }

        return picture;
    }
}
