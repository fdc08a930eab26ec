using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Rooms;

/// <summary>Cleans what players write to their room, keeps it for moderators, and stops what may not be said.</summary>
internal sealed class LineGuard(IServiceScopeFactory scopes, RateLimits rates) : IDeedGuard
{
    /// <summary>
    /// Bytes of lines that one network can leave here in a day, more than a thousand players say. Accounts made for it would fill the disk. Once they have,
    /// each player has some thousand lines of their own.
    /// </summary>
    private const int MostInDay = 100_000_000, OwnInDay = 200_000;

    /// <summary>Lines of a player that are read in a minute, and so many at once; no game sends more. Everybody else's work waits while the database looks.</summary>
    private const int MostInMinute = 60, MostAtOnce = 10;

    public string Of => RoomLine.Deed;

    public bool IsForAll => true;

    /// <summary>Whether the player may say one more line, however it is written.</summary>
    public static bool MaySay(RateLimits rates, Visitor who, int bytes) =>
        rates.Allows($"line {who.Account}", MostAtOnce, MostInMinute, TimeSpan.FromMinutes(1))
        && (rates.Allows($"lines {who.Network}", MostInDay, MostInDay, TimeSpan.FromDays(1), bytes)
            || rates.Allows($"own lines {who.Account}", OwnInDay, OwnInDay, TimeSpan.FromDays(1), bytes));

    /// <summary>The same values with a clean text in front.</summary>
    public async Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        if (!Values.TryUnpack(told, out object?[]? values) || values is not [string text, string color] || text.Length > RoomLine.LongestWithTags || color.Length > RoomLimits.Name
            || who.Room is null)
        {
            return (RoomRefusal.Malformed, told);
        }

        if (!MaySay(rates, who, told.Length))
        {
            return (RoomRefusal.TooFast, told);
        }

        var scope = scopes.CreateAsyncScope();
        await using (scope)
        {
            var (status, clean) = await scope.ServiceProvider.GetRequiredService<Chat>()
                .Take(who.Account, new ChatDraft(text, who.Lobby?.Edition ?? "") { Room = who.Place, Here = who.CameIn });
            if (status is ChatStatus.BadWord or ChatStatus.Contact)
            {
                who.Tell(c => c.TextRefused(status == ChatStatus.BadWord ? $"Watch your language! {clean}" : clean));
            }

            return status switch
            {
                ChatStatus.Ok => (RoomRefusal.None, Values.Pack([clean, color])),
                ChatStatus.BadWord or ChatStatus.Contact => (RoomRefusal.BadWords, told),
                ChatStatus.TooFast => (RoomRefusal.TooFast, told),
                ChatStatus.Empty or ChatStatus.TooLong => (RoomRefusal.Malformed, told),
                _ => (RoomRefusal.Banned, told),
            };
        }
    }
}
