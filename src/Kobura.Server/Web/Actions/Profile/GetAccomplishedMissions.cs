using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>The missions that the player has accomplished. Reply: their numbers, or NONE.</summary>
[ReadsOnly]
public sealed class GetAccomplishedMissions(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var missions = await db.Owned(ask.Player.Id, Possession.Mission);
        return missions.Count == 0 ? "NONE" : Reply.Fields(missions);
    }
}
