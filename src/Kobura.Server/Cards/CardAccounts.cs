/*
 * Loads, shows, levels up and renames a player's account for the card game, and sums up the
 * player's results as text. Of finds or creates the tracked entity and Rename goes through it,
 * while the other methods work on an account that the caller already holds. Grow and Rename only
 * alter the entity, so the change lasts only if the context is saved afterwards. Limits of levels
 * and bars come from CardRewards, and a new account gets its cards from CardCollection.
 */
using System.Globalization;
using System.Text;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

public sealed class CardAccounts(KoburaDb db, CardCollection cards, ListedPlayers players, Wording wording)
{
    private const int MostNameLetters = 24;

    /// <summary>Creates a missing account with the first cards. Call it inside a transaction.</summary>
    public async Task<CardAccount> Of(long player)
    {
        var account = await db.Set<CardAccount>().FindAsync(player);
        if (account is null)
        {
            account = db.Add(new CardAccount { PlayerId = player, Created = DateTime.UtcNow }).Entity;
            cards.GiveFirstCards(player);
            // Saves at once, because queries such as CardCollection.Own read the database and
            // would not find first cards that are merely added to the context.
            await db.SaveChangesAsync();
        }

        return account;
    }

    public async Task<JSONAccountData> Show(long viewer, CardAccount account)
    {
        var listed = (await players.Of(viewer, [account.PlayerId])).GetValueOrDefault(account.PlayerId);
        string id = account.PlayerId.ToString(CultureInfo.InvariantCulture);
        // The owner sees the bare styled name, so it can be edited as it is; others get the form
        // from NameOf, which also tells the usual name.
        return new JSONAccountData
        {
            id = id,
            user_id = id,
            user_name = listed?.Name ?? "",
            user_name_styled = viewer == account.PlayerId && account.StyledName.Length > 0 ? account.StyledName : NameOf(account, listed),
            date = account.Created.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
            theme = account.Theme,
            level = account.Level,
            experiences = account.Experience,
            experiences_limit = CardRewards.LimitOf(account.Level),
            bars = Bars(account),
            player = listed,
        };
    }

    /// <summary>
    /// Gives "Star (Mia)" for the styled name "Star" of the player Mia. Without a styled name, or
    /// if the ties are blocked, only the usual name remains, and without a listed player the result
    /// is empty.
    /// </summary>
    public static string NameOf(CardAccount? account, ListedPlayer? listed) =>
        account is { StyledName.Length: > 0 } && listed is { Ties: not Ties.Blocked } ? $"{account.StyledName} ({listed.Name})" : listed?.Name ?? "";

    public static TCG_JSONReward Bars(CardAccount account)
    {
        var reward = new TCG_JSONReward { currentLevel = account.Level, experiences = account.Experience, experiences_limit = CardRewards.LimitOf(account.Level) };
        // The number of a rarity is the index into both account.Bars and the limits of
        // CardRewards, so a new rarity needs an entry in each, or this loop throws.
        foreach (var rarity in Enum.GetValues<RarityType>())
        {
            reward.Set(rarity, account.Bars[(int)rarity], CardRewards.LimitOf(rarity), 0);
        }

        return reward;
    }

    public static void Grow(CardAccount account, int experience)
    {
        account.Experience += experience;
        // The limit rises with each level, so it is read anew in every round. At level 1 with 40
        // experience, a gain of 100 makes 140: 50 are used for level 2, 75 for level 3, and 15
        // remain below the next limit of 100.
        for (int limit = CardRewards.LimitOf(account.Level); account.Experience >= limit; limit = CardRewards.LimitOf(account.Level))
        {
            account.Experience -= limit;
            account.Level++;
        }
    }

    /// <summary>An empty name restores the usual one. Call it inside a transaction.</summary>
    public async Task Rename(Player player, string name)
    {
        string clean = wording.Clean(name, static _ => false);
        // An empty name skips this check, so a player who may not write can still go back to the
        // usual name.
        if (clean.Length > 0)
        {
            Chat.CheckMayWrite(player);
        }

        if (Wording.VisibleLengthOf(clean) > MostNameLetters)
        {
            throw new Refusal($"Up to {MostNameLetters} letters, please");
        }

        if (wording.ReasonToRefuseName(clean) is { } why)
        {
            throw new Refusal(why);
        }

        // The tags are removed first, as they could otherwise split a title and hide it from the
        // check.
        if (!player.IsModerator && Names.HasTitle(Wording.WithoutTags(clean)))
        {
            throw new Refusal("Only those who look after the game are called like that");
        }

        (await Of(player.Id)).StyledName = clean;
    }

    public async Task<string> Statistics(CardAccount account)
    {
        long player = account.PlayerId;
        var rivals = await db.Set<CardRival>().AsNoTracking().Where(r => r.PlayerId == player).ToListAsync();
        var owned = await db.Set<OwnedCard>().AsNoTracking().Where(c => c.PlayerId == player && c.Count > 0).ToListAsync();
        // This stays a query, so each count below runs in the database and no battles are loaded.
        var matches = db.Set<CardMatch>().Where(m => m.Ended != null && (m.FirstId == player || m.SecondId == player));
        int trades = await db.Set<CardTrade>().CountAsync(t => t.Status == TradeStatuse.TRADE_FINALIZED && (t.OpenerId == player || t.PartnerId == player));
        var lines = new StringBuilder();
        Add("Battles against the school", rivals.Sum(static r => r.Wins + r.Draws + r.Losses));
        Add("Won", rivals.Sum(static r => r.Wins));
        Add("Drawn", rivals.Sum(static r => r.Draws));
        Add("Lost", rivals.Sum(static r => r.Losses));
        Add("Opponents beaten", rivals.Count(static r => r.Wins > 0), CardOpponent.All.Count);
        Add("Battles against players", await matches.CountAsync());
        // FirstWon tells of the maker's side. For the second player the comparison on the right is
        // false, so a battle with FirstWon false counts as won. Draws are null and drop out.
        Add("Won against players", await matches.CountAsync(m => m.FirstWon != null && m.FirstWon == (m.FirstId == player)));
        Add("Different cards", owned.Count, CardDesign.All.Count);
        Add("Cards in all", owned.Sum(static c => c.Count));
        Add("Cards swapped", trades);
        // MaxBy gives null if no card was ever used, and then the line is left out.
        if (owned.Where(static c => c.Used > 0).MaxBy(static c => c.Used) is { } favourite)
        {
            lines.Append(CultureInfo.InvariantCulture, $"Favourite card = {CardDesign.Find(favourite.Card)?.Name}\n");
        }

        return lines.ToString().TrimEnd();

        void Add(string name, int value, int of = 0) => lines.Append(CultureInfo.InvariantCulture, $"{name} = {value}{(of > 0 ? $" / {of}" : "")}\n");
    }
}
