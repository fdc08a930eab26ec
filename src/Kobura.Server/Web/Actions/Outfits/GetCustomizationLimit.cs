using Kobura.Server.Creations;
using Kobura.Server.Creations.Kinds;

namespace Kobura.Server.Web.Actions;

/// <summary>Reply: OK†how many places for outfits are taken, such as "3/30".</summary>
[ReadsOnly]
public sealed class GetCustomizationLimit(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var kind = OutfitKind.Rule;
        return Reply.Ok($"{await creations.Taken(ask.Player, kind, ask.SharedEdition()).ConfigureAwait(false)}/{kind.Places}");
    }
}
