using Kobura.Protocol.Bag;
using Kobura.Server.Accounts;
using Kobura.Server.Bag;

namespace Kobura.Server.Web.Actions;

/// <summary>What somebody holds. Field: user_name. Reply: OK†kind in the hand†kind in the other one, each empty for nothing.</summary>
[ReadsOnly]
public sealed class GetGearInHands(Bags bags) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var held = await bags.InHands(Names.Key(ask.Text("user_name"))).ConfigureAwait(false);
        return Reply.Ok(held.GetValueOrDefault(BagPlace.Hand, ""), held.GetValueOrDefault(BagPlace.OtherHand, ""));
    }
}
