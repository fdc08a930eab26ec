/*
 * Lists the computer opponents, deals battles against them, pays for finished ones and starts the
 * wait after used-up tries. Deal stores one battle per player with its secret. Reward needs that
 * secret, has ComputerBattle replay the stored deal with the moves from the game, and keeps the
 * reply in the same record. CardRival holds the tries, the wait and the results for a player and
 * an opponent; Readiness turns it into the state that Opponents, Deal and Challenge go by. No
 * method here calls SaveChanges itself.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using Kobura.Protocol;
using Kobura.Protocol.Cards;
using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Cards;

/// <summary>
/// Battles against the computer. They run in the player's game. Afterwards the server replays the moves and pays the reward. Call all methods inside
/// a transaction.
/// </summary>
public sealed class ComputerTable(KoburaDb db, CardAccounts accounts, CardCollection cards, TimeProvider time)
{
    private DateTime Now => time.GetUtcNow().UtcDateTime;

    public async Task<TCG_JSONOpponents> Opponents(long player, int page, int limit)
    {
        int level = (await accounts.Of(player)).Level;
        // Opponents without a record are looked up as null and shown with zeros. Unlike Rival, the
        // list adds no records.
        var rivals = await db.Set<CardRival>().AsNoTracking().Where(r => r.PlayerId == player).ToDictionaryAsync(static r => r.Opponent);
        return new TCG_JSONOpponents
        {
            jsonTCGOpponents = [.. CardOpponent.All.Skip((page - 1) * limit).Take(limit).Select(o => Show(o, rivals.GetValueOrDefault(o.Key), level))],
            totalElements = CardOpponent.All.Count,
            totalPages = (CardOpponent.All.Count + limit - 1) / limit,
        };
    }

    public async Task<TCG_JSONDeal> Deal(long player, string key)
    {
        var opponent = FindOpponent(key);
        int level = (await accounts.Of(player)).Level;
        var rival = await Rival(player, key);
        if (Readiness(opponent, rival, level) != OPPONENT_READINESS.FIGHT)
        {
            throw new Refusal($"\"{opponent.Name}\" doesn't play with you now");
        }

        // With 3 tries the count goes 1, 2, 3, and the first battle after the wait sets it to 1
        // again. A try counts once the battle is dealt, even if it is never finished.
        rival.Tries = (rival.Tries >= opponent.Tries ? 0 : rival.Tries) + 1;
        // If a time in the past stayed here, Readiness would skip the wait when the tries are next
        // used up.
        rival.Ready = null;
        var dice = new Dice(BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8)));
        var hand = await cards.Hand(player);
        hand.ForEach(static c => c.Used++);
        var deal = new TCG_JSONDeal
        {
            jsonTCGCards = opponent.Deal(dice),
            deckMine = [.. hand.Select(static c => CardCollection.Show(CardDesign.Find(c.Card)!, c))],
            totalElements = CardBoard.HandSize,
            totalPages = 1,
            difficulty = opponent.Difficulty,
            seed = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8)),
            secret = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16)),
            map_surprises = ModeOf(opponent),
        };
        // A new deal overwrites the player's previous battle, whose secret then no longer matches
        // in Reward. The emptied Reward marks the new battle as unpaid.
        var battle = await db.Set<DealtBattle>().FindAsync(player)
            ?? db.Add(new DealtBattle { PlayerId = player, Opponent = "", Deal = "", Secret = "" }).Entity;
        (battle.Opponent, battle.Deal, battle.Dealt, battle.Secret, battle.Reward) = (key, JsonSerializer.Serialize(deal), Now, deal.secret, "");
        return deal;
    }

    public async Task<string> Reward(long player, string secret, string gameLog)
    {
        var battle = await db.Set<DealtBattle>().FindAsync(player);
        if (battle is null || battle.Secret != secret)
        {
            throw new Refusal("This battle is over");
        }

        // A repeated request gets the stored reply, so it neither replays the moves nor pays
        // twice.
        if (battle.Reward.Length == 0)
        {
            // This refusal leaves the battle unchanged, so the same secret can be sent again after
            // ShortestBattle has passed.
            if (Now - battle.Dealt < ComputerBattle.ShortestBattle)
            {
                throw new Refusal(TryAgain.TooQuick);
            }

            // The deal and the opponent come from the record, only the moves from the request. If
            // Replay gives null, the refusal comes before anything is paid.
            var result = ComputerBattle.Replay(JsonSerializer.Deserialize<TCG_JSONDeal>(battle.Deal)!, gameLog) ?? throw new Refusal("These moves can't be");
            battle.Reward = Reply.Record(await Pay(player, FindOpponent(battle.Opponent), result));
        }

        return battle.Reward;
    }

    public async Task<string> Challenge(long player, string key)
    {
        var opponent = FindOpponent(key);
        int level = (await accounts.Of(player)).Level;
        var rival = await Rival(player, key);
        if (Readiness(opponent, rival, level) != OPPONENT_READINESS.WAIT_FOR_TIMER)
        {
            throw new Refusal(level < opponent.Level ? "Your card level isn't high enough" : $"\"{opponent.Name}\" has time for you now");
        }

        // A repeated challenge keeps the time that is already running, so asking again doesn't
        // prolong the wait.
        rival.Ready ??= Now + opponent.Wait;
        return TimeLeft(rival);
    }

    private static CardOpponent FindOpponent(string key) => CardOpponent.Find(key) ?? throw new Refusal("Nobody of that name plays cards");

    private static string ModeOf(CardOpponent opponent) => opponent.HasManySurprises ? SlotSurprises.Full : SlotSurprises.Standard;

    /// <summary>
    /// A new record is only added to the context. A second call in the same context finds it, as
    /// FindAsync looks at tracked entities first.
    /// </summary>
    private async Task<CardRival> Rival(long player, string key) =>
        await db.Set<CardRival>().FindAsync(player, key) ?? db.Add(new CardRival { PlayerId = player, Opponent = key }).Entity;

    /// <summary>
    /// With the tries used up and Ready still null, the comparison with Now is false, so a timed
    /// opponent stays at WAIT_FOR_TIMER until Challenge has set a time and that time has come.
    /// </summary>
    private OPPONENT_READINESS Readiness(CardOpponent opponent, CardRival? rival, int level) =>
        level < opponent.Level ? OPPONENT_READINESS.LEVEL_NOT_HIGH_ENOUGH
        : !opponent.IsTimed || rival is null || rival.Tries < opponent.Tries || rival.Ready <= Now ? OPPONENT_READINESS.FIGHT
        : OPPONENT_READINESS.WAIT_FOR_TIMER;

    /// <summary>
    /// Ready must be set. 90 minutes and 40 seconds give "1 h 30 min", but below an hour the
    /// minutes round up: 20 seconds give "1 min".
    /// </summary>
    private string TimeLeft(CardRival rival)
    {
        var left = rival.Ready!.Value - Now;
        return left.TotalHours >= 1d ? $"{(int)left.TotalHours} h {left.Minutes} min" : $"{Math.Max(1, (int)Math.Ceiling(left.TotalMinutes))} min";
    }

    private async Task<TCG_JSONReward> Pay(long player, CardOpponent opponent, GameOverStatus result)
    {
        var rival = await Rival(player, opponent.Key);
        rival.Wins += result == GameOverStatus.PLAYER_WON ? 1 : 0;
        rival.Draws += result == GameOverStatus.DRAW ? 1 : 0;
        rival.Losses += result == GameOverStatus.AI_WON ? 1 : 0;

        var account = await accounts.Of(player);
        // The reply is begun before Grow changes the account, while currentLevel is read
        // afterwards and so includes a level just gained.
        var reward = CardAccounts.Bars(account);
        float part = CardRewards.RewardShare(result);
        reward.experiences_gained = Roll(CardRewards.LevelExperienceOf(opponent), part);
        CardAccounts.Grow(account, reward.experiences_gained);
        reward.currentLevel = account.Level;

        int most = Roll(CardRewards.BarExperienceOf(opponent), part);
        // Set needs each bar's value from before the gain, so the gain is added after it.
        // RarityType values serve as indexes into this copy, which replaces account.Bars at the
        // end.
        int[] bars = [.. account.Bars];
        foreach (var rarity in Enum.GetValues<RarityType>())
        {
            int gained = CardRewards.Share(opponent, rarity, most);
            reward.Set(rarity, bars[(int)rarity], CardRewards.LimitOf(rarity), gained);
            bars[(int)rarity] += gained;
        }

        account.Bars = bars;
        return reward;
    }

    /// <summary>
    /// GetInt32 excludes its upper limit, hence the + 1. The share is rounded up: a roll of 5 with
    /// a part of 0.5 gives 3.
    /// </summary>
    private static int Roll((int Least, int Most) range, float part) => (int)MathF.Ceiling(RandomNumberGenerator.GetInt32(range.Least, range.Most + 1) * part);

    private TCG_JSONOpponent Show(CardOpponent opponent, CardRival? rival, int level)
    {
        var readiness = Readiness(opponent, rival, level);
        var (experience, card) = (CardRewards.LevelExperienceOf(opponent), CardRewards.BarExperienceOf(opponent));
        // After the wait the record still has the used-up tries until Deal resets them, so the
        // list shows 0 instead.
        bool isRenewed = rival is not null && rival.Tries >= opponent.Tries && readiness == OPPONENT_READINESS.FIGHT;
        return new TCG_JSONOpponent
        {
            id = opponent.Key,
            opponent_key = opponent.Key,
            opponent_name = opponent.Name,
            difficulty = opponent.Difficulty,
            reward_exp_min = experience.Least,
            reward_exp_max = experience.Most,
            card_exp_min = card.Least,
            card_exp_max = card.Most,
            card_covered = opponent.HasHiddenHand ? 1 : 0,
            map_surprises = ModeOf(opponent),
            requires_level = opponent.Level,
            time_needed = opponent.IsTimed,
            trys_challenges = Text(isRenewed ? 0 : rival?.Tries ?? 0),
            trys_challenges_total = Text(opponent.Tries),
            isReadyForFight = readiness.ToString(),
            timeLeft = readiness == OPPONENT_READINESS.WAIT_FOR_TIMER && rival!.Ready is not null ? TimeLeft(rival) : "",
            g_wins = Text(rival?.Wins ?? 0),
            g_draws = Text(rival?.Draws ?? 0),
            g_loses = Text(rival?.Losses ?? 0),
        };
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
