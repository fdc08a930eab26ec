/*
 * Lists, adds, changes and removes the entries that tie a person of the story to an outfit number,
 * with the requested function choosing the branch. Loading reads the rows untracked and writes
 * them as JSON. The other branches work on clothes.Choices or on an entry that clothes.Choice
 * finds from the request, and answer with a short message instead of the new list, so a caller has
 * to load again to see the result.
 */
using System.Globalization;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The administrators' choices of outfits for people of the story. loadQVRNPCsCustomizations replies with
/// <see cref="QVR_NPC_Jsons.JSONQVRCustomizationNPCs"/> as JSON. addNPCCustomizationEntry adds an empty one. updateNPCCustomizationEntry takes id,
/// inputFieldNPCName, inputFieldGlobalId (the outfit) and toggleIsOn; deleteNPCCustomizationEntry takes id. All but the first reply OK†message.
/// </summary>
[Allow(Who.Admin)]
[Answers("loadQVRNPCsCustomizations", "addNPCCustomizationEntry", "updateNPCCustomizationEntry", "deleteNPCCustomizationEntry")]
public sealed class ChooseStoryOutfit(StoryClothes clothes) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        switch (ask.Func)
        {
            case "loadQVRNPCsCustomizations":
                // Sorted by id, so an entry keeps its place in the list when its name or outfit
                // changes.
                var all = await clothes.Choices.AsNoTracking().OrderBy(static c => c.Id).ToListAsync();
                return StoryJson.Write(new QVR_NPC_Jsons.JSONQVRCustomizationNPCs
                {
                    totalPartners = all.Count,
                    jsonNPCsCs =
                    [
                        .. all.Select(static c => new QVR_NPC_Jsons.JSONQVRCustomizationNPC
                        {
                            id = c.Id, npc_name = c.Person, is_active = c.IsActive, qz_kx_customization_outfits_id = c.Outfit,
                            date = c.Made.ToString("d", CultureInfo.InvariantCulture),
                        }),
                    ],
                });
            case "addNPCCustomizationEntry":
                // The entry starts without a person; the update branch accepts an empty name as
                // well, so it can be saved again before somebody is chosen.
                clothes.Choices.Add(new StoryWardrobe { Person = "", Made = DateTime.UtcNow });
                return Reply.Ok("Saved");
            case "updateNPCCustomizationEntry":
                var choice = await clothes.Choice(ask);
                string name = ask.Text("inputFieldNPCName", 60).Trim();
                // A name that isn't empty must be found in the cast. The refusal is thrown before
                // the assignment, so the entry keeps its old person. In the next line only "1"
                // switches the entry on; other texts, "True" included, switch it off.
                choice.Person = name.Length == 0 || MysteryCast.Find(name) is not null ? name : throw new Refusal("Nobody in the story has this name");
                (choice.Outfit, choice.IsActive) = (ask.Number("inputFieldGlobalId", 0, int.MaxValue), ask.Text("toggleIsOn") == "1");
                return Reply.Ok("Saved");
            // Of the functions this class answers, deleteNPCCustomizationEntry is the one left for
            // this branch, so a newly added function needs a case of its own or it would delete.
            default:
                clothes.Choices.Remove(await clothes.Choice(ask));
                return Reply.Ok("Removed");
        }
    }
}
