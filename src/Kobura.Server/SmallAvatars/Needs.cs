using Kobura.Server.Data;

namespace Kobura.Server.SmallAvatars;

/// <summary>Needs of small avatars. A filled need brings more experience and is empty again after a day.</summary>
public sealed class Needs(KoburaDb db)
{
    public const string Friendship = "love", Fun = "fun";

    public const int Full = 1000;

    /// <summary>Time in which a full need becomes empty.</summary>
    private static readonly TimeSpan Lasts = TimeSpan.FromDays(1);

    /// <summary>How full a need is, from 0 to <see cref="Full"/>.</summary>
    public async Task<int> Value(Player player, string need)
    {
        var ends = (await db.Set<Clock>().FindAsync(player.Id, need))?.Ends ?? default;
        return (int)Math.Clamp((ends - DateTime.UtcNow) / Lasts * Full, 0, Full);
    }

    public async Task Fill(long playerId, string need)
    {
        if (await db.Set<Clock>().FindAsync(playerId, need) is not { } clock)
        {
            db.Add(clock = new Clock { PlayerId = playerId, Name = need });
        }

        clock.Ends = DateTime.UtcNow + Lasts;
    }

    /// <summary>Percent of additional experience that the player gets for filled needs.</summary>
    public async Task<int> Bonus(Player player) =>
        (await Value(player, Friendship) + await Value(player, Fun)) * 100 / (2 * Full);
}
