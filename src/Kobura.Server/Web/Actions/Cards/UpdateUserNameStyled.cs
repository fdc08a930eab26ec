using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Changes how the player is called at the card table. Field: newUsernameStyled, empty for the usual name. Reply: OK†message.</summary>
[ReadsOnly]
public sealed class UpdateUserNameStyled(CardAccounts accounts, RateLimits rates) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // All names are looked through for it.
        if (!rates.Allows($"card name {ask.Player.Id}", 10, 2, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Please wait a minute");
        }

        await accounts.Rename(ask.Player, ask.Text("newUsernameStyled"));
        return Reply.Ok("That is your name at the table now");
    }
}
