/*
 * Stores the chosen sign on the player once its requirement is met. Depending on the edition, the
 * sign's Stars are compared with the player's level or with the number of runes owned in that
 * edition.
 */
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.SmallAvatars;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Chooses the sign beside the player's name. Field: "user_rune", its number in "runes.txt", or 0 for none. Reply: OK†message.</summary>
public sealed class UpdateRune(KoburaDb db, TimedGifts gifts) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int number = ask.Number("user_rune", 0, Sign.AdminID);
        // Two choices skip the checks: 0, which takes the sign off, and AdminID when an
        // administrator asks. Anybody else who sends AdminID goes through the lookup and the
        // comparison like for other numbers.
        if (number > 0 && !(number == Sign.AdminID && ask.Player.IsAdmin))
        {
            var sign = Sign.Of(ask.Edition).FirstOrDefault(s => s.ID == number) ?? throw new Refusal("There is no such sign");
            string kind = RuneTask.PossessionKind(ask.Edition);
            bool goesByLevel = TimedGifts.UnlocksByLevel(ask.Edition);
            int reached = goesByLevel ? await gifts.Level(ask.Player)
                : await db.Possessions.CountAsync(p => p.PlayerId == ask.Player.Id && p.Kind == kind);
            if (reached < sign.Stars)
            {
                throw new Refusal(goesByLevel ? $"This sign needs level {sign.Stars}" : $"This sign needs {sign.Stars} runes");
            }
        }

        ask.Player.SelectedRune = number;
        return Reply.Ok(number == 0 ? "You wear no sign now" : "This is your sign now");
    }
}
