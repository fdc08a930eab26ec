using Kobura.Server.Creations;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Renames a creation. Fields: "kind", "id", "name". Reply: OK†the new name.</summary>
public sealed class RenameCreation(CreationStore creations, Wording wording) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string name = ask.CreationName("name", wording);
        await creations.Rename(ask.Player, ask.Kind(), ask.CreationId(), name);
        return Reply.Ok(name);
    }
}
