using System.Globalization;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Social;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Kobura.Server.Web.Actions;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

public sealed class Presents(KoburaDb db, ListedPlayers players, Letters letters)
{
    private DbSet<OwnedGear> All => db.Set<OwnedGear>();

    /// <param name="ask">
    /// Fields: "item", the number of the thing; "friend", the number of the friend's account;
    /// "usernameToGiveItem", the friend's name, which only counts if the number is missing.
    /// </param>
    public async Task<(OwnedGear Thing, GearKind Kind, Player Friend)> Check(Ask ask)
    {
        var giver = ask.Player;
        long to = ask.Optional("friend").Length > 0 ? ask.Account("friend") : 0;
        var friend = await (to == 0 ? db.PlayerCalled(ask.Text("usernameToGiveItem")) : db.RealPlayers.SingleOrDefaultAsync(p => p.Id == to));
        if (friend is null || (await players.Of(giver.Id, [friend.Id]))[friend.Id].Ties != Ties.Friends)
        {
            throw new Refusal("You aren't friends any more");
        }

        _ = long.TryParse(ask.Text("item"), CultureInfo.InvariantCulture, out long id);
        if (await All.SingleOrDefaultAsync(g => g.PlayerId == giver.Id && g.Id == id && (g.Place == BagPlace.Bag || g.Place == BagPlace.New)) is not { } thing || GearKind.Find(thing.Kind) is not { } kind)
        {
            throw new Refusal("Your bag was changed in another window");
        }

        // The story needs the giver's keys.
        if (kind.Category == GearCategory.Keys)
        {
            throw new Refusal("Keys stay with who found them");
        }

        // Basic weapons can't be given away, as a player without a weapon gets a new one for free.
        if (kind.IsWeapon && thing.Roll.Rarity == 0 && thing.Roll is { Damage: 0, Critical: 0, Chance: 0 })
        {
            throw new Refusal("Nobody needs such a plain weapon");
        }

        if (await All.CountAsync(g => g.PlayerId == friend.Id && g.Place == BagPlace.New) >= Bags.MostNewThings)
        {
            throw new Refusal("Your friend's bag is full");
        }

        return (thing, kind, friend);
    }

    /// <summary>Call it inside a transaction.</summary>
    public async Task<string> Give(Ask ask)
    {
        var giver = ask.Player;
        var (thing, kind, friend) = await Check(ask);

        // Makes earlier arrangements of the bag outdated, since they still contain the thing.
        giver.BagVersion++;
        (thing.PlayerId, thing.Place, thing.Cell) = (friend.Id, BagPlace.New, 0);
        await letters.Send(friend.Id, giver.Id, Letter.Notice, $"A present for your bag: \"{kind.Name}\"");
        return kind.Name;
    }
}
