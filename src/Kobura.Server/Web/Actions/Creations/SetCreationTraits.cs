using Kobura.Protocol.Creations;
using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Sets whether lists will show a creation, and whether others may reuse it. Refused once the creation is submitted for publication. Fields:
/// "kind", "id"; "traits", a number of <see cref="CreationTraits"/>. Reply: OK.
/// </summary>
public sealed class SetCreationTraits(CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await creations.SetTraits(ask.Player, ask.Kind(), ask.CreationId(), (CreationTraits)ask.Number("traits", 0, 7));
        return Reply.Ok();
    }
}
