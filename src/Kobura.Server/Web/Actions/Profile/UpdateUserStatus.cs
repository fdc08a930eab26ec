/*
 * Checks and stores the player's status line. The text is softened first, and the refusal test,
 * the length limits and the stored value all use that softened text, which the reply returns.
 */
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the line that others read beside the player's name. Field: "user_status". Reply: OK†text.</summary>
public sealed class UpdateUserStatus(KoburaDb db, Wording wording) : WebAction
{
    /// <summary>
    /// The last limit bounds the raw field, tags included; the other two count visible letters.
    /// </summary>
    private const int MostUsualLetters = 40, MostUnlockedLetters = 120, MostLettersWithTags = 500;

    public override async Task<string> Run(Ask ask)
    {
        if (!ask.Player.MayChat)
        {
            throw new Refusal("You may not chat");
        }

        string status = wording.Soften(ask.Text("user_status", MostLettersWithTags), await db.StickerRightsOf(ask.Player, ask.Edition));
        if (wording.ReasonToRefuse(status) is { } why)
        {
            throw new Refusal(why);
        }

        int length = Wording.VisibleLengthOf(status);
        bool isLong = length > MostUsualLetters;
        // Up to 40 letters pass freely, 41 to 120 need the unlock, and 121 are refused even with
        // it. The database is asked only in the middle case.
        if (length > MostUnlockedLetters || (isLong && !await db.Owns(ask.Player.Id, Possession.Exclusive, "exclusive_unlocked_6")))
        {
            throw new Refusal(isLong && length <= MostUnlockedLetters ? $"Longer than {MostUsualLetters} letters is a special unlock" : $"At most {MostUnlockedLetters} letters");
        }

        ask.Player.Status = status;
        return Reply.Ok(status);
    }
}
