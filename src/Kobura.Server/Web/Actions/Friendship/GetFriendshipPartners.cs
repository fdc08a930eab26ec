using Kobura.Server.Social.Friendship;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's bonds of friendship. Reply: JSON list of <see cref="Protocol.Social.ListedBond"/>.</summary>
[ReadsOnly]
public sealed class GetFriendshipPartners(BondBook bonds) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await bonds.Of(ask.Player));
}
