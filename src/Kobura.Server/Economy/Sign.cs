using Kobura.Protocol.Texts;

namespace Kobura.Server.Economy;

/// <summary>A sign that players can wear beside their name.</summary>
/// <param name="ID">Row of the sign in the table, from 1. Accounts store it, so the rows must keep their order.</param>
/// <param name="Stars">Runes that a player needs for the sign; in editions with small avatars, the level that the player needs.</param>
public sealed record Sign(int ID, int Stars, string Symbol)
{
    public const int AdminID = 1000;

    private static readonly (string Edition, Sign Sign)[] All =
    [
        .. TextTable.Read("runes", "server").Rows.Select(static (row, i) => (row.Cells.ElementAtOrDefault(2) ?? "", new Sign(i + 1, row.Number(0), row[1]))),
    ];

    public static IEnumerable<Sign> Of(string edition) => All.Where(s => s.Edition == (edition == "KX" ? edition : "")).Select(static s => s.Sign);

    public static string IconOf(int id) => id == AdminID ? "star-full" : Find(id)?.Symbol ?? "";

    public static int StarsOf(int id) => Find(id)?.Stars ?? 0;

    private static Sign? Find(int id) => All.FirstOrDefault(s => s.Sign.ID == id).Sign;
}
