using System.Globalization;
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Records a mission that the player has won. Field: "mission_id", 1 to 3. Reply: OK, or DUPLICATE.</summary>
public sealed class PostNewMissionScore(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        string mission = ask.Number("mission_id", 1, 3).ToString(CultureInfo.InvariantCulture);
        if (await db.Owns(ask.Player.Id, Possession.Mission, mission))
        {
            return "DUPLICATE";
        }

        db.Give(ask.Player.Id, Possession.Mission, mission);
        return Reply.Ok();
    }
}
