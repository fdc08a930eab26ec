using System.Linq.Expressions;
using Kobura.Server.Accounts;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server;

/// <summary>
/// Whoever can't wait for an egg may set the clock of their machine ahead, and back again. All who played there meanwhile would wait for as long
/// as it was ahead: a year, perhaps. So their waits get shorter by that, and what they did then is of today.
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

        KeepRows(db, now);
        var (ban, forGood) = (now.AddDays(LongestBan), now.AddDays(ForGood));
        Earlier<Clock>(nameof(Clock.Ends), static c => c.Name != PlayDays.InRowBefore);
        Earlier<Nest>(nameof(Nest.NextEgg));
        Earlier<Egg>(nameof(Egg.Ready));
        Earlier<CardRival>(nameof(CardRival.Ready));
        Earlier<Player>(nameof(Player.NextClaim));

        // What has happened counts by its time, too: for trust, for what a day allows, for whose a name is.
        Earlier<Player>(nameof(Player.Created));
        Earlier<OldName>(nameof(OldName.Until));
        Earlier<SentLetter>(nameof(SentLetter.Sent));
        Earlier<RoomName>(nameof(RoomName.Given));
        Earlier<Backup>(nameof(Backup.Saved));
        Earlier<CardMatch>(nameof(CardMatch.Until));
        Earlier<CardMatch>(nameof(CardMatch.Ended));
        db.Players.Where(p => p.BanEnds > ban && p.BanEnds < forGood).ExecuteUpdate(set => set.SetProperty(static p => p.BanEnds, ban));
        db.Players.Where(p => p.ChatBanEnds > ban && p.ChatBanEnds < forGood).ExecuteUpdate(set => set.SetProperty(static p => p.ChatBanEnds, ban));
        db.Players.Where(p => p.LastDay > today).ExecuteUpdate(set => set.SetProperty(static p => p.LastDay, today));

        void Earlier<T>(string time, Expression<Func<T, bool>>? which = null)
            where T : class => db.Set<T>().Where(which ?? (static _ => true)).Where(r => EF.Property<DateTime?>(r, time) > now && EF.Property<DateTime?>(r, time) < forGood)
                .ExecuteUpdate(set => set.SetProperty(r => EF.Property<DateTime?>(r, time), r => EF.Property<DateTime?>(r, time)!.Value.AddDays(-ahead)));
    }

    /// <summary>Or it is now that the clock is wrong, such as with an empty battery: days in a row would be lost as soon as somebody sets it right.</summary>
    private static void KeepRows(KoburaDb db, DateTime now)
    {
        foreach (var row in db.Set<Clock>().Where(c => c.Name == PlayDays.InRow && c.Ends > now).AsNoTracking().ToList())
        {
            var kept = db.Find<Clock>(row.PlayerId, PlayDays.InRowBefore) ?? db.Add(new Clock { PlayerId = row.PlayerId, Name = PlayDays.InRowBefore }).Entity;
            kept.Ends = kept.Ends > row.Ends ? kept.Ends : row.Ends;
        }

        db.SaveChanges();
    }
}
