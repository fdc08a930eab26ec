using Kobura.Protocol.Accounts;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Pacing;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Lets the device play with an existing account. Fields: user_name, user_password. Reply: OK, or
/// WRONG_USERNAME_OR_PASSWORD.
/// </summary>
[Allow(Who.Device)]
[ReadsOnly]
public sealed class LoginSurvival(KoburaDb db, AccountBook accounts, Passwords passwords, Letters letters, Changes changes, Pace pace, Efforts efforts) : WebAction
{
    private const string Wrong = "WRONG_USERNAME_OR_PASSWORD";

    /// <summary>So many who have given up the same name are looked at. Each takes long on purpose.</summary>
    private const int MostFormer = 3;

    public override async Task<string> Run(Ask ask)
    {
        string name = Names.Key(ask.Text("user_name"));
        string password = ask.Text("user_password");
        bool counts = await CheckPace(name, ask).ConfigureAwait(false);
        var found = await Find(name, password, ask.Device!).ConfigureAwait(false);
        if (counts && (found is null || !pace.Allows($"right login from {ask.Address}", 300, 30, TimeSpan.FromMinutes(1))))
        {
            MayTry(ask, cost: 1);
        }

        if (found is not { } player)
        {
            return Wrong;
        }

        bool isWeak = Passwords.IsWeak(password, await accounts.ReadOf(player.Id).ConfigureAwait(false));

        // Once for all tries, or who has them fail on purpose would use up the letters before any is sent.
        bool? isTold = null;
        return await changes.Make(player.Id, async () =>
        {
            if (!await db.Players.AnyAsync(p => p.Id == player.Id && p.PasswordHash == player.PasswordHash).ConfigureAwait(false))
            {
                // The owner has another one since a moment, to be rid of who knew this.
                return Wrong;
            }

            // At a friend's the second time can be the friend. Who reads of each further one reads it no more; nor does that take the place of a thief's.
            if (await accounts.LogIn(ask.Device!, player.Id).ConfigureAwait(false)
                && (isTold ??= pace.Allows($"{ask.Device} is new to {player.Id}", 2, 1, AccountBook.Warning)
                    && pace.Allows($"new device of {player.Id}", 3, 3, TimeSpan.FromDays(1))))
            {
                await letters.Send(
                    player.Id, null, Letter.Warning,
                    "Somebody came in with your password on another device, and can spend what is yours in a week. If it wasn't you, choose another one under \"Account\".")
                    .ConfigureAwait(false);
            }

            if (isWeak && pace.Allows($"weak password {player.Id}", 1, 1, AccountBook.Warning))
            {
                await letters.Send(player.Id, null, Letter.Notice, "Others guess your password quickly. Choose another one under \"Account\".").ConfigureAwait(false);
            }

            return Reply.Ok();
        }, readsAll: true).ConfigureAwait(false);
    }

    /// <summary>
    /// Whose name and password these are. Who has given up the name comes in with it, too: a classmate at the open game can have chosen another one that the owner
    /// never reads, or a judge, since it broke the rules.
    /// </summary>
    private async Task<Player?> Find(string name, string password, string device)
    {
        string read = Names.Read(name);

        // First of all those who have played here: with some accounts that bear the name for a moment a classmate would keep the owner out.
        long[] former = await db.Set<OldName>().Where(n => n.Read == read).GroupBy(static n => n.PlayerId)
            .OrderByDescending(g => db.Set<FormerDevice>().Any(f => f.KeyHash == device && f.PlayerId == g.Key)).ThenByDescending(static g => g.Max(static n => n.Id))
            .Take(MostFormer).Select(static g => g.Key).ToArrayAsync().ConfigureAwait(false);
        var players = await db.Players.AsNoTracking().Where(p => p.NameKey == name || former.Contains(p.Id)).OrderByDescending(p => p.NameKey == name).ToListAsync()
            .ConfigureAwait(false);
        foreach (var player in players.DefaultIfEmpty())
        {
            if (passwords.IsRight(player?.PasswordHash, password)
                || (player is not null && await accounts.FormerPassword(player.Id, device).ConfigureAwait(false) is { } before && passwords.IsRight(before, password)))
            {
                return player;
            }
        }

        return null;
    }

    /// <summary>
    /// Guessing is hard work from one address, and slow for one name from all addresses together, or somebody would find many a password within weeks. A few attempts
    /// are everybody's own, and more of a device that has played with the account; any other one has to work long for each, or whoever guesses all the time would
    /// keep the owner out.
    /// </summary>
    /// <returns>Whether a wrong password counts for the network.</returns>
    private async Task<bool> CheckPace(string name, Ask ask)
    {
        const string Many = "Too many attempts, please wait some minutes";
        var hour = TimeSpan.FromHours(1);

        // A former name is found however it is written.
        string read = Names.Read(name);
        if (await accounts.HasLeft(ask.Device!, name).ConfigureAwait(false) && pace.Allows($"login with {ask.Device} to {read}", 5, 5, hour))
        {
            return false;
        }

        bool isTriedOften = !pace.Allows($"login to {read}", 100, 100, hour, cost: 0);
        if (!pace.Allows($"login from {ask.Address} to {read}", 10, 10, hour) || !MayTry(ask, cost: 0))
        {
            efforts.Expect(ask, Many, isTriedOften ? Effort.Longest : 1);
        }

        if (!pace.Allows($"login to {read}", 100, 100, hour) && !pace.Allows($"own login from {ask.Address} to {read}", 3, 3, hour))
        {
            efforts.Expect(ask, Many, Effort.Longest);
        }

        return true;
    }

    /// <summary>Two classes that come in at the same time guess nothing: only wrong passwords count for the network, and more right ones than any school has.</summary>
    private bool MayTry(Ask ask, int cost) => pace.Allows($"login from {ask.Address}", 50, 5, TimeSpan.FromMinutes(1), cost);
}
