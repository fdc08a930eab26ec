using Kobura.Protocol;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Social;
using Kobura.Server.Social.Clans;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Deletes the player's account and all that belongs to it. Field: old_password, if there is one. Reply: OK†message, or LATER†message for who doesn't know it and for
/// who came in with it: somebody else can sit at the open game or have seen the password, and the owner reads of it and has time to choose another one.
/// </summary>
[Answers("deleteAccount", "deleteAccountForever")]
[ReadsOnly]
public sealed class DeleteAccount(
    KoburaDb db, AccountBook accounts, Passwords passwords, ClanBook clans, Letters letters, Changes changes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        bool isKnown = await accounts.Knows(ask, passwords).ConfigureAwait(false);
        long player = ask.Player.Id;
        return await changes.Make(player, () => Delete(ask, player, isKnown), readsAll: true).ConfigureAwait(false);
    }

    private async Task<string> Delete(Ask ask, long player, bool isKnown)
    {
        db.ChangeTracker.Clear();

        // Friends who go at the same moment would wait for each other, and none could.
        await db.HoldNames().ConfigureAwait(false);
        ask.Player = await accounts.Player(player).ConfigureAwait(false) ?? throw new Refusal(Unheard.NoAccount);
        bool isHome = await accounts.IsHome(ask.Player, ask.Device!).ConfigureAwait(false);

        // Whoever comes in later doesn't use a wait that somebody else has begun.
        if (!(isHome && (isKnown || ask.Player.PasswordHash is null))
            && (await Waits(ask.Player).ConfigureAwait(false) || await accounts.IsNewcomer(ask).ConfigureAwait(false)))
        {
            return Reply.Fields("LATER", isHome
                ? "Write the password that you have had for a week, too, and the account is deleted at once. Without it you can delete it in a week"
                : "You came in with the password. From here the account can be deleted in a week, and at once where it was made");
        }

        // So that whoever follows as president hears of it.
        await clans.Leave(ask.Player, ask.Player.Id).ConfigureAwait(false);

        // Friends would take whoever is called like that one day for the player.
        await letters.SendToFriends(ask.Player, $"\"{ask.Player.Name}\" has deleted the account. After 30 days somebody else can be called like that.")
            .ConfigureAwait(false);
        await accounts.Delete(ask.Player).ConfigureAwait(false);
        return Reply.Ok("Your account has been deleted");
    }

    /// <summary>
    /// Whoever thinks better of it has to wait again later: weeks after they only tried the button, a classmate at the open game would delete the account at once.
    /// </summary>
    private async Task<bool> Waits(Player player)
    {
        var now = DateTime.UtcNow;
        var clock = await db.Set<Clock>().FindAsync(player.Id, AccountBook.Deletion).ConfigureAwait(false);
        if (clock?.Ends > now - AccountBook.Warning)
        {
            return clock.Ends > now;
        }

        clock ??= db.Add(new Clock { PlayerId = player.Id, Name = AccountBook.Deletion }).Entity;
        clock.Ends = now + AccountBook.Warning;
        await letters.Send(
            player.Id, null, Letter.Warning,
            "Somebody wants to delete your account, and can do so in a week. If it wasn't you, choose another password under \"Account\".")
            .ConfigureAwait(false);
        return true;
    }
}
