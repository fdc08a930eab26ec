/*
 * Defines the colours of each edition, from which GameTheme.For derives its styles. Of finds a
 * palette by its edition name among those in All. A new palette must be added to All as well, or
 * Of will not find it.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public static class Palettes
{
    /// <summary>
    /// The default edition, used by GameTheme.Usual and as the fallback of Of. Like the other
    /// palettes it leaves Gold, Good and Bad unset, so those come from EditionColors itself.
    /// </summary>
    public static readonly EditionColors QZ = new("QZ")
    {
        Main = Color.FromHex("#DB4B86"),
        MainTint = Color.FromHex("#FDE3EC"),
        Surface = Color.FromHex("#FFFCFA"),
        Inset = Color.FromHex("#F7EFF1"),
        Line = Color.FromHex("#EBDDE2"),
        Ink = Color.FromHex("#43304A"),
        QuietInk = Color.FromHex("#84728A"),
    };

    public static readonly EditionColors KX = new("KX")
    {
        Main = Color.FromHex("#1D9A74"),
        MainTint = Color.FromHex("#DAF3E6"),
        Surface = Color.FromHex("#FDFEFA"),
        Inset = Color.FromHex("#EEF4EC"),
        Line = Color.FromHex("#DAE5D8"),
        Ink = Color.FromHex("#23403C"),
        QuietInk = Color.FromHex("#667F79"),
    };

    public static readonly EditionColors VW = new("VW")
    {
        Main = Color.FromHex("#7A55D1"),
        MainTint = Color.FromHex("#ECE4FD"),
        Surface = Color.FromHex("#FDFCFF"),
        Inset = Color.FromHex("#F1EDF9"),
        Line = Color.FromHex("#E0D8F0"),
        Ink = Color.FromHex("#352A52"),
        QuietInk = Color.FromHex("#74698F"),
    };

    public static readonly EditionColors YH = new("YH")
    {
        Main = Color.FromHex("#C96B1E"),
        MainTint = Color.FromHex("#FCE7D3"),
        Surface = Color.FromHex("#FFFDF9"),
        Inset = Color.FromHex("#F7F0E6"),
        Line = Color.FromHex("#ECDFCF"),
        Ink = Color.FromHex("#463322"),
        QuietInk = Color.FromHex("#857059"),
    };

    public static readonly EditionColors QVR = new("QVR")
    {
        Main = Color.FromHex("#B23A48"),
        MainTint = Color.FromHex("#F9DFE1"),
        Surface = Color.FromHex("#FFFCFB"),
        Inset = Color.FromHex("#F6EEED"),
        Line = Color.FromHex("#EADBD9"),
        Ink = Color.FromHex("#3D2A2E"),
        QuietInk = Color.FromHex("#7F6B6E"),
    };

    public static readonly EditionColors QEV = new("QEV")
    {
        Main = Color.FromHex("#2A78C2"),
        MainTint = Color.FromHex("#DCECFB"),
        Surface = Color.FromHex("#FBFDFF"),
        Inset = Color.FromHex("#ECF2F8"),
        Line = Color.FromHex("#D6E2EE"),
        Ink = Color.FromHex("#22364A"),
        QuietInk = Color.FromHex("#62778C"),
    };

    /// <summary>
    /// Must stay below the palettes: static initialisers run in the order of the text, so further
    /// up it would collect nulls.
    /// </summary>
    public static IReadOnlyList<EditionColors> All { get; } = [QZ, KX, VW, YH, QVR, QEV];

    /// <summary>
    /// The comparison is exact and respects case: "KX" finds its palette, while "kx" or an unknown
    /// name quietly gives QZ.
    /// </summary>
    public static EditionColors Of(string edition) => All.FirstOrDefault(p => p.Edition == edition) ?? QZ;
}
