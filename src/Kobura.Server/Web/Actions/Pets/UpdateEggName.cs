/*
 * Renames one of the player's eggs; the reply carries the name that PetNames chose, which the game
 * should show.
 */
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Renames an egg. Fields: "eggId", "eggName". Reply: OK†message†name.</summary>
public sealed class UpdateEggName(Nests nests, PetNames names) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var it = await nests.Egg(ask.Player, ask);
        it.Name = names.Choose(ask.Text("eggName"));
        return Reply.Ok("Renamed", it.Name);
    }
}
