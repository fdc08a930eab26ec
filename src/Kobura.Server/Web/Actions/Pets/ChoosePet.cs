using Kobura.Server.Pets;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Lets a pet follow the player, or stay at home if it follows already. Field: "petid". Reply: OK†message†place (1, 2 or empty), or SLOTS_FULL†message.
/// </summary>
public sealed class ChoosePet(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var pet = await nests.Pet(ask.Player, ask);
        if (pet.Slot > 0)
        {
            pet.Slot = 0;
            return Reply.Ok("Your pet stays at home", "");
        }

        var taken = await nests.Pets(ask.Player).Where(static p => p.Slot > 0).Select(static p => p.Slot).ToListAsync();
        int free = Enumerable.Range(1, Nests.MostFollowingPets).FirstOrDefault(i => !taken.Contains(i));
        if (free == 0)
        {
            return Reply.Fields("SLOTS_FULL", "Two pets follow you already");
        }

        pet.Slot = free;
        return Reply.Ok("Your pet follows you", Nests.Text(free));
    }
}
