using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The player's account in the card game. Reply: <see cref="Protocol.Cards.JSONAccountData"/>; for loadMyAccountExtra with statistics, and whether
/// the player is an administrator.
/// </summary>
[Answers("loadMyAccount", "loadMyAccountExtra")]
public sealed class LoadMyAccount(CardAccounts accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var account = await accounts.Of(ask.Player.Id);
        var shown = await accounts.Show(ask.Player.Id, account);
        if (ask.Func == "loadMyAccountExtra")
        {
            shown.admin = ask.Player.IsAdmin ? 1 : 0;
            shown.bulkInfo = await accounts.Statistics(account);
        }

        return Reply.Record(shown);
    }
}
