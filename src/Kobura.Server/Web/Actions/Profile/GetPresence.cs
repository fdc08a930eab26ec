using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Clans;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A player's look in rooms, besides the clothes. Field: "user_name". Reply: OK†icon beside the name†status†gear in the hand†gear in the other
/// hand†pedestal†short name of the clan†<see cref="GearTotals"/> as JSON†stars beside the icon†colours of the name. Fields without a value are empty,
/// but the stars are 0.
/// </summary>
[ReadsOnly]
public sealed class GetPresence(KoburaDb db, Bags bags) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var player = await db.PlayerCalled(ask.Text("user_name")) ?? throw new Refusal("There is no such player");
        var worn = await bags.Worn(player);
        string clan = await db.Set<ClanMember>().Where(m => m.PlayerId == player.Id && m.IsApproved)
            .Select(static m => m.Clan.ShortName).FirstOrDefaultAsync() ?? "";
        return Reply.Ok(Sign.IconOf(player.SelectedRune), player.MayChat ? player.Status : "", In(BagPlace.Hand), In(BagPlace.OtherHand),
            player.Pedestal == 0 ? "" : player.Pedestal.ToString(CultureInfo.InvariantCulture), clan,
            worn.Count == 0 ? "" : JsonSerializer.Serialize(GearTotals.Of(worn.Select(static g => (GearKind.Find(g.Kind)!, g.Roll)))),
            Sign.StarsOf(player.SelectedRune).ToString(CultureInfo.InvariantCulture), player.NameColors);

        string In(BagPlace place) => worn.Find(g => g.Place == place)?.Kind ?? "";
    }
}
