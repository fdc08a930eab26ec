namespace Kobura.Engine;

public static class ColorNames
{
    private static readonly (string Name, string Hex)[] Known =
    [
        ("black", "#000000"), ("white", "#FFFFFF"), ("grey", "#808080"), ("gray", "#808080"), ("silver", "#C0C0C0"),
        ("red", "#FF0000"), ("maroon", "#800000"), ("orange", "#FFA500"), ("yellow", "#FFFF00"), ("brown", "#A52A2A"),
        ("lime", "#00FF00"), ("green", "#008000"), ("olive", "#808000"), ("teal", "#008080"), ("cyan", "#00FFFF"), ("aqua", "#00FFFF"),
        ("lightblue", "#ADD8E6"), ("blue", "#0000FF"), ("darkblue", "#0000A0"), ("navy", "#000080"),
        ("purple", "#800080"), ("magenta", "#FF00FF"), ("fuchsia", "#FF00FF"),
    ];

    public static bool TryRead(string text, out Color color)
    {
        foreach (var (name, hex) in Known)
        {
            if (name.Equals(text, StringComparison.OrdinalIgnoreCase))
            {
                color = Color.FromHex(hex);
                return true;
            }
        }

        return Color.TryFromHex(text, out color);
    }
}
