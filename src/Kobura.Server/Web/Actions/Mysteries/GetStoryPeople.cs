/*
 * Combines the cast in MysteryCast.All with the positions stored as StoryPlace rows: the cast
 * decides who is listed, the rows only in which order.
 */
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>People that administrators can dress for the story. Reply: <see cref="QVR_NPC_Jsons.JSONQVRNPCs"/> as JSON, in the administrators' order.</summary>
[ReadsOnly]
[Allow(Who.Admin)]
[Answers("getAll_QVR_NPCs")]
public sealed class GetStoryPeople(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        // Two rows for one person would make this throw. A person without a row gets the default
        // position below, and the stable sort keeps people with equal positions in cast order.
        var places = await db.Set<StoryPlace>().AsNoTracking().ToDictionaryAsync(static p => p.Person, static p => p.Position);
        return StoryJson.Write(new QVR_NPC_Jsons.JSONQVRNPCs
        {
            jsonQVRNPCs = [.. MysteryCast.All.Select(
                p => new QVR_NPC_Jsons.JSONQVRNPC
                {
                    ID = p.Number, position = places.GetValueOrDefault(p.Number), npc_name = p.Name, npc_key = p.Key, description = p.Description,
                })
                .OrderBy(static p => p.position)],
        });
    }
}
