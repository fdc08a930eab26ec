/*
 * Loads the card designs from a text table and turns them into the cards that battles use. The
 * table is read on the first use of All: each block's name is a rarity, and Read makes a design of
 * each line. Find looks up a key in a dictionary built from the same list, and ToCard makes a new
 * card on each call.
 */
using System.Globalization;
using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Cards;

/// <param name="Sides">Values of the four sides, clockwise from the top.</param>
/// <param name="Badges">Surprises that the card profits from, or <see cref="SurpriseType.resistant"/>.</param>
/// <param name="Picture">The card's picture: a kind and a name.</param>
public sealed record CardDesign(
    string Key, string Name, RarityType Rarity, IReadOnlyList<int> Sides, IReadOnlyList<SurpriseType> Badges, bool IsStarterCard, string Picture)
{
    private const string First = "first";

    private static readonly Lazy<IReadOnlyList<CardDesign>> Table = new(static () =>
        [.. from block in TextTable.Read("cards", "server").Blocks from line in block.Lines select Read(Enum.Parse<RarityType>(block.Name), line)]);

    /// <summary>
    /// A key that occurs twice makes ToDictionary throw, and Lazy keeps that exception, so later
    /// calls of Find fail too.
    /// </summary>
    private static readonly Lazy<Dictionary<string, CardDesign>> ByKey = new(static () => All.ToDictionary(static c => c.Key));

    public static IReadOnlyList<CardDesign> All => Table.Value;

    /// <summary>
    /// Computed once from the constructor's sides; a copy made by "with" and other sides would keep
    /// the old sum.
    /// </summary>
    public int Power { get; } = Sides.Sum();

    public static CardDesign? Find(string key) => ByKey.Value.GetValueOrDefault(key);

    /// <summary>
    /// Sides run clockwise, so index 1 is right and 3 is left. The rarity counts from 1 here:
    /// COMMON gives 1, SUPER_LEGENDARY 6.
    /// </summary>
    public TCG_JSONCard ToCard() => new()
    {
        card_name = Name,
        card_key = Key,
        card_power = Power,
        card_rarity = Rarity.ToString(),
        card_type = Picture.Split(' ')[0],
        rarity_power = (int)Rarity + 1,
        value_top = Sides[0],
        value_right = Sides[1],
        value_down = Sides[2],
        value_left = Sides[3],
        surprise_bomb = Has(SurpriseType.bomb),
        surprise_fire = Has(SurpriseType.fire),
        surprise_luck = Has(SurpriseType.luck),
        surprise_lightning = Has(SurpriseType.lightning),
        surprise_resistance = Has(SurpriseType.resistant),
    };

    private int Has(SurpriseType badge) => Badges.Contains(badge) ? 1 : 0;

    private static CardDesign Read(RarityType rarity, TextLine line)
    {
        // "first" marks a starter card and isn't a SurpriseType, so it is taken out before
        // Enum.Parse, which throws on unknown names.
        string[] marks = line[3].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int[] sides = [.. line[2].Split(' ').Select(static s => int.Parse(s, CultureInfo.InvariantCulture))];
        return sides.Length == 4
            ? new(line[0], line[1], rarity, sides, [.. marks.Where(static m => m != First).Select(Enum.Parse<SurpriseType>)], marks.Contains(First), line[4])
            : throw line.Fault("needs four sides");
    }
}
