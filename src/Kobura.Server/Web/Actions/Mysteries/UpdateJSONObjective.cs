using System.Text;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Replaces the whole record of an element of the story. Fields: "id"; "codeTestBase64", Base64 of the JSON. Reply: OK†message, or FAIL†the faulty
/// line and the reason; nothing is changed then.
/// </summary>
[Allow(Who.Admin)]
public sealed class UpdateJSONObjective(KoburaDb db) : WebAction
{
    private const int MostBase64Characters = 100_000;

    public override async Task<string> Run(Ask ask)
    {
        var row = await db.Set<StoryObjective>().FindAsync(ask.Number("id", 1, int.MaxValue)) ?? throw new Refusal("This is gone already");
        string code = Encoding.UTF8.GetString(Convert.FromBase64String(ask.Base64("codeTestBase64", MostBase64Characters)));
        try
        {
            row.Record = StoryJson.Write(StoryJson.ReadStrictly(code, StoryKinds.All[row.Kind].Record));
        }
        catch (FormatException fault)
        {
            throw new Refusal(fault.Message);
        }

        return Reply.Ok("Saved");
    }
}
