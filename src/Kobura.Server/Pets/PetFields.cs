/*
 * Adds the pet records to a player's profile, but only for the edition QZ. The list is cut because
 * Records returns all pets, even above MostPets.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;

namespace Kobura.Server.Pets;

internal sealed class PetFields(Nests nests) : IProfilePart
{
    public async Task AddTo(Dictionary<string, object> profile, Player player, string edition)
    {
        if (edition == "QZ" && (await nests.Records(player)) is { } pets)
        {
            profile["eggPets"] = pets.Take(Nests.MostPets);
        }
    }
}
