/*
 * Checks what a visitor tells a room about their pets, and packs it again with cleaned names.
 * Anything but the four expected values, with one name for each kind and at most MostPets, is
 * malformed. Who may not chat has all names blanked, as a name could carry a message too.
 */
using Kobura.Protocol.Pets;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;

namespace Kobura.Server.Pets;

internal sealed class PetNamesGuard(PetNames names) : IDeedGuard
{
    public string CheckedName => PetRules.Deed;

    public Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade)
    {
        if (!Values.TryUnpack(told, out object?[] values) || values is not [string[] kinds, string[] called, int[] sizes, bool waits]
            || called.Length != kinds.Length || called.Length > PetRules.MostPets)
        {
            return Task.FromResult((RoomRefusal.Malformed, told));
        }

        string[] clean = [.. called.Select(name => who.MayChat ? names.Clean(name) : "")];
        return Task.FromResult((RoomRefusal.None, Values.Pack([kinds, clean, sizes, waits])));
    }
}
