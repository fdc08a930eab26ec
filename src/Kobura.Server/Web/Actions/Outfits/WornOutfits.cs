using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

internal static class WornOutfits
{
    /// <summary>Base64 of the look; empty if the game sent none.</summary>
    public static async Task<string> ReadEquipment(this Closet closet, Ask ask)
    {
        if (ask.Optional("equipment", LookRecord.MostBase64Characters).Length == 0)
        {
            return "";
        }

        string look = Encoding.UTF8.GetString(Convert.FromBase64String(ask.Base64("equipment", LookRecord.MostBase64Characters)));
        string clean = await closet.Clean(ask.Player.Id, ask.Edition, look) ?? throw new Refusal("This look can't be read");
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(clean));
    }

    /// <summary>Cleans the look again, since one that was stored long ago can contain a former name of the player.</summary>
    public static string EquipmentForOthers(string worn) => worn.Length == 0 ? ""
        : Convert.ToBase64String(Encoding.UTF8.GetBytes(LookRecord.RemoveLocalThings(LookRecord.Clean(Encoding.UTF8.GetString(Convert.FromBase64String(worn))) ?? "{}")));

    public static async Task<PlayerRecord> RecordOf(this KoburaDb db, Ask ask) =>
        await db.Records.FindAsync(ask.Player.Id, ask.Edition)
        ?? db.Records.Add(new PlayerRecord { PlayerId = ask.Player.Id, Edition = ask.Edition, Seen = DateTime.UtcNow }).Entity;
}
