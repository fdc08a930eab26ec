using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Changes the player's name at the card table. Field: "newUsernameStyled", empty for the usual name. Reply: OK†message.</summary>
public sealed class UpdateUserNameStyled(CardAccounts accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        await accounts.Rename(ask.Player, ask.Text("newUsernameStyled"));
        return Reply.Ok("That is your name at the table now");
    }
}
