namespace Kobura.Game.Economy;

/// <summary>What players earn and spend. Each kind has one name and one icon, wherever it is shown.</summary>
public sealed record Currency(string Name, string Icon)
{
    public static readonly Currency Loyalty = new("Loyalty points", "star");

    /// <summary>For special unlocks.</summary>
    public static readonly Currency Points = new("Unlock points", "unlock");

    public static readonly Currency Spins = new("Spins", "wheel");

    /// <summary>Money of small avatars.</summary>
    public static readonly Currency Gold = new("Gold", "coin"), Gems = new("Gems", "gem");

    /// <summary>An amount for a label with rich text.</summary>
    public string Text(int amount) => $"<icon={Icon}> {amount:N0}";
}
