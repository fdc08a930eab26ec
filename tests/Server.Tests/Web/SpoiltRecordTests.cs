/*
 * Spoils one value at a time in the JSON of creations and story objectives, and checks that
 * whatever the server accepts can be loaded again. Refusing a record is fine, but accepting one
 * that later breaks a list or the story isn't. SpoiltCopies makes the records, and Answer sends
 * them and names the record if the status isn't 200. Both tests send their requests one after
 * another, since each accepted record is read back before the next is sent.
 */
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Kobura.Protocol.Building;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Web;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class SpoiltRecordTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// These are pieces of JSON and not texts, so "null" becomes a real null and the quoted ones
    /// become strings.
    /// </summary>
    private static readonly string[] SpoiltValues = ["null", "-1", "1e39", "1e999", "99999999999", "\"\\ud800\"", "\"\"", "[null]", "[]", "{}"];

    private static readonly string Picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];

    [Fact]
    public async Task All_accepted_things_and_worlds_can_be_listed_and_loaded()
    {
        string device = await web.NewPlayer();
        // SpoiltCopies can spoil just what the sample contains, so the sample has a child, a place
        // and a combination too.
        var part = new HandmadeThing.Part { resourcePath = "shapes/ball", scale = new(0.1f, 0.1f, 0.1f), materials = [new()] };
        part.childrenJSONUserGeneratedItem.Add(new() { resourcePath = "shapes/cone", scale = new(0.1f, 0.1f, 0.1f) });
        var place = new HandmadeThing.Place { node = "Head" };
        var thing = new HandmadeThing { item = new() { rootName = "Ball", jsonUserGeneratedItemList = [part] }, jsonUserGeneratedItemMappings = [place] };
        thing.combinations.Add(new() { file = "Ball†High", mappings = [place] });
        var world = new WorldRecord { jsonJSONSaveObjects = [new() { key = "sofa" }] };
        string cast = """{"MAP_ID":1,"jsonJSONSaveNPCs":[{"key":"Kimi","pos":{"x":1}}]}""";
        foreach (var (kind, sample) in new[] { ("handmade", thing.ToJson()), ("world", world.ToJson()), ("cast", cast) })
        {
            // The unspoilt sample must be accepted. Otherwise all its copies might be refused for
            // the same reason, and the test would show nothing.
            Assert.StartsWith("OK", await Keep(kind, sample), StringComparison.Ordinal);
            foreach (string record in SpoiltCopies(sample))
            {
                if (await Keep(kind, record) is { } kept && kept.StartsWith("OK†", StringComparison.Ordinal))
                {
                    // The reply is OK, the separator and the number, so the number starts at the
                    // fourth character.
                    Assert.StartsWith("OK†", await Answer(device, "downloadCreation", record, ("kind", kind), ("id", kept[3..])), StringComparison.Ordinal);
                    Assert.StartsWith(
                        "{", await Answer(device, "listCreations", record, ("kind", kind), ("shelf", "0"), ("order", "0"), ("page", "0"), ("limit", "9")),
                        StringComparison.Ordinal);
                    // Accepted records are removed so that they don't pile up over the many
                    // copies.
                    await web.Ask(device, "deleteCreation", ("kind", kind), ("id", kept[3..]));
                }
            }
        }

        Task<string> Keep(string kind, string record) =>
            Answer(device, "uploadCreation", record, ("kind", kind), ("name", "Mine"), ("data", Base64(record)), ("picture", Picture));
    }

    [Fact]
    public async Task The_story_can_be_loaded_after_all_accepted_changes()
    {
        string player = await web.NewPlayer(), owner = await web.NewPlayer();
        await web.Change(owner, static p => p.Role = "Admin");
        var day = StoryJson.Read<QVRJSONStoryModeItems>(await web.Ask(owner, "godClass", ("chapter", "1")))!;
        // The first objective of each type stands for all objectives of that type.
        foreach (var objective in day.All().GroupBy(static o => o.objective_type).Select(static kind => kind.First()))
        {
            // The code is kept as Base64, so it is decoded for spoiling and each copy is encoded
            // again.
            string code = Encoding.UTF8.GetString(Convert.FromBase64String(objective.json_code));
            foreach (string record in SpoiltCopies(code))
            {
                // An accepted change replaces the previous one in the same objective. The last one
                // stays in the story while later objectives are tried.
                if ((await Answer(owner, "updateJSONObjective", record, ("id", $"{objective.id}"), ("codeTestBase64", Base64(record)))).StartsWith("OK", StringComparison.Ordinal))
                {
                    Assert.StartsWith("{", await Answer(player, "godClass", record, ("chapter", "1")), StringComparison.Ordinal);
                    await Answer(player, "getCurrentQuests", record);
                }
            }
        }
    }

    private static IEnumerable<string> SpoiltCopies(string sample)
    {
        const string Mark = "(here)";
        int parts = Parts(JsonNode.Parse(sample)!).Count();
        for (int i = 0; i < parts; i++)
        {
            // ReplaceWith changes the tree, so each part starts from a freshly parsed record. A
            // sample such as {"a":[1]} has two parts, the list and the 1, and with ten values
            // gives 20 copies.
            var record = JsonNode.Parse(sample)!;
            Parts(record).ElementAt(i).ReplaceWith(Mark);
            string text = record.ToJsonString();
            foreach (string value in SpoiltValues)
            {
                // The value is put into the finished text, quotes of the mark included, because a
                // JSON writer might not produce things like 1e999 or half a surrogate pair.
                yield return text.Replace($"\"{Mark}\"", value, StringComparison.Ordinal);
            }
        }
    }

    /// <summary>
    /// Lists each node before its own children and leaves out the root. A JSON null is a null
    /// reference here, so OfType drops it. The order is the same for each parse of a text, which
    /// SpoiltCopies relies on when it picks a part by its index.
    /// </summary>
    private static IEnumerable<JsonNode> Parts(JsonNode node) => (node switch
    {
        JsonObject fields => fields.Select(static f => f.Value),
        JsonArray list => list,
        _ => [],
    }).OfType<JsonNode>().SelectMany(static n => Parts(n).Prepend(n));

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    private async Task<string> Answer(string device, string func, string record, params (string, string)[] fields)
    {
        using var response = await web.Post(device, func, fields);
        Assert.True(response.StatusCode == HttpStatusCode.OK, $"{func} fails with {record}");
        return await response.Content.ReadAsStringAsync();
    }
}
