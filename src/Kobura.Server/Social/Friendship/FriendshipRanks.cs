using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Friendship;

/// <summary>The highest rank that a player's bonds have ever had. It unlocks the rings and never falls.</summary>
internal static class FriendshipRanks
{
    private const string RankCounter = "friendshipRank";

    public static async Task<int> FriendshipRank(this KoburaDb db, long player)
    {
        var oldest = await db.Set<BondYes>().Where(b => b.PlayerId == player && b.IsBond).MinAsync(static b => (DateTime?)b.Since);
        int now = oldest is { } since ? BondRules.RankAfter((int)(DateTime.UtcNow - since).TotalDays) : 0;
        return Math.Max(now, (int)await db.Counted(player, RankCounter));
    }

    /// <summary>Call it before a bond ends.</summary>
    public static async Task KeepFriendshipRank(this KoburaDb db, long player)
    {
        int rank = await db.FriendshipRank(player);
        for (long kept = await db.Counted(player, RankCounter); kept < rank; kept++)
        {
            await db.Count(player, RankCounter);
        }
    }
}
