/*
 * Reads the stored outfits of one person without change tracking and shapes them into JSON in
 * memory once the query is done. A person without outfits gives an empty list, not a refusal.
 */
using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>The outfits of a person of the story. Field: "npc_id". Reply: <see cref="QVR_NPC_Jsons.JSONQVRNPCPreviews"/> as JSON.</summary>
[ReadsOnly]
[Allow(Who.Admin)]
[Answers("getAll_QVR_NPCs_Outfits")]
public sealed class GetStoryOutfits(StoryClothes clothes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        int person = ask.Number("npc_id", 0, int.MaxValue);
        // The Id settles equal positions, so the order stays the same between calls: positions 2,
        // 1, 1 with Ids 5, 9, 7 come out as Ids 7, 9, 5.
        var outfits = await clothes.Outfits.AsNoTracking().Where(o => o.Person == person)
            .OrderBy(static o => o.Position).ThenBy(static o => o.Id).ToListAsync();
        return StoryJson.Write(new QVR_NPC_Jsons.JSONQVRNPCPreviews
        {
            jsonQVRNPCPreviews =
            [
                .. outfits.Select(static o => new QVR_NPC_Jsons.JSONQVRNPCPreview
                {
                    id = o.Id, position = o.Position, pose_id = o.Pose, npc_id = o.Person.ToString(CultureInfo.InvariantCulture), outfit_name = o.Name,
                    base64_content = o.Look, base64_preview = o.Picture,
                }),
            ],
        });
    }
}
