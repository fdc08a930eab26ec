using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the text about the player on the profile page. Field: "message". Reply: OK†text as others read it.</summary>
public sealed class UpdateWallboardAboutMe(KoburaDb db, Wording wording) : WebAction
{
    private const int MostLetters = 300;

    public override async Task<string> Run(Ask ask)
    {
        string text = wording.Soften(ask.Text("message", MostLetters), await db.StickerRightsOf(ask.Player, ask.Edition));
        if ((ask.Player.MayChat ? wording.ReasonToRefuse(text) : "You may not chat") is { } why)
        {
            throw new Refusal(why);
        }

        ask.Player.AboutMe = text;
        return Reply.Ok(text);
    }
}
