using Kobura.Protocol.Texts;

namespace Kobura.Protocol.Bag;

/// <param name="Number">Number within the category, also used for the model.</param>
/// <param name="Armor">Number by which the thing lowers the damage of each hit on the player.</param>
/// <param name="Critical">Additional damage of a lucky hit.</param>
/// <param name="Experience">Additional experience in percent.</param>
public sealed record GearKind(GearCategory Category, int Number, string Name, int LeastDamage, int MostDamage, int Armor, int Critical, int Experience)
{
    private static readonly Lazy<Dictionary<string, GearKind>> Table = new(static () => TextTable.Read("gear", "server").Blocks
        .SelectMany(static block => block.Lines.Select(row => new GearKind(
            Enum.Parse<GearCategory>(block.Name, ignoreCase: true), row.Number(0), row[1], row.Number(2), row.Number(3), row.Number(4), row.Number(5), row.Number(6))))
        .ToDictionary(static kind => kind.Key));

    public static IReadOnlyCollection<GearKind> All => Table.Value.Values;

    /// <summary>The kind's name in saved bags, such as "Swords/3".</summary>
    public string Key => $"{Category}/{Number}";

    public bool IsTwoHanded => Category is GearCategory.BigSwords or GearCategory.BigAxes;

    public bool IsWeapon => Category is GearCategory.Swords or GearCategory.Axes or GearCategory.Daggers || IsTwoHanded;

    public int Cells => IsTwoHanded ? 3 : IsWeapon || Category == GearCategory.Shields ? 2 : 1;

    public static GearKind? Find(string key) => Table.Value.GetValueOrDefault(key);

    public bool Fits(BagPlace place) => place switch
    {
        BagPlace.Bag or BagPlace.New => true,
        BagPlace.Hand => IsWeapon,
        BagPlace.OtherHand => Category == GearCategory.Shields || (IsWeapon && !IsTwoHanded),
        BagPlace.Ring1 or BagPlace.Ring2 => Category == GearCategory.Rings,
        BagPlace.Amulet => Category == GearCategory.Amulets,
        BagPlace.Book => Category == GearCategory.Books,
        BagPlace.Gem => Category == GearCategory.Gems,
        BagPlace.Flower => Category == GearCategory.Flowers,
        BagPlace.Artefact => Category == GearCategory.Artefacts,
        _ => false,
    };
}
