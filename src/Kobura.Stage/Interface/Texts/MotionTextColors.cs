/*
 * Maps each DoColor to the fill and outline of a text, where IsDark picks the outline and also
 * decides the role of the canvas's labels, so a new dark colour belongs both in Of and in IsDark.
 */
using Kobura.Engine;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.Stage.Interface;

/// <summary>Colours of texts over the game. Each has an outline of the opposite brightness, so that it is readable everywhere.</summary>
public static class MotionTextColors
{
    public static readonly Color DarkOutline = Color.FromHex("#2B2233");

    private static readonly Color LightOutline = Color.FromHex("#FFFCFA");

    /// <summary>
    /// Blue has no case of its own: it gets the default, as does a value outside the enum.
    /// </summary>
    public static Color Of(DoColor color) => Color.FromHex(color switch
    {
        DoColor.DarkBlue => "#2F4FA8",
        DoColor.Red => "#FF8A80",
        DoColor.Orange => "#FFB65C",
        DoColor.DarkOrange => "#FF9350",
        DoColor.Yellow => "#FFE066",
        DoColor.Green => "#8FE3A5",
        DoColor.Grey => "#C3BCC9",
        DoColor.Ruby => "#FF7FA5",
        DoColor.LightGrey => "#E6E1EA",
        DoColor.Black => "#2B2233",
        DoColor.White => "#FFFFFF",
        DoColor.Lila => "#D3B0FF",
        _ => "#8CCBFF",
    });

    public static bool IsDark(DoColor color) => color is DoColor.DarkBlue or DoColor.Black;

    public static Color OutlineOf(DoColor color) => IsDark(color) ? LightOutline : DarkOutline;
}
