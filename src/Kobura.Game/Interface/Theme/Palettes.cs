using Kobura.Engine;

namespace Kobura.Game.Interface;

/// <summary>The colours of each edition. A new edition needs one more entry here.</summary>
public static class Palettes
{
    public static readonly EditionColors QZ = new("QZ")
    {
        Main = Color.FromHex("#DB4B86"),
        Soft = Color.FromHex("#FDE3EC"),
        Surface = Color.FromHex("#FFFCFA"),
        Inset = Color.FromHex("#F7EFF1"),
        Line = Color.FromHex("#EBDDE2"),
        Ink = Color.FromHex("#43304A"),
        QuietInk = Color.FromHex("#84728A"),
    };

    public static readonly EditionColors KX = new("KX")
    {
        Main = Color.FromHex("#1D9A74"),
        Soft = Color.FromHex("#DAF3E6"),
        Surface = Color.FromHex("#FDFEFA"),
        Inset = Color.FromHex("#EEF4EC"),
        Line = Color.FromHex("#DAE5D8"),
        Ink = Color.FromHex("#23403C"),
        QuietInk = Color.FromHex("#667F79"),
    };

    public static IReadOnlyList<EditionColors> All { get; } = [QZ, KX];

    /// <summary>The palette of an edition by its code; that of QZ if it has none of its own.</summary>
    public static EditionColors Of(string edition) => All.FirstOrDefault(p => p.Edition == edition) ?? QZ;
}
