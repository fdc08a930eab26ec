namespace Kobura.Game.Player;

/// <summary>One entry of the action menu's list.</summary>
/// <param name="Text">What players read.</param>
/// <param name="Use">Called when it is chosen.</param>
/// <param name="Icon">Its icon in the theme; empty for none.</param>
/// <param name="Note">A quieter word at its end, such as how far away it is.</param>
public sealed record ActionRow(string Text, Action Use, string Icon = "", string Note = "")
{
    /// <summary>The list to which it leads, if it leads to one. The way back comes by itself.</summary>
    public Func<IReadOnlyList<ActionRow>>? Rows { get; init; }

    /// <summary>For what the player switches on and off, or chooses among others: a tick stands before it while it is on.</summary>
    public Func<bool> IsOn { get; init; } = static () => false;

    /// <summary>What it does, as a tip; empty where the text says that.</summary>
    public string Tip { get; init; } = "";

    /// <summary>True for names and what players wrote: the same in every language.</summary>
    public bool Verbatim { get; init; }

    public static ActionRow To(string text, Func<IReadOnlyList<ActionRow>> rows, string icon = "") => new(text, static () => { }, icon) { Rows = rows };
}
