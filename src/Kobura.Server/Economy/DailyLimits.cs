using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Economy;

/// <summary>The database counts today's uses, since a server inside the game often restarts.</summary>
public sealed class DailyLimits(KoburaDb db)
{
    /// <summary>Names of the limits for reading tips, which earns a turn of the prize wheel or an unlock point.</summary>
    public const string Wheel = "video", UnlockPoint = "point";

    public const string LimitMessage = "That was enough for today, come back tomorrow";

    private const int UsualDailyLimit = 10;

    public async Task<int> UsesLeft(Player player, string name, int most = UsualDailyLimit)
    {
        int today = PlayDays.DaysSince1970(DateTime.UtcNow);
        return most - await db.Set<DailyUse>().Where(u => u.PlayerId == player.Id && u.Name == name && u.Day == today)
            .Select(static u => u.Count).FirstOrDefaultAsync();
    }

    /// <summary>Call it inside a transaction.</summary>
    public async Task Use(Player player, string name, int most = UsualDailyLimit)
    {
        int today = PlayDays.DaysSince1970(DateTime.UtcNow);
        var use = await db.Set<DailyUse>().SingleOrDefaultAsync(u => u.PlayerId == player.Id && u.Name == name);
        if (use is null)
        {
            use = new DailyUse { PlayerId = player.Id, Name = name };
            db.Add(use);
        }

        if (use.Day != today)
        {
            (use.Day, use.Count) = (today, 0);
        }

        if (use.Count >= most)
        {
            throw new Refusal(LimitMessage);
        }

        use.Count++;
    }
}
