/*
 * Keeps each need as a Clock that ends a day after filling, so its value falls with time and no
 * job has to lower it.
 */
using Kobura.Server.Data;

namespace Kobura.Server.SmallAvatars;

/// <summary>Needs of small avatars. A filled need brings more experience and is empty again after a day.</summary>
public sealed class Needs(KoburaDb db)
{
    public const string Friendship = "love", Fun = "fun";

    public const int Full = 1000;

    private static readonly TimeSpan TimeUntilEmpty = TimeSpan.FromDays(1);

    public async Task<int> Value(Player player, string need)
    {
        var ends = (await db.Set<Clock>().FindAsync(player.Id, need))?.Ends ?? default;
        // Six hours left give 0.25 * 1000 = 250. A missing clock has the earliest date as its end,
        // which clamps to 0.
        return (int)Math.Clamp((ends - DateTime.UtcNow) / TimeUntilEmpty * Full, 0, Full);
    }

    /// <summary>
    /// Only changes the context; the caller has to save.
    /// </summary>
    public async Task Fill(long playerId, string need)
    {
        if (await db.Set<Clock>().FindAsync(playerId, need) is not { } clock)
        {
            db.Add(clock = new Clock { PlayerId = playerId, Name = need });
        }

        clock.Ends = DateTime.UtcNow + TimeUntilEmpty;
    }

    /// <summary>
    /// Averages both needs and rounds down: 1000 and 250 give 62.
    /// </summary>
    public async Task<int> ExperienceBonusPercent(Player player) =>
        (await Value(player, Friendship) + await Value(player, Fun)) * 100 / (2 * Full);
}
