using Kobura.Protocol.Social;
using Kobura.Server.Social.Friendship;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Agrees to a bond of friendship. Both players must agree. Field: "player". Reply: OK†message; OK† while the other player hasn't agreed yet;
/// TOO_MANY†message, or DUPLICATE†message.
/// </summary>
public sealed class InsertNewPartner(BondBook bonds) : WebAction
{
    public override async Task<string> Run(Ask ask) => await bonds.Agree(ask.Player, ask.Account()) switch
    {
        BondReply.WaitsForOther => Reply.Ok(""),
        BondReply.NewBond => Reply.Ok("You two have a bond of friendship now"),
        BondReply.OldBond => Reply.Fields("DUPLICATE", "You two have a bond already"),
        _ => Reply.Fields("TOO_MANY", $"One of you has {BondRules.MostBonds} bonds already"),
    };
}
