/*
 * Checks a ready line, which arrives as an index and a string, and posts the matching text to Chat
 * under the sender's account. The deed then goes on unchanged, still with the index. Shape and
 * range are checked first, then the rate, so a refused line is never posted.
 */
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Protocol.Texts;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Rooms;

/// <summary>Keeps the ready lines that players say to their room, in case that somebody is reported: they ask and answer, too.</summary>
internal sealed class ReadyLineGuard(IServiceScopeFactory scopes, RateLimits rates) : IDeedGuard
{
    /// <summary>
    /// A game names a line by its position here, so reordering the table changes what an index
    /// means.
    /// </summary>
    private static readonly string[] Lines = [.. TextTable.Read("quick-lines").Rows.Select(static row => row.Text)];

    public string Of => RoomLine.ReadyDeed;

    public bool IsForAll => true;

    public async Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        // If there were 40 lines, 0 to 39 would pass, and -1 or 40 would be malformed.
        if (!Values.TryUnpack(told, out object?[]? values) || values is not [int line, string { Length: <= RoomLimits.Name }]
            || line < 0 || line >= Lines.Length || who.Room is null)
        {
            return (RoomRefusal.Malformed, told);
        }

        if (!LineGuard.MaySay(rates, who, told.Length))
        {
            return (RoomRefusal.TooFast, told);
        }

        // Read before the first await, so that a change during the wait doesn't affect the post.
        var (place, cameIn) = (who.Place, who.CameIn);
        var scope = scopes.CreateAsyncScope();
        await using (scope)
        {
            await scope.ServiceProvider.GetRequiredService<Changes>().Make(who.Account, async () =>
            {
                await scope.ServiceProvider.GetRequiredService<Chat>().Post(who.Account, Lines[line], place, here: cameIn);
                return true;
            });
        }

        return (RoomRefusal.None, told);
    }
}
