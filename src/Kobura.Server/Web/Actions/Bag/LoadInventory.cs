using Kobura.Server.Bag;

namespace Kobura.Server.Web.Actions;

/// <summary>All that the player carries. Reply: <see cref="Protocol.Bag.BagState"/> as JSON.</summary>
public sealed class LoadInventory(Bags bags) : WebAction
{
    public override async Task<string> Run(Ask ask) => Reply.Record(await bags.Open(ask.Player).ConfigureAwait(false));
}
