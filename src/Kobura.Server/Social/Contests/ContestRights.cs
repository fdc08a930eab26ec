/*
 * Decides who may vote and who may hand in a look, by rules that depend on the edition. The answer
 * is the text of the missing condition: ContestBook.Row passes it on for display, while Vote and
 * Enter throw it as a refusal unless it is empty.
 */
using Kobura.Protocol.SmallAvatars;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Social.Contests;

public sealed class ContestRights(KoburaDb db, TimedGifts gifts)
{
    private const int LoyaltyToVote = 3, WheelPrizesToVote = 4, RunesToEnter = 4;

    /// <summary>A condition that isn't met yet; empty if the player may vote.</summary>
    public async Task<string> LacksToVote(Player who, string edition) =>
        edition == "QZ" ? await Count(who, Possession.Wheel) >= WheelPrizesToVote ? "" : $"Win {WheelPrizesToVote} things from the wheel of fortune to vote"
        : who.LoyaltyTotal >= LoyaltyToVote ? "" : $"Collect {LoyaltyToVote} loyalty points to vote";

    /// <summary>
    /// Editions that unlock by level ask for a level, the others for runes of their own kind.
    /// </summary>
    public async Task<string> LacksToEnter(Player who, string edition) =>
        TimedGifts.UnlocksByLevel(edition) ? await gifts.Level(who) >= Levels.FullAccessLevel ? "" : $"Reach level {Levels.FullAccessLevel} to hand in your look"
        : await Count(who, RuneTask.PossessionKind(edition)) >= RunesToEnter ? "" : $"Take {RunesToEnter} runes to hand in your look";

    private Task<int> Count(Player who, string kind) => db.Possessions.CountAsync(p => p.PlayerId == who.Id && p.Kind == kind);
}
