using System.Globalization;
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>Collects a gift that is ready. Field: "rewardType", a word of the table "gifts". Reply: OK†experience†message†the gift.</summary>
public sealed class ClaimReward(TimedGifts gifts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string kind = ask.Text("rewardType");
        var gift = GiftKind.All.FirstOrDefault(g => g.Key == kind) ?? throw new Refusal("There is no such gift");
        int gained = await gifts.Claim(ask.Player, gift) ?? throw new Refusal("This gift isn't ready yet");
        return Reply.Ok(gained.ToString(CultureInfo.InvariantCulture), $"+{gained} Exp.", gift.Title);
    }
}
