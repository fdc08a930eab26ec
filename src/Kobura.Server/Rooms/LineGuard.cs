/*
 * Checks a written line before the room gets it. Clean unpacks the text and its color, submits the
 * text to Chat and turns the status into a refusal. Only an accepted line is packed anew, with the
 * cleaned text; a refused one returns the data as it came.
 */
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Social;

namespace Kobura.Server.Rooms;

/// <summary>Refuses or cleans lines that players write to their room, and keeps them for moderators.</summary>
internal sealed class LineGuard(IServiceScopeFactory scopes) : IDeedGuard
{
    public string CheckedName => RoomLine.Deed;

    public bool IsForAll => true;

    public async Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        // Needs exactly two strings within their limits, and a sender who is in a room.
        if (!Values.TryUnpack(told, out object?[]? values) || values is not [string { Length: <= RoomLine.MostLettersWithTags } text, string { Length: <= RoomLimits.MostNameCharacters } color]
            || who.Room is null)
        {
            return (RoomRefusal.Malformed, told);
        }

        // The guard is created once and outlives any request, so each line gets its own scope for
        // its services.
        var scope = scopes.CreateAsyncScope();
        await using (scope)
        {
            var (status, clean) = await scope.ServiceProvider.GetRequiredService<Chat>()
                .Submit(who.Account, new ChatDraft(text, who.Lobby?.Edition ?? "") { Room = who.ChatRoom });
            if (status is ChatStatus.BadWord or ChatStatus.ContactDetails)
            {
                who.Tell(c => c.TextRefused(status == ChatStatus.BadWord ? $"Watch your language or you will get banned from FREE CHAT! {clean}" : clean));
            }

            // A status that isn't named here is refused as a ban.
            return status switch
            {
                ChatStatus.Ok => (RoomRefusal.None, Values.Pack([clean, color])),
                ChatStatus.BadWord or ChatStatus.ContactDetails => (RoomRefusal.BadWords, told),
                ChatStatus.Empty or ChatStatus.TooLong => (RoomRefusal.Malformed, told),
                _ => (RoomRefusal.Banned, told),
            };
        }
    }
}
