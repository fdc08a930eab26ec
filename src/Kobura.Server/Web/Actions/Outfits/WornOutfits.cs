using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Data;
using Kobura.Server.Economy;

namespace Kobura.Server.Web.Actions;

/// <summary>What players wear now, for others to see.</summary>
internal static class WornOutfits
{
    /// <summary>
    /// Base64 of the record that the field "equipment" holds, without what the player can't wear; empty if the game sent none.
    /// </summary>
    public static async Task<string> Worn(this Closet closet, Ask ask)
    {
        if (ask.Optional("equipment", LookRecord.LongestBase64).Length == 0)
        {
            return "";
        }

        string look = Encoding.UTF8.GetString(Convert.FromBase64String(ask.Base64("equipment", LookRecord.LongestBase64)));
        string clean = await closet.Clean(ask.Player.Id, ask.Edition, look) ?? throw new Refusal("This look can't be read");
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(clean));
    }

    /// <summary>The same record as others may read it. Those that were kept long ago can hold the name of that time.</summary>
    public static string Told(string worn) => worn.Length == 0 ? ""
        : Convert.ToBase64String(Encoding.UTF8.GetBytes(LookRecord.Told(LookRecord.Clean(Encoding.UTF8.GetString(Convert.FromBase64String(worn))) ?? "{}")));

    /// <summary>What the asked edition shows of the player, ready to be changed.</summary>
    public static async Task<PlayerRecord> RecordOf(this KoburaDb db, Ask ask) =>
        await db.Records.FindAsync(ask.Player.Id, ask.Edition)
        ?? db.Records.Add(new PlayerRecord { PlayerId = ask.Player.Id, Edition = ask.Edition, Seen = DateTime.UtcNow }).Entity;
}
