using Kobura.Server.Data;

namespace Kobura.Server.Accounts;

/// <summary>The player's last clothes in edition QEV, for machines that have no clothes stored.</summary>
internal sealed class HeroLook(KoburaDb db) : IProfilePart
{
    public async Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (edition == "QEV" && await db.Records.FindAsync(player.Id, edition) is { Equipment.Length: > 0 } record)
        {
            profile["qev_outfit_base64"] = record.Equipment;
        }
    }
}
