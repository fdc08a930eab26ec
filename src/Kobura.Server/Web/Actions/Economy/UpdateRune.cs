using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>Chooses the symbol beside the player's name. Field: user_rune, its number in "runes.txt". Reply: OK†message.</summary>
public sealed class UpdateRune(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var symbol = Symbols.All[ask.Number("user_rune", 1, Symbols.All.Count) - 1];
        int runes = await db.Possessions.CountAsync(p => p.PlayerId == ask.Player.Id && p.Kind == Possession.Rune).ConfigureAwait(false);
        if (runes < symbol.Stars)
        {
            throw new Refusal($"This symbol needs {symbol.Stars} runes");
        }

        ask.Player.SelectedRune = symbol.ID;
        return Reply.Ok("Your symbol is " + symbol.Symbol);
    }
}
