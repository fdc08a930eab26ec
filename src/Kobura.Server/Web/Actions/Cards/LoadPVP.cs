/*
 * Finds the battle for the key, swaps it for the player's own running one where needed, and
 * describes it from the asking player's side. Here "mine" is always the asker, even one who only
 * looks at a waiting battle; isMine tells whether the asker is its first player.
 */
using System.Globalization;
using Kobura.Protocol.Cards;
using Kobura.Server.Cards;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The terms of a battle. Field: "shareKey". A player who is already in another battle gets the terms of that one. Reply: <see cref="TCG_JSONPvP"/>,
/// without a status if the battle is gone or two other players are in it.
/// </summary>
[ReadsOnly]
public sealed class LoadPVP(KoburaDb db, CardMatches matches, ListedPlayers players) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long me = ask.Player.Id;
        var match = await matches.Find(me, ask.Text("shareKey"));
        // A match that is null also passes both comparisons, so an unknown key leads to the
        // player's running battle too. An own battle that still waits doesn't replace the
        // requested one.
        if (match?.FirstId != me && match?.SecondId != me && await matches.Current(me) is { Begun: not null } own)
        {
            match = own;
        }

        // A waiting battle stays visible to everybody; once begun, only its two players get past
        // this check.
        if (match is null || (match.Begun is not null && match.FirstId != me && match.SecondId != me))
        {
            return Reply.Record(new TCG_JSONPvP { archived = "1" });
        }

        // For the first player this is the second, null until somebody joins; for the second
        // player or an onlooker it is the first.
        long? other = match.FirstId == me ? match.SecondId : match.FirstId;
        long[] ids = [me, other ?? me];
        var listed = await players.Of(me, ids);
        var accounts = await db.Set<CardAccount>().AsNoTracking().Where(a => ids.Contains(a.PlayerId)).ToDictionaryAsync(static a => a.PlayerId);
        // Without an opponent, key 0 is looked up and finds nothing, so the fields for the other
        // side are filled from null.
        var (mine, their) = (accounts.GetValueOrDefault(me), accounts.GetValueOrDefault(other ?? 0));
        return Reply.Record(new TCG_JSONPvP
        {
            win_reward = match.Reward.ToString(),
            exp_amount = match.Experience.ToString(CultureInfo.InvariantCulture),
            battle_status = match.Begun is null ? TCG_JSONPvP.Waiting : TCG_JSONPvP.Playing,
            creation_date = Date(match.Created),
            date = Date(match.Begun ?? match.Created),
            isMine = match.FirstId == me,
            player_mine = listed.GetValueOrDefault(me),
            player_their = listed.GetValueOrDefault(other ?? 0),
            user_name_mine = CardAccounts.NameOf(mine, listed.GetValueOrDefault(me)),
            user_name_their = CardAccounts.NameOf(their, listed.GetValueOrDefault(other ?? 0)),
            level_mine = LevelOf(mine),
            level_their = LevelOf(their),
            experiences_mine = mine?.Experience.ToString(CultureInfo.InvariantCulture) ?? "",
            experiences_their = their?.Experience.ToString(CultureInfo.InvariantCulture) ?? "",
        });
    }

    /// <summary>
    /// No card account gives an empty text rather than level 0.
    /// </summary>
    private static string LevelOf(CardAccount? account) => account?.Level.ToString(CultureInfo.InvariantCulture) ?? "";

    private static string Date(DateTime time) => time.ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);
}
