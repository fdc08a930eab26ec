using System.Globalization;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Social;
using Kobura.Server.Bag;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.SmallAvatars;

/// <summary>Friends give each other what lies in their bag.</summary>
public sealed class Presents(KoburaDb db, ListedPlayers players, Letters letters, DailyLimits limits)
{
    /// <summary>Presents that one friend gives another in a day. What nobody wants has to be thrown away piece by piece.</summary>
    private const int MostADay = 5;

    private DbSet<OwnedGear> All => db.Set<OwnedGear>();

    /// <summary>The thing and the friend; refuses with the reason if it can't be given.</summary>
    /// <param name="item">The number of what the giver chose. Another window may have put it on or thrown it away.</param>
    public async Task<(OwnedGear Thing, GearKind Kind, Player Friend)> Check(Player giver, string name, string item)
    {
        var friend = await db.PlayerCalled(name).ConfigureAwait(false);
        if (friend is null || (await players.Of(giver.Id, [friend.Id]).ConfigureAwait(false))[friend.Id].Ties != Ties.Friends)
        {
            throw new Refusal("You aren't friends any more");
        }

        _ = long.TryParse(item, CultureInfo.InvariantCulture, out long id);
        if (await All.SingleOrDefaultAsync(g => g.PlayerId == giver.Id && g.Id == id && (g.Place == BagPlace.Bag || g.Place == BagPlace.New))
            .ConfigureAwait(false) is not { } thing || GearKind.Find(thing.Kind) is not { } kind)
        {
            throw new Refusal("Your bag was changed in another window");
        }

        // Nobody gets rid of one, and who starts the story over finds it again.
        if (kind.Category == GearCategory.Keys)
        {
            throw new Refusal("Keys stay with who found them");
        }

        // Whoever has no weapon gets a new one for nothing.
        if (kind.IsWeapon && thing.Roll.Rarity == 0 && thing.Roll is { Damage: 0, Critical: 0, Chance: 0 })
        {
            throw new Refusal("Nobody needs such a plain weapon");
        }

        // Whom the friend has blocked learns nothing of it.
        if ((await players.Blocking(giver.Id, [friend.Id]).ConfigureAwait(false)).Count > 0
            || await All.CountAsync(g => g.PlayerId == friend.Id && g.Place == BagPlace.New).ConfigureAwait(false) >= Bags.MostNew)
        {
            throw new Refusal("Your friend's bag is full");
        }

        return await limits.Left(giver, To(friend), MostADay).ConfigureAwait(false) > 0 ? (thing, kind, friend) : throw new Refusal(DailyLimits.Enough);
    }

    /// <summary>Call it inside a transaction.</summary>
    public async Task<string> Give(Player giver, string name, string item)
    {
        var (thing, kind, friend) = await Check(giver, name, item).ConfigureAwait(false);
        await limits.Use(giver, To(friend), MostADay).ConfigureAwait(false);

        // An older picture of the bag, which still has it, can't be saved any more.
        giver.BagVersion++;
        (thing.PlayerId, thing.Place, thing.Cell) = (friend.Id, BagPlace.New, 0);
        await letters.Send(friend.Id, giver.Id, Letter.Notice, $"A present for your bag: \"{kind.Name}\"").ConfigureAwait(false);
        return kind.Name;
    }

    private static string To(Player friend) => $"present {friend.Id}";
}
