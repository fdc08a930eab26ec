/*
 * Paints the card behind a school chat message in a tint worked out from its key. The constructor
 * splits the key into hue and strength once, and Paint uses the result. A key with an unknown hue
 * gets the ordinary card of its role.
 */
using System.Globalization;
using Kobura.Engine;

namespace Kobura.Game.Social;

/// <summary>The background of a message in the chat of the whole school, in a colour that its writer chose.</summary>
internal sealed class ChatGround : Panel
{
    private const float CornerRadius = 12f;

    private static readonly Dictionary<string, (string Name, string Color)> Hues = new()
    {
        ["BLUE"] = ("Blue", "#5FA8F0"),
        ["GREEN"] = ("Green", "#5FCB7C"),
        ["GREY"] = ("Grey", "#9A94A8"),
        ["TOLVANE"] = ("Lilac", "#A98BE0"),
        ["ORANGE"] = ("Orange", "#FFA84D"),
        ["PINK"] = ("Pink", "#F77FB4"),
        ["RED"] = ("Red", "#F0695F"),
        ["TEAL"] = ("Teal", "#3DBDB5"),
        ["WHITE"] = ("White", "#FFFFFF"),
        ["YELLOW"] = ("Yellow", "#FFD84D"),
    };

    private readonly Color? _color;

    public ChatGround(string key)
    {
        (Role, Padding) = (Roles.Card, new Edges(8f, 6f));
        if (Hues.TryGetValue(HueOf(key), out var hue))
        {
            // A higher strength moves further from white towards the hue: "SB_BLUE_7" gives 0.2 +
            // 7 × 0.05 = 0.55.
            _color = Color.Lerp(Color.White, Color.FromHex(hue.Color), 0.2f + (StrengthOf(key) * 0.05f));
        }
    }

    /// <summary>
    /// Needs a key whose hue is in Hues, as the lookup throws for others. "SB_BLUE_7" gives "Blue
    /// 7".
    /// </summary>
    public static string NameOf(string key) => $"{Hues[HueOf(key)].Name} {StrengthOf(key)}";

    protected override void Paint(Painter painter, Style style)
    {
        if (_color is { } color)
        {
            painter.Fill(Area, color, CornerRadius);
        }
        else
        {
            base.Paint(painter, style);
        }
    }

    // Keys look like "SB_BLUE_7".
    private static string HueOf(string key) => key.Split('_').ElementAtOrDefault(1) ?? "";

    /// <summary>
    /// Takes the last part of the key. Anything but plain digits counts as 0.
    /// </summary>
    private static int StrengthOf(string key) => int.TryParse(key.Split('_')[^1], NumberStyles.None, CultureInfo.InvariantCulture, out int strength) ? strength : 0;
}
