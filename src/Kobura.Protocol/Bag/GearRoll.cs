namespace Kobura.Protocol.Bag;

/// <summary>What makes one thing better than another of its kind.</summary>
/// <param name="Damage">Added to its damage.</param>
/// <param name="Critical">Added to a lucky hit.</param>
/// <param name="Chance">Percent of hits that are lucky.</param>
public sealed record GearRoll(int Damage, int Critical, int Chance, int Fire, int Electro, int Light, int Ice)
{
    /// <summary>The highest value of each.</summary>
    public const int Best = 24;

    /// <summary>From 0 for plain to 7 for the rarest.</summary>
    public int Rarity => Math.Min(7, (Damage + Critical + (Chance / 2) + Fire + Electro + Light + Ice) / 6);
}
