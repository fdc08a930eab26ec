/*
 * Cleans the look that leads a clothes deed or the data of a new avatar, using Closet from a scope
 * made for that one call.
 */
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Economy;

namespace Kobura.Server.Rooms;

/// <summary>Removes impossible values and locked clothes from the looks that players send each other in rooms.</summary>
internal sealed class LookGuard(IServiceScopeFactory scopes) : IDeedGuard
{
    public string CheckedName => LookRecord.ClothesDeed;

    public string Template => LookRecord.Avatar;

    public async Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        // Only the first value has to be a look; any that follow aren't checked and are packed
        // again as they came.
        if (!Values.TryUnpack(told, out object?[]? values) || values is not [string look, ..])
        {
            return (RoomRefusal.Malformed, told);
        }

        var scope = scopes.CreateAsyncScope();
        await using (scope)
        {
            string? clean = await scope.ServiceProvider.GetRequiredService<Closet>().Clean(who.Account, who.Lobby?.Edition ?? "", look);
            // A null from Closet refuses the whole deed, and the changed array is then dropped.
            values[0] = clean is null ? null : LookRecord.RemoveLocalThings(clean);
            return clean is null ? (RoomRefusal.Malformed, told) : (RoomRefusal.None, Values.Pack(values));
        }
    }
}
