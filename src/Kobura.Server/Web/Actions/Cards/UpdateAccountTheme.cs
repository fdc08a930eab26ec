using Kobura.Protocol.Cards;
using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>Changes the theme of the card pages. Field: "newTheme", one of <see cref="CardThemes"/>. Reply: OK†theme.</summary>
public sealed class UpdateAccountTheme(CardAccounts accounts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string theme = ask.Text("newTheme");
        if (!CardThemes.All.Contains(theme))
        {
            throw new Refusal("There is no such theme");
        }

        (await accounts.Of(ask.Player.Id)).Theme = theme;
        return Reply.Ok(theme);
    }
}
