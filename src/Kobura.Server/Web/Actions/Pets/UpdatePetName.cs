/*
 * Renames one of the player's pets; the reply carries the name that PetNames chose, which the game
 * should show.
 */
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Renames a pet. Fields: "petid", "petName". Reply: OK†message†name.</summary>
public sealed class UpdatePetName(Nests nests, PetNames names) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var it = await nests.Pet(ask.Player, ask);
        it.Name = names.Choose(ask.Text("petName"));
        return Reply.Ok("Renamed", it.Name);
    }
}
