using Kobura.Game.Multiplayer;
using Kobura.Protocol.Pets;

namespace Kobura.Game.Rides;

/// <summary>
/// A player has exactly these pets along. Each game moves them itself; their places aren't sent.
/// </summary>
/// <param name="Waits">They stay where they are until they are called.</param>
[Deed(PetRules.Deed, Stays = true)]
public sealed record BringPets(string[] Kinds, string[] Names, int[] Sizes, bool Waits) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (Kinds.Length <= PetRules.Most && Names.Length == Kinds.Length && Sizes.Length == Kinds.Length)
        {
            by.Avatar?.Object.Get<PetOwner>()?.Show([.. Kinds.Select((k, i) => new Pet(k, Names[i], Sizes[i])).Where(static p => p.IsReal)], Waits);
        }
    }
}
