namespace Kobura.Engine;

public sealed record Style
{
    public static readonly Style None = new();

    public Color Fill { get; init; } = Color.Clear;

    /// <summary>Colour at the bottom of a surface with a gradient; null for a surface of one colour.</summary>
    public Color? FillEnd { get; init; }

    public Color Border { get; init; } = Color.Clear;

    public float BorderWidth { get; init; }

    public float Radius { get; init; }

    public float ShadowWidth { get; init; }

    public Color ShadowColor { get; init; } = new(30, 24, 50, 50);

    /// <summary>A darker edge at the bottom, as on a key that can be pressed. The padding must be at least as high.</summary>
    public float LipHeight { get; init; }

    public Color LipColor { get; init; }

    /// <summary>For icons too; null takes the parent's.</summary>
    public Color? TextColor { get; init; }

    public float TextSize { get; init; } = 16f;

    public bool Bold { get; init; }

    public Color Accent { get; init; } = Color.FromHex("#4C7DF0");

    public Edges Padding { get; init; }

    public float MinHeight { get; init; }

    public float Gap { get; init; } = 8f;

    /// <summary>The style under the pointer; null takes the usual one.</summary>
    public Style? Hovered { get; init; }

    public Style? Pressed { get; init; }

    public Style? Selected { get; init; }

    public Style? Disabled { get; init; }

    public static Style Blend(Style a, Style b, float t) => b with
    {
        Fill = Mix(a.Fill, b.Fill, t),
        FillEnd = a.FillEnd is null && b.FillEnd is null ? null : Mix(a.FillEnd ?? a.Fill, b.FillEnd ?? b.Fill, t),
        Border = Mix(a.Border, b.Border, t),
        BorderWidth = a.BorderWidth + ((b.BorderWidth - a.BorderWidth) * t),
        LipHeight = a.LipHeight + ((b.LipHeight - a.LipHeight) * t),
        ShadowWidth = a.ShadowWidth + ((b.ShadowWidth - a.ShadowWidth) * t),
        TextColor = a.TextColor is { } from && b.TextColor is { } to ? Color.Lerp(from, to, t) : b.TextColor,
        Accent = Mix(a.Accent, b.Accent, t),
    };

    /// <summary>Treats a transparent colour as the other colour with no opacity, so that fades don't look grey.</summary>
    private static Color Mix(Color a, Color b, float t)
    {
        a = a.A == 0 ? b with { A = 0 } : a;
        b = b.A == 0 ? a with { A = 0 } : b;
        return Color.Lerp(a, b, t);
    }
}
