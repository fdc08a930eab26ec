using Kobura.Game.Multiplayer;
using Kobura.Protocol.Pets;

namespace Kobura.Game.Rides;

/// <summary>The list of pets that accompany a player. Each player's game moves the pets itself.</summary>
/// <param name="Waits">Whether the pets stay in their place until the player calls them.</param>
[Deed(PetRules.Deed, Stays = true)]
public sealed record BringPets(string[] Kinds, string[] Names, int[] Sizes, bool Waits) : RoomDeed
{
    public override void Happen(Doer by)
    {
        if (Kinds.Length <= PetRules.MostPets && Names.Length == Kinds.Length && Sizes.Length == Kinds.Length)
        {
            by.Avatar?.Object.Get<PetOwner>()?.Show([.. Kinds.Select((k, i) => new Pet(k, Names[i], Sizes[i])).Where(static p => p.IsReal)], Waits);
        }
    }
}
