namespace Kobura.Protocol.Bag;

/// <param name="Critical">Additional damage of a lucky hit.</param>
/// <param name="Chance">Percent of hits that are lucky.</param>
public sealed record GearRoll(int Damage, int Critical, int Chance, int Fire, int Electro, int Light, int Ice)
{
    public const int MostQuality = 24;

    /// <summary>Rarity from 0 for plain to 7 for the rarest.</summary>
    public int Rarity => Math.Min(7, (Damage + Critical + (Chance / 2) + Fire + Electro + Light + Ice) / 6);
}
