using Kobura.Engine;

namespace Kobura.Game.Economy;

/// <summary>What players earn and spend. Each kind has one icon, wherever it is shown.</summary>
/// <param name="Icon">In the theme.</param>
/// <param name="Use">Says in a short line what it is and what it is for: the tip of whatever shows how much there is.</param>
public sealed record Currency(string Icon, string Use)
{
    public static readonly Currency Loyalty = new("star", "Loyalty points: they buy clothes and skills");

    public static readonly Currency Points = new("unlock", "Unlock points: they buy special unlocks");

    public static readonly Currency Spins = new("wheel", "Spins: each turns the wheel of fortune once");

    /// <summary>Money of small avatars.</summary>
    public static readonly Currency Gold = new("coin", "Gold: it buys surprises for your bag"), Gems = new("gem", "Gems: they buy uniforms, strength and a larger bag");

    /// <summary>A label for how much of it the player has.</summary>
    public Label Balance(string name) => new() { Name = name, Rich = true, Verbatim = true, Bold = true, Wrap = false, Tip = Use };

    /// <summary>An amount for a label with rich text.</summary>
    public string Text(int amount) => $"<icon={Icon}> {amount:N0}";
}
