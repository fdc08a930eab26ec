/*
 * Describes each kind of money by an icon and a sentence on its use, as shared instances that
 * other code compares against, such as the bag when it chooses how to pay.
 */
using Kobura.Engine;

namespace Kobura.Game.Economy;

public sealed record Currency(string Icon, string Use)
{
    public static readonly Currency Loyalty = new("star", "Loyalty points: they buy clothes and skills");

    public static readonly Currency Points = new("unlock", "Unlock points: they buy special unlocks");

    public static readonly Currency Spins = new("wheel", "Spins: each turns the wheel of fortune once");

    /// <summary>Only editions with small avatars have this money.</summary>
    public static readonly Currency Gold = new("coin", "Gold: it buys surprises for your bag"), Gems = new("gem", "Gems: they buy uniforms, strength and a larger bag");

    public Label Balance(string name) => new() { Name = name, Rich = true, Verbatim = true, Bold = true, Wrap = false, Tip = Use };

    /// <summary>
    /// The separators follow the current culture: 1234 becomes 1,234 in English. The icon tag needs
    /// a rich label, as Balance makes.
    /// </summary>
    public string Text(int amount) => $"<icon={Icon}> {amount:N0}";
}
