using Kobura.Engine;
using Kobura.Protocol.Social;

namespace Kobura.Game.Economy;

/// <summary>A player's chosen colours, darkened for texts on light backgrounds. Null for the colour of the surrounding text.</summary>
public readonly record struct NameInks(Color? Sign, Color? Clan, Color? Name)
{
    private const float MostBrightnessOnLight = 0.38f, LeastBrightnessOnDark = 0.5f;

    /// <summary>Default colours give null, as nobody has chosen them.</summary>
    public static NameInks Of(NameColors? colors) =>
        colors is null || colors == NameColors.Usual ? default : new(Dark(colors.Sign), Dark(colors.Clan), Dark(colors.Name));

    public static NameColors OnDark(NameColors colors) => new(Bright(colors.Sign), Bright(colors.Clan), Bright(colors.Name));

    private static Color Dark(string hex)
    {
        var color = Color.FromHex(hex);
        float bright = BrightnessOf(color);
        return bright > MostBrightnessOnLight ? color.Shade(MostBrightnessOnLight / bright) : color;
    }

    private static string Bright(string hex)
    {
        var color = Color.FromHex(hex);
        float bright = BrightnessOf(color);
        return bright < LeastBrightnessOnDark ? Color.Lerp(color, Color.White, (LeastBrightnessOnDark - bright) / (1f - bright)).ToHex() : hex;
    }

    private static float BrightnessOf(Color color) => ((color.R * 0.3f) + (color.G * 0.59f) + (color.B * 0.11f)) / 255f;
}
