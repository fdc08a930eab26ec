/*
 * Joins the rows of "goods" and the wardrobe's clothes that cost something into one dictionary,
 * read once when the class is first used. Find looks up a purchase there, while Closet checks worn
 * clothes against ClothesPrices.
 */
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Web;

namespace Kobura.Server.Economy;

/// <summary>Prices of things that players buy once and keep: the table "goods" and the wardrobe.</summary>
public static class PriceList
{
    /// <summary>
    /// Keeps clothes of price 0 too, as Closet must tell free clothes from unknown ones.
    /// </summary>
    public static IReadOnlyDictionary<string, int> ClothesPrices { get; } = WardrobeRows().ToDictionary(static row => row[0], static row => row.Number(3));

    /// <summary>
    /// A name that occurs twice, even once in each table, makes ToDictionary throw.
    /// </summary>
    public static IReadOnlyDictionary<string, Good> All { get; } = TextTable.Read("goods", "server").Rows
        .Select(static row => (Name: row[0], Good: new Good(row[1], row[2], row.Number(3), Enum.Parse<Currency>(row[4], ignoreCase: true), row[5])))
        .Concat(WardrobeRows().Where(static row => row.Number(3) > 0)
            .Select(static row => (Name: row[0], Good: new Good(Possession.Clothes, row[0], row.Number(3), Currency.Loyalty, $"\"{row[1]}\" is yours"))))
        .ToDictionary(static g => g.Name, static g => g.Good);

    /// <summary>Leaves out the header of each file.</summary>
    private static IEnumerable<TextLine> WardrobeRows() => TextTable.Read("wardrobe").Rows.Where(static row => row[3] != "price");

    public static Good Find(string name) => All.GetValueOrDefault(name) ?? throw new Refusal("This can't be bought");
}
