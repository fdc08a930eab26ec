/*
 * Adds stickers to a theme as icons named "sprite-0" and onwards. AddStickers goes through faces,
 * signs and layered stickers with one running number, so a sticker's name depends on its place in
 * these tables. Signs are made from icons that the theme already has, so those must be added
 * first.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public static partial class GameIcons
{
    /// <summary>
    /// Some faces join these paths with others, so the added part has to begin with a space.
    /// </summary>
    private const string Eyes = "O 8.5 10 1.4 O 15.5 10 1.4";
    private const string ShutEyes = "M 7 10.3 Q 8.5 8.6 10 10.3 M 14 10.3 Q 15.5 8.6 17 10.3";

    /// <summary>
    /// The ten faces are "sprite-0" to "sprite-9". Adding or removing one renumbers all signs and
    /// layered stickers.
    /// </summary>
    private static readonly (string Strokes, string Fills, string Ground)[] Faces =
    [
        ("M 7.5 14 C 9 18 15 18 16.5 14", Eyes, "#FFD04A"),
        (ShutEyes, "M 7 13.5 L 17 13.5 C 16.5 20 7.5 20 7 13.5 Z", "#FFD04A"),
        ("M 7.5 14 C 9 18 15 18 16.5 14 M 14 10.3 Q 15.5 8.6 17 10.3", "O 8.5 10 1.4", "#FFD04A"),
        ("M 6.8 6.8 Q 8.2 5.8 9.6 6.5 M 14.4 6.5 Q 15.8 5.8 17.2 6.8", Eyes + " O 12 16 2.3", "#FFD04A"),
        ("M 8 17.3 C 9.5 14.3 14.5 14.3 16 17.3", Eyes, "#8FC3EE"),
        ("M 8 17.3 C 9.5 14.3 14.5 14.3 16 17.3 M 7 9.8 Q 8.5 11.5 10 9.8 M 14 9.8 Q 15.5 11.5 17 9.8 M 7.5 13 L 7.5 15", "", "#8FC3EE"),
        ("M 8 17.3 C 9.5 14.8 14.5 14.8 16 17.3 M 6.5 7 L 10 8.6 M 17.5 7 L 14 8.6", "O 8.5 11 1.4 O 15.5 11 1.4", "#F28A78"),
        ("M 8.5 15.5 C 10 17.3 14 17.3 15.5 15.5 M 5 9 L 19 9", "R 6 8.5 5 4 1.6 R 13 8.5 5 4 1.6", "#FFD04A"),
        ("M 7 10.5 L 10 10.5 M 14 10.5 L 17 10.5 M 15 3.5 L 18 3.5 L 15 7 L 18 7", "O 12 15.8 1.7", "#C9B6EE"),
        (ShutEyes + " M 9 14.5 Q 12 17 15 14.5", "O 6.3 13.7 1.5 O 17.7 13.7 1.5", "#FFB7C6"),
    ];

    /// <summary>
    /// The twenty signs follow as "sprite-10" to "sprite-29", so a change in their number moves the
    /// layered stickers, which begin at 30.
    /// </summary>
    private static readonly (string Icon, string Ground)[] Signs =
    [
        ("star-full", "#F2A93B"), ("flower", "#E86A9B"), ("sun", "#F5B83D"), ("moon", "#6F7BD0"), ("cloud", "#6DB0DC"),
        ("bolt", "#F08A3C"), ("cake", "#E086B4"), ("gift", "#D9566E"), ("music", "#8B6FD0"), ("trophy", "#D99A2B"),
        ("paw", "#A97C55"), ("tree", "#4EA36A"), ("gem", "#3FA9B5"), ("crown", "#E0A62E"), ("flag", "#D9566E"),
        ("check", "#3C9E6C"), ("close", "#D9566E"), ("bell", "#F0A03C"), ("hand", "#D98A5B"), ("book", "#5B86C9"),
    ];

    /// <summary>
    /// Has to cover the same tables as AddStickers; valid numbers run from 0 to one less than this.
    /// </summary>
    public static int StickerCount => Faces.Length + Signs.Length + LayeredStickers.Length;

    private static void AddStickers(Theme theme)
    {
        int index = 0;
        foreach (var (strokes, fills, ground) in Faces)
        {
            theme.AddIcon($"sprite-{index++}", new IconShape(strokes, fills, 1.7f) { Color = Color.FromHex("#4A3222"), Behind = Disc(ground) });
        }

        foreach (var (icon, ground) in Signs)
        {
            // Each name in Signs must be known to the theme by now. The changes are made to a
            // copy, so the theme's own icon keeps its look.
            theme.AddIcon($"sprite-{index++}", FitOnDisc(theme.Icon(icon)!) with { Color = Color.White, Behind = Disc(ground) });
        }

        foreach (string[] layers in LayeredStickers)
        {
            theme.AddIcon($"sprite-{index++}", Layered(layers));
        }
    }

    private static IconShape Disc(string color) => new("", "O 12 12 11") { Color = Color.FromHex(color) };

    private static IconShape FitOnDisc(IconShape icon) => icon with { Zoom = 0.66f, Pen = 2.5f };
}
