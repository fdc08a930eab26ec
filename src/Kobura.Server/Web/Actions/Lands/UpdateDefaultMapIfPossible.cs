using System.Globalization;
using Kobura.Protocol.Building;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Saves the land of cubes in the player's own room. The player's next room begins with this land. Fields: content; known, the last time of saving
/// that the server has told the game, 0 for none. Reply: OK†time of saving in ticks.
/// </summary>
[Large]
public sealed class UpdateDefaultMapIfPossible(LandBook lands) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        long? known = long.TryParse(ask.Optional("known"), NumberStyles.None, CultureInfo.InvariantCulture, out long last) ? last : null;
        string content = ask.Text("content", CubeText.MostCharacters);
        var land = await lands.SetCurrent(ask.Player, content, known);
        return Reply.Ok(land.Saved.Ticks.ToString(CultureInfo.InvariantCulture));
    }
}
