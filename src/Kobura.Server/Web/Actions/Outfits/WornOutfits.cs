using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>What players wear now, for others to see.</summary>
internal static class WornOutfits
{
    private const int Longest = 100_000;

    /// <summary>The record that the field "equipment" holds as Base64; empty if the game sent none.</summary>
    public static string Worn(this Ask ask) => ask.Optional("equipment", Longest).Length > 0 ? ask.Base64("equipment", Longest) : "";

    /// <summary>What the asked edition shows of the player, ready to be changed.</summary>
    public static async Task<PlayerRecord> RecordOf(this KoburaDb db, Ask ask) =>
        await db.Records.FindAsync(ask.Player.Id, ask.Edition).ConfigureAwait(false)
        ?? db.Records.Add(new PlayerRecord { PlayerId = ask.Player.Id, Edition = ask.Edition, Seen = DateTime.UtcNow }).Entity;
}
