using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;
using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The names of the sets of figures that administrators put into maps. Fields: "extraName" to add a name; "id" to remove a set with all its figures.
/// Reply: <see cref="QVR_NPC_Jsons.JSONNPCExtras"/> as JSON.
/// </summary>
[Allow(Who.Admin)]
[Answers("getExtra_QVR_NPCs_Showcase", "insertExtra_QVR_NPCs_Showcase", "deleteExtra_QVR_NPCs_Showcase")]
public sealed class NameShowcase(KoburaDb db) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var sets = db.Set<ShowcaseSet>();
        if (ask.Func.StartsWith("insert", StringComparison.Ordinal))
        {
            string name = ask.Text("extraName", 60).Trim();
            sets.Add(new ShowcaseSet { Name = name.Length > 0 ? name : throw new Refusal("It needs a name") });
        }
        else if (ask.Func.StartsWith("delete", StringComparison.Ordinal))
        {
            int id = ask.Number("id", 1, int.MaxValue);
            sets.Remove(await sets.FindAsync(id) ?? throw new Refusal("This is gone already"));
            db.Set<ShowcasePerson>().RemoveRange(db.Set<ShowcasePerson>().Where(p => p.Set == id));
        }

        await db.SaveChangesAsync();
        var all = await sets.AsNoTracking().OrderBy(static s => s.Id).ToListAsync();
        return StoryJson.Write(new QVR_NPC_Jsons.JSONNPCExtras
        {
            jsonNPCExtras = [.. all.Select(static s => new QVR_NPC_Jsons.JSONNPCExtra { id = s.Id, name = s.Name })],
        });
    }
}
