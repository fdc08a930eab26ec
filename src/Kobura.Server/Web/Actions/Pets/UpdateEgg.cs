using Kobura.Protocol.Pets;
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Cares for an egg. Fields: "eggId", "typeOfUpdate" (LOVE, HEAT, NUTRITION or ODDS). Reply: OK†message.</summary>
public sealed class UpdateEgg(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var egg = await nests.Egg(ask.Player, ask);
        string how = ask.Text("typeOfUpdate");
        Nests.Care(egg, how);
        return Reply.Ok(how switch
        {
            PetRules.Love => "The egg feels loved",
            PetRules.Warmth => "The egg is warm",
            PetRules.Food => "Whoever is in there grows",
            _ => "A clover leaf lies beside the egg",
        });
    }
}
