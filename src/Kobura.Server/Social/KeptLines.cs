using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social;

/// <summary>How much is kept of what each player has said, in case that somebody complains.</summary>
internal static class KeptLines
{
    /// <summary>
    /// So many, the newest, are read for a complaint, and as many of those to the whole school. With all others accounts that talk day and night would fill
    /// the disk, and everybody's changes would wait whenever the server looks through them.
    /// </summary>
    public const int Most = 2000;

    /// <summary>Texts that a player can show others in a day, more than anybody thinks of. So they push little out of what was said.</summary>
    public const int MostShown = 100;

    /// <summary>Forgets older ones of the player, if it is time again. Call it inside a transaction.</summary>
    public static async Task ForgetOldLines(this KoburaDb db, RateLimits rates, long player)
    {
        if (!rates.Allows($"old lines of {player}", 1, 1, TimeSpan.FromHours(1)))
        {
            return;
        }

        foreach (var own in db.LinesOf(player))
        {
            long last = await own.OrderByDescending(static m => m.Id).Skip(Most).Select(static m => m.Id).FirstOrDefaultAsync();
            await own.Where(m => m.Id <= last).ExecuteDeleteAsync();
        }
    }

    /// <summary>What the player said to the whole school, and all else: who talks there pushes out no threat that few have heard.</summary>
    public static IQueryable<ChatMessage>[] LinesOf(this KoburaDb db, long player)
    {
        var own = db.Set<ChatMessage>().Where(m => m.PlayerId == player);
        return [own.Where(static m => m.Room == "" || m.Room == ChatMessage.TakenAway), own.Where(static m => m.Room != "" && m.Room != ChatMessage.TakenAway)];
    }

    /// <summary>
    /// Keeps what others read of the player from now on: somebody may complain about it when it is changed or gone. Refuses what is too much for a day. Call it
    /// inside a transaction.
    /// </summary>
    public static async Task KeepShown(this KoburaDb db, RateLimits rates, long player, string text)
    {
        if (text.Length == 0)
        {
            return;
        }

        if (!rates.Allows($"shown by {player}", MostShown, MostShown, TimeSpan.FromDays(1)))
        {
            throw new Refusal("That was enough for today, come back tomorrow");
        }

        await db.ForgetOldLines(rates, player);
        db.Add(new ChatMessage { PlayerId = player, Text = text, Room = ChatMessage.Shown, Sent = DateTime.UtcNow });
    }
}
