/*
 * Takes one letter from the sender's form to Letters. The text is softened first, so the later
 * checks and the receiver both get the softened form. A sender without the right to chat gets a
 * reply code, while bad text or haste ends in a Refusal.
 */
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Writes to another player. Fields: "message_for", an account's number; "message". Reply: OK, FAIL_NOT_FOUND or BANNED_FOR_EVER.</summary>
[Once]
public sealed class SendPM(KoburaDb db, Letters letters, Wording wording, RateLimits rates) : WebAction
{
    private const int MostMessageCharacters = 500;

    public override async Task<string> Run(Ask ask)
    {
        if (!ask.Player.MayChat)
        {
            return "BANNED_FOR_EVER";
        }

        long to = ask.Account("message_for");
        // Text longer than 500 characters is refused here, not cut.
        string text = wording.Soften(ask.Text("message", MostMessageCharacters), await db.StickerRightsOf(ask.Player, ask.Edition));
        if (text.Length == 0)
        {
            throw new Refusal("Write something first");
        }

        if (wording.ReasonToRefuse(text) is { } why)
        {
            throw new Refusal(why);
        }

        if (to == ask.Player.Id || !await db.RealPlayers.AnyAsync(p => p.Id == to))
        {
            return "FAIL_NOT_FOUND";
        }

        // The limit comes last, so a letter that was refused or had no receiver doesn't use up the
        // sender's allowance.
        if (!rates.Allows($"letter {ask.Player.Id}", 10, 20, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("You write very fast. Wait a moment");
        }

        await letters.Send(to, ask.Player.Id, Letter.Message, text);
        return Reply.Ok();
    }
}
