using Kobura.Server.Social.Friendship;

namespace Kobura.Server.Web.Actions;

/// <summary>Ends a bond of friendship. Field: "player". Reply: OK.</summary>
public sealed class DeleteRelation(BondBook bonds) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await bonds.End(ask.Player, ask.Account());
        return Reply.Ok();
    }
}
