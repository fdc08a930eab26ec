/*
 * Runs battles between two players from the invitation to the reward. Create opens one under a
 * random key, Accept deals the hands and starts the clock, Put plays the moves and ends the battle
 * on a full board, Settle ends it when time is over or a player is gone, and Result tells each
 * side the outcome. Methods that change an existing battle call Lock and judge the state read
 * after it, since the battle may have changed since it was found. FirstKnows and SecondKnows
 * decide when a player is free for another one.
 */
using System.Globalization;
using System.Security.Cryptography;
using Kobura.Protocol.Cards;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

/// <summary>
/// Battles between players. Each player has one at a time, until the player has seen its result. Methods that change something need a transaction,
/// except <see cref="Settle"/>.
/// </summary>
public sealed class CardMatches(
    KoburaDb db, Changes changes, CardAccounts accounts, CardCollection cards, DailyLimits limits, RateLimits rates, TimeProvider time)
{
    public const int GiftsPerDay = 3;

    /// <summary>
    /// The key letters omit the vowels, L, 0 and 1. The 28 signs left give about 482 million keys
    /// of six, and the unique index on CardMatch.Key rejects a repeated one on saving.
    /// </summary>
    private const string GiftLimit = "cardGifts", KeyLetters = "BCDFGHJKMNPQRSTVWXYZ23456789";

    private const int KeyLength = 6, MostBattlesPerHour = 60;

    private static readonly TimeSpan FirstMoveTime = TimeSpan.FromSeconds(120), LaterMoveTime = TimeSpan.FromSeconds(60);

    private DateTime Now => time.GetUtcNow().UtcDateTime;

    private DbSet<CardMatch> All => db.Set<CardMatch>();

    public Task<int> GiftsLeft(Player player) => limits.UsesLeft(player, GiftLimit, GiftsPerDay);

    /// <summary>
    /// A finished battle is still the current one until this player's own flag is set, whatever the
    /// other side has seen.
    /// </summary>
    public Task<CardMatch?> Current(long player) => All.Where(m =>
        (m.FirstId == player && !m.FirstKnows) || (m.SecondId == player && !m.SecondKnows)).OrderByDescending(static m => m.Id).FirstOrDefaultAsync();

    /// <summary>
    /// A block by the maker hides the battle from the blocked player, except when that player
    /// already takes part in it.
    /// </summary>
    public Task<CardMatch?> Find(long player, string key) => All.SingleOrDefaultAsync(m => m.Key == key
        && (m.SecondId == player || !db.Set<Acquaintance>().Any(a => a.PlayerId == m.FirstId && a.OtherId == player && a.IsBlocked)));

    public async Task<CardMatch> Create(Player player, WinReward reward, int experience, bool isCovered)
    {
        if (await Current(player.Id) is not null)
        {
            throw new Refusal("You have a battle already");
        }

        // This is an early check for the maker only. Give checks again when the reward is claimed.
        if (reward != WinReward.GLORY && await GiftsLeft(player) <= 0)
        {
            throw new Refusal("No gifts are left today: play for the glory");
        }

        if (!rates.Allows($"battle {player.Id}", MostBattlesPerHour, MostBattlesPerHour, TimeSpan.FromHours(1)))
        {
            throw new Refusal("Wait a moment, then try it again");
        }

        // Makes sure that the account and its first cards exist, since the hand is later dealt
        // from the owned cards.
        await accounts.Of(player.Id);
        return All.Add(new CardMatch
        {
            Key = RandomNumberGenerator.GetString(KeyLetters, KeyLength),
            FirstId = player.Id,
            Reward = reward,
            Experience = reward == WinReward.EXPERIENCE ? experience : 0,
            IsCovered = isCovered,
            Created = Now,
        }).Entity;
    }

    public async Task Accept(Player player, string key)
    {
        // Only the id is taken from this unlocked search. The checks below use the locked record,
        // so of two players who accept at once, the second finds Begun set.
        long id = (await Find(player.Id, key))?.Id ?? throw new Refusal("This battle is over");
        var match = await Lock(id);
        if (match.FirstId == player.Id)
        {
            throw new Refusal("This is your own battle: somebody else must accept it");
        }

        if (match.Begun is not null)
        {
            throw new Refusal(match.SecondId == player.Id ? "You play already" : "Somebody else was faster");
        }

        if (match.FirstId is not { } first)
        {
            throw new Refusal("This battle is over");
        }

        if (player.IsBanned)
        {
            throw new Refusal("You may not do this");
        }

        // A battle of one's own that nobody has accepted gives way to this one. One that has begun
        // blocks it, even after its end, until the result was seen.
        if (await Current(player.Id) is { } other)
        {
            if ((await Lock(other.Id)).Begun is not null)
            {
                throw new Refusal("Finish your other battle first");
            }

            All.Remove(other);
        }

        await accounts.Of(player.Id);
        var dice = new Dice(BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8)));
        (match.SecondId, match.Begun, match.Until) = (player.Id, Now, Now + FirstMoveTime);
        (match.FirstHand, match.SecondHand) = (await Hand(first), await Hand(player.Id));
        // The drawn surprises and the side that begins are stored with the hands, so that each
        // later request can rebuild the same game from the record.
        match.Surprises = string.Join(' ', SlotSurprises.Draw(dice, SlotSurprises.Standard));
        match.FirstBegins = dice.Next(2) == 0;
    }

    public async Task Cancel(long player)
    {
        if (await Current(player) is not { } match)
        {
            return;
        }

        // Somebody may have accepted between the search and the lock. Lock refreshes the same
        // tracked entity, so match is up to date when it is removed below.
        if ((await Lock(match.Id)).Begun is not null)
        {
            throw new Refusal("The battle has begun");
        }

        All.Remove(match);
    }

    /// <summary>
    /// Faults come back as text instead of a Refusal. Either Fault is set and the rest is null, or
    /// Fault is null and both others are set.
    /// </summary>
    internal async Task<(string? Fault, CardMatch? Match, MatchPlay? Play)> Put(long player, int card, int slot)
    {
        if (await Current(player) is not { Begun: not null } found)
        {
            return ("You don't play now", null, null);
        }

        var match = await Lock(found.Id);
        // Only reports the lapsed time; it is Settle that ends the battle.
        if (IsDue(match))
        {
            return ("Time is Up", null, null);
        }

        var play = new MatchPlay(match);
        // Current also finds ended battles with an unseen result, hence the check of Ended. The
        // turn fits if both sides of the comparison agree: on the second player's turn, both are
        // false for the second player.
        if (match.Ended is not null || play.IsFirstsTurn != (match.FirstId == player))
        {
            return ("Not your Turn", null, null);
        }

        if (!play.Put(card, slot, Now))
        {
            return ("This card can't go there", null, null);
        }

        // Each side gets the longer time for its first move: Accept sets it for the first, and
        // this line for the reply, when one turn is played. From the second turn on, the shorter
        // time applies.
        match.Until = Now + (play.Turns.Count == 1 ? FirstMoveTime : LaterMoveTime);
        if (play.Board.IsFull)
        {
            // MyPoints are the maker's here: 6 to 4 gives true, 4 to 6 false, and equal points
            // null for a draw.
            End(match, Math.Sign(play.Board.MyPoints - play.Board.TheirPoints) switch { > 0 => true, < 0 => false, _ => null });
        }

        return (null, match, play);
    }

    /// <summary>Ends a battle if a player's time is over or an account was deleted. Don't call it inside a transaction.</summary>
    public async Task<CardMatch> Settle(long player, CardMatch match) => !IsDue(match) ? match : await changes.Make(player, async () =>
    {
        // Checked again under the lock, as a move or another call may have come first.
        var locked = await Lock(match.Id);
        if (IsDue(locked))
        {
            // A player whose account is gone loses; if both are gone, the first case applies.
            // Otherwise the side whose turn it is ran out of time, so on the maker's turn FirstWon
            // becomes false.
            End(locked, locked switch
            {
                { FirstId: null } => false,
                { SecondId: null } => true,
                _ => !new MatchPlay(locked).IsFirstsTurn,
            });
        }

        return locked;
    });

    /// <summary>The result of the player's last battle, with the winner's reward. It can be asked for repeatedly.</summary>
    public async Task<(string Outcome, string Text)> Result(Player player)
    {
        // False sorts before true, so an unseen result comes before seen ones, and then the newest
        // counts. The cast to a nullable id tells "none" from a number.
        long? id = await All.Where(m => m.Ended != null && (m.FirstId == player.Id || m.SecondId == player.Id))
            .OrderBy(m => m.FirstId == player.Id ? m.FirstKnows : m.SecondKnows).ThenByDescending(static m => m.Id)
            .Select(static m => (long?)m.Id).FirstOrDefaultAsync();
        if (id is null)
        {
            throw new Refusal("This battle is over");
        }

        // The lock must come before the flags are read. Otherwise two requests at once could both
        // find the result unseen and give the reward twice.
        var match = await Lock(id.Value);
        bool isFirst = match.FirstId == player.Id;
        // In a draw FirstWon is null, which equals neither value, so nobody is the winner.
        bool isWinner = match.FirstWon == isFirst;
        // The reward is given only on the winner's first look. Its text is kept in Gift, so later
        // calls repeat it without giving anything.
        if (isWinner && !(isFirst ? match.FirstKnows : match.SecondKnows))
        {
            match.Gift = await Give(player, match);
        }

        (match.FirstKnows, match.SecondKnows) = (match.FirstKnows || isFirst, match.SecondKnows || !isFirst);
        bool isPlayedOut = new MatchPlay(match).Board.IsFull;

        // Each paragraph is translated separately.
        string why = match.FirstId is null || match.SecondId is null ? "The other player has left the game\n\n"
            : isPlayedOut ? "" : "The other player's time ran out\n\n";
        return match.FirstWon is null ? ("DRAW", isPlayedOut ? "A draw: you play equally well" : "A draw: the battle was cut short")
            : isWinner ? ("VICTORY", why + match.Gift)
            : ("LOSE", isPlayedOut ? "You lost, but no card is gone" : "Your time ran out, but no card is gone");
    }

    /// <summary>
    /// Negative once the time is over. Rounding down makes half a second too late -1, where a plain
    /// cast would give 0.
    /// </summary>
    public int SecondsLeft(CardMatch match) => (int)Math.Floor((match.Until - Now).TotalSeconds);

    private bool IsDue(CardMatch match) =>
        match is { Begun: not null, Ended: null } && (match.Until < Now || match.FirstId is null || match.SecondId is null);

    private void End(CardMatch match, bool? firstWon) => (match.Ended, match.FirstWon) = (Now, firstWon);

    private async Task<string> Hand(long player) => string.Join(' ', (await cards.Hand(player)).Select(static c => c.Card));

    private async Task<string> Give(Player player, CardMatch match)
    {
        const string Glory = "You won, and the glory is yours";
        if (match.Reward == WinReward.GLORY)
        {
            return Glory;
        }

        // Needed although Create has checked: the winner may be the player who accepted, whose
        // gifts were not looked at, and the day may have changed since.
        if (await GiftsLeft(player) <= 0)
        {
            return Glory + ". You have had all gifts of today.";
        }

        await limits.Use(player, GiftLimit, GiftsPerDay);
        if (match.Reward == WinReward.EXPERIENCE)
        {
            CardAccounts.Grow(await accounts.Of(player.Id), match.Experience);
            return string.Create(CultureInfo.InvariantCulture, $"You won {match.Experience} experience");
        }

        // Relies on the order of RarityType, in which commoner rarities have lower numbers. Each
        // design up to RARE is equally likely.
        var gifts = CardDesign.All.Where(static c => c.Rarity <= RarityType.RARE).ToList();
        var gift = gifts[RandomNumberGenerator.GetInt32(gifts.Count)];
        await cards.Give(player.Id, gift.Key);
        return $"You won a card: \"{gift.Name}\"";
    }

    /// <summary>A second change waits for the first and sees its result.</summary>
    private async Task<CardMatch> Lock(long id)
    {
        // The number is negative, as positive numbers lock players.
        await db.Lock(-id);
        var match = await All.SingleOrDefaultAsync(m => m.Id == id) ?? throw new Refusal("This battle is over");
        // The query returns an already tracked entity with its old values, so they are reloaded to
        // show what was saved while this call waited.
        await db.Entry(match).ReloadAsync();
        return match;
    }
}
