using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's pets, with a record of size 0 for each free place. Reply: 0†JSON of a profile that contains only the pets.</summary>
[Answers("func_getBasicInformationV3_EGGS")]
[ReadsOnly]
public sealed class GetEggPets(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Fields("0", Reply.Record(new { eggPets = await nests.Records(ask.Player) }));
}
