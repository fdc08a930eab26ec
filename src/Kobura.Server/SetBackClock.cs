using System.Globalization;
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
public sealed class SetBackClock : IServerPart
{
    /// <summary>No ban lasts longer, but for those that last for good.</summary>
    private const int LongestBan = 7, ForGood = 10_000;

    public void Prepare(IServiceProvider services)
    {
        var (db, now) = (services.GetRequiredService<KoburaDb>(), services.GetRequiredService<TimeProvider>().GetUtcNow().UtcDateTime);
        int today = PlayDays.Day(now), ahead = (db.Players.Max(static p => (int?)p.LastDay) ?? 0) - today;
        if (ahead <= 0 || now < Made(db))
        {
            return;
        }

        var (ban, forGood) = (now.AddDays(LongestBan), now.AddDays(ForGood));
        Earlier<Clock>(nameof(Clock.Ends));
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

        void Earlier<T>(string time)
            where T : class => db.Set<T>().Where(r => EF.Property<DateTime?>(r, time) > now && EF.Property<DateTime?>(r, time) < forGood)
                .ExecuteUpdate(set => set.SetProperty(r => EF.Property<DateTime?>(r, time), r => EF.Property<DateTime?>(r, time)!.Value.AddDays(-ahead)));
    }

    /// <summary>
    /// When the server's newest tables were. A machine that has forgotten the time begins years before that, and is soon set right: then nothing was ahead,
    /// and everybody's days in a row would end.
    /// </summary>
    private static DateTime Made(KoburaDb db) => DateTime.ParseExact(db.Database.GetMigrations().Last()[..14], "yyyyMMddHHmmss", CultureInfo.InvariantCulture);
}
