using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets what the player's page says about them. Field: message. Reply: OK†text as others read it, or FAIL†message.</summary>
public sealed class UpdateWallboardAboutMe(Wording wording) : WebAction
{
    private const int Longest = 300;

    public override Task<string> Run(Ask ask)
    {
        string text = wording.Clean(ask.Text("message", Longest), static _ => true);
        if (!ask.Player.MayChat || wording.IsBad(text))
        {
            throw new Refusal(ask.Player.MayChat ? "Watch out your language!" : "You may not chat");
        }

        ask.Player.AboutMe = text;
        return Task.FromResult(Reply.Ok(text));
    }
}
