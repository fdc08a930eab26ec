using System.Globalization;
using Kobura.Protocol.Building;
using Kobura.Server.Lands;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Saves the land of cubes with which the player's rooms begin. Fields: "content"; "known", the time of saving that the server sent when
/// the game last saved or loaded this land, or 0. If the server's land has another time, it is kept as a copy. Reply: OK†time of saving in ticks.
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
