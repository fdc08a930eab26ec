using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Friends, open requests and blocked players in one. Reply: JSON of a <see cref="Protocol.Social.Circle"/>.</summary>
[ReadsOnly]
public sealed class GetAllmyFriends(Acquaintances acquaintances) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await acquaintances.Of(ask.Player, ask.Edition).ConfigureAwait(false));
}
