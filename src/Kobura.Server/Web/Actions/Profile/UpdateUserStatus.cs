using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the line that others read beside the player's name. Field: user_status. Reply: OK†text.</summary>
public sealed class UpdateUserStatus(KoburaDb db, Wording wording) : WebAction
{
    private const int UsualLetters = 40, MostLetters = 120, MostLettersWithTags = 500;

    public override async Task<string> Run(Ask ask)
    {
        if (!ask.Player.MayChat)
        {
            throw new Refusal("You may not chat");
        }

        string status = wording.Soften(ask.Text("user_status", MostLettersWithTags), await db.StickersOf(ask.Player, ask.Edition));
        if (wording.WhyNot(status) is { } why)
        {
            throw new Refusal(why);
        }

        int length = Wording.LengthOf(status);
        bool isLong = length > UsualLetters;
        if (length > MostLetters || (isLong && !await db.Owns(ask.Player.Id, Possession.Exclusive, "exclusive_unlocked_6")))
        {
            throw new Refusal(isLong && length <= MostLetters ? $"Longer than {UsualLetters} letters is a special unlock" : $"At most {MostLetters} letters");
        }

        ask.Player.Status = status;
        return Reply.Ok(status);
    }
}
