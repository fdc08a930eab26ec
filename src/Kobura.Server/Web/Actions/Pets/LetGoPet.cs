using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Lets a pet go for good. Field: "petid". Reply: OK†message.</summary>
public sealed class LetGoPet(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var pet = await nests.Pet(ask.Player, ask);
        (pet.LetGo, pet.Slot) = (DateTime.UtcNow, 0);
        return Reply.Ok("It waves and runs off to the meadows");
    }
}
