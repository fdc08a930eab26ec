using Kobura.Server.Cards;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Changes how the player is called at the card table. Field: newUsernameStyled, empty for the usual name. Reply: OK†message.</summary>
[ReadsOnly]
public sealed class UpdateUserNameStyled(CardAccounts accounts, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // All names are looked through for it.
        if (!pace.Allows($"card name {ask.Player.Id}", 10, 2, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Please wait a minute");
        }

        await accounts.Rename(ask.Player, ask.Text("newUsernameStyled")).ConfigureAwait(false);
        return Reply.Ok("That is your name at the table now");
    }
}
