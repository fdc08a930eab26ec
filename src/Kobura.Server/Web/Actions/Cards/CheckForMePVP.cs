using Kobura.Server.Cards;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Whether the player has a battle with another player. Reply: OK_PVP_FOUND_REDIRECTING or OK_PVP_NOT_FOUND†the battle's key, empty for none†"1"
/// if a win still brings experience today†"1" if it still brings a card.
/// </summary>
[ReadsOnly]
public sealed class CheckForMePVP(CardMatches matches) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var match = await matches.Current(ask.Player.Id);
        string gifts = await matches.GiftsLeft(ask.Player) > 0 ? "1" : "0";
        return Reply.Fields(match is null ? "OK_PVP_NOT_FOUND" : "OK_PVP_FOUND_REDIRECTING", match?.Key ?? "", gifts, gifts);
    }
}
