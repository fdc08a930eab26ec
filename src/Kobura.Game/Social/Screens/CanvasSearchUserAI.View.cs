/*
 * Lays out the player search, a name field above a space shared by the results and a state widget,
 * and makes each player a row that hands the player to Take.
 */
using Kobura.Engine;
using Kobura.Protocol.Social;

namespace Kobura.Game.Social;

public sealed partial class CanvasSearchUserAI
{
    private readonly TextField _name = new("Name of a player") { Name = "player-name", MostLetters = 30 };
    private readonly ScrollList _list = new() { Name = "found", RowHeight = PlayerListing.RowHeight };
    private readonly Widget _state = new();

    protected override Widget Content() => new Column { Gap = 14f, Children = { _name, new Widget { Grow = 1f, Children = { _list, _state } } } };

    /// <summary>
    /// With an empty name field, players without ties get a caption telling why they are listed.
    /// </summary>
    private PlayerListing Entry(ListedPlayer player) => new(player, new Label(player.Ties switch
    {
        Ties.Friends => "Your friend",
        Ties.AddedBack => "Wants to be your friend",
        Ties.Added => "Has not answered yet",
        Ties.Blocked => "Blocked",
        _ => _name.Text.Trim().Length == 0 ? "You were in a room together" : "",
    }), () => Take(player), new Icon("forward", 18f));
}
