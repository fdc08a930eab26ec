using Kobura.Server.Pets;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Opens an egg. Field: "eggId". Reply: OK†message†kind†size†title†number in the <see cref="PetCatalogue"/>; NO_FREE_SLOT†message; or
/// NOT_SUCCEED†message, and the egg is gone.
/// </summary>
[Once]
public sealed class HatchEgg(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var egg = await nests.Egg(ask.Player, ask);
        return await nests.Pets(ask.Player).CountAsync() >= Nests.MostPets ? Reply.Fields("NO_FREE_SLOT", "All places for pets are taken: let one go first")
            : nests.Hatch(ask.Player, egg) is var (key, title, pet) ? Reply.Ok("It hatches!", key, Nests.Text(pet.Size), title, Nests.Text(pet.Number))
            : Reply.Fields("NOT_SUCCEED", "The egg was empty. More care helps the next one");
    }
}
