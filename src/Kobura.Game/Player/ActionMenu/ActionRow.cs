namespace Kobura.Game.Player;

/// <param name="Icon">The row's icon in the theme; empty for none.</param>
/// <param name="Note">A short note at the end of the row, such as a distance.</param>
public sealed record ActionRow(string Text, Action Use, string Icon = "", string Note = "")
{
    /// <summary>The list to which the row leads.</summary>
    public Func<IReadOnlyList<ActionRow>>? Rows { get; init; }

    public Func<bool> IsTicked { get; init; } = static () => false;

    public string Tip { get; init; } = "";

    /// <summary>Whether the text stays untranslated.</summary>
    public bool Verbatim { get; init; }

    public static ActionRow To(string text, Func<IReadOnlyList<ActionRow>> rows, string icon = "") => new(text, static () => { }, icon) { Rows = rows };
}
