using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server;

/// <summary>
/// Whoever can't wait for an egg may set the clock of their machine ahead, and back again. All who played there meanwhile would wait for as long
/// as it was ahead: a year, perhaps. So their waits get shorter by that.
/// </summary>
internal sealed class SetBackClock : IServerPart
{
    /// <summary>No ban lasts longer, but for those that last for good.</summary>
    private const int LongestBan = 7, ForGood = 10_000;

    public void Prepare(IServiceProvider services)
    {
        var (db, now) = (services.GetRequiredService<KoburaDb>(), DateTime.UtcNow);
        int today = PlayDays.Day(now), ahead = (db.Players.Max(static p => (int?)p.LastDay) ?? 0) - today;
        if (ahead <= 0)
        {
            return;
        }

        var (ban, forGood) = (now.AddDays(LongestBan), now.AddDays(ForGood));
        db.Set<Clock>().Where(c => c.Ends > now).ExecuteUpdate(set => set.SetProperty(static c => c.Ends, c => c.Ends.AddDays(-ahead)));
        db.Set<Nest>().Where(n => n.NextEgg > now).ExecuteUpdate(set => set.SetProperty(static n => n.NextEgg, n => n.NextEgg.AddDays(-ahead)));
        db.Set<Egg>().Where(e => e.Ready > now).ExecuteUpdate(set => set.SetProperty(static e => e.Ready, e => e.Ready.AddDays(-ahead)));
        db.Set<CardRival>().Where(r => r.Ready > now).ExecuteUpdate(set => set.SetProperty(static r => r.Ready, r => r.Ready!.Value.AddDays(-ahead)));
        db.Players.Where(p => p.NextClaim > now).ExecuteUpdate(set => set.SetProperty(static p => p.NextClaim, p => p.NextClaim.AddDays(-ahead)));
        db.Players.Where(p => p.BanEnds > ban && p.BanEnds < forGood).ExecuteUpdate(set => set.SetProperty(static p => p.BanEnds, ban));
        db.Players.Where(p => p.ChatBanEnds > ban && p.ChatBanEnds < forGood).ExecuteUpdate(set => set.SetProperty(static p => p.ChatBanEnds, ban));
        db.Players.Where(p => p.LastDay > today).ExecuteUpdate(set => set.SetProperty(static p => p.LastDay, today));
    }
}
