/*
 * Plays the story as a player and edits it as the owner, through requests to a running server.
 * Players solve quests and collect things, and the owner, a player whose role is set to "Admin" in
 * the database, moves, writes, adds and deletes parts of the story. The tests read the result back
 * with Day, often as the other person, because both don't see the same. The story is shared by all
 * players of the server, unlike progress and bags, so an edit in one test remains for the tests
 * after it.
 */
using System.Text;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Mysteries;
using Kobura.Server.Data;
using Kobura.Server.Mysteries;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Mysteries;

public sealed class StoryTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Found by its number and not by its place in the list. The quests come from the same
    /// StoryText that the test project shares with the server's code.
    /// </summary>
    private static readonly StoryDay Monday = StoryText.Days.First(static d => d.Number == 1);

    [Fact]
    public async Task Progress_is_kept_through_restarts_and_days_open_one_after_the_other()
    {
        string device = await web.NewPlayer();
        Assert.StartsWith("FAIL†", await web.Ask(device, "godClass", ("chapter", "2")), StringComparison.Ordinal);
        // Day 2 is still closed, so its quests can't be solved ahead of time, even if the quest
        // itself exists.
        Assert.StartsWith("FAIL†", await Solve(device, StoryProgress.Mark(2, StoryText.Days[2].Quests.First().quest)), StringComparison.Ordinal);
        Assert.StartsWith("FAIL†", await Solve(device, "1/nothing"), StringComparison.Ordinal);

        string[] mandatory = [.. Monday.Quests.Where(static q => q.quest_type == QVRJSONStoryQuest.Mandatory).Select(static q => StoryProgress.Mark(1, q.quest))];
        // The first quest is in the list twice. The server accepts this, and the count below shows
        // that it is told only once.
        Assert.Equal("OK", await Solve(device, [.. mandatory, mandatory[0]]));
        // After a restart the progress can only come from storage, not from memory.
        await web.Restart();
        var told = StoryJson.Read<JSONSolvedQuests>(await web.Ask(device, "getCurrentQuests", ("dynValue", "")))!;
        Assert.Equal(mandatory.Length, told.jsonSolvedQuests.Count(static q => q.bid != 0));
        // Only the mandatory quests are solved, and this is enough to open day 2.
        Assert.NotNull(await Day(device, 2));

        Assert.Equal("OK", await web.Ask(device, "startStoryOver"));
        Assert.StartsWith("FAIL†", await web.Ask(device, "godClass", ("chapter", "2")), StringComparison.Ordinal);
    }

    [Fact]
    public async Task A_thing_is_given_once_and_a_key_stays_in_the_bag()
    {
        string device = await web.NewPlayer();
        // Pairs every slot with its item, because collecting needs the item's id as well as the
        // slot's key, and takes the first slot that can be collected.
        var (item, thing) = (await Day(device, 1)).qvrJSONStoryModeItems.SelectMany(static i => i.slots.Select(s => (i, s))).First(static p => p.s.collectable);
        // Three requests at once imitate a hasty player. Exactly one answer may end with the
        // thing's sprite, and the bag below may hold just one thing of this kind.
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Collect(device, item.id, thing.key)));
        Assert.Single(replies, r => r.EndsWith("†" + thing.spriteID, StringComparison.Ordinal));
        Assert.True((await Day(device, 1)).qvrJSONStoryModeItems.First(i => i.id == item.id).slots.First(s => s.key == thing.key).hasBeenCollected);

        var bag = JsonSerializer.Deserialize<BagState>(await web.Ask(device, "loadInventory"))!;
        var key = Assert.Single(bag.Items, i => i.Kind == thing.spriteID);
        // The version just loaded is sent along, and the whole answer is compared, so the refusal
        // must come from the rule about keys.
        Assert.Equal("FAIL†Keys can't be thrown away", await web.Ask(device, "saveInventory", ("bag_version", $"{bag.Version}"), ("payload", "[]"), ("thrown", $"{key.Id}")));
        Assert.StartsWith("FAIL†", await Collect(device, item.id, item.slots.First(static s => !s.collectable).key), StringComparison.Ordinal);
    }

    [Fact]
    public async Task The_owner_of_the_server_changes_the_story_for_everybody()
    {
        string player = await web.NewPlayer(), owner = await web.NewPlayer();
        var desk = (await Day(player, 1)).qvrJSONStoryModeItems[0];
        // Players get no code to edit. Only after the change of role does the same field hold the
        // item's text in Base64.
        Assert.Equal("", desk.json_code);
        Assert.StartsWith("FAIL†", await Move(player, desk, 4.5f), StringComparison.Ordinal);

        await web.Change(owner, static p => p.Role = "Admin");
        Assert.StartsWith("OK†", await Move(owner, desk, 4.5f), StringComparison.Ordinal);
        // The code is read after the move, so it contains 4.5 as px. Writing it back later
        // therefore keeps the new position.
        string code = Encoding.UTF8.GetString(Convert.FromBase64String((await Day(owner, 1)).qvrJSONStoryModeItems[0].json_code));
        Assert.StartsWith(
            "FAIL†Line 4:", await Write(owner, desk.id, string.Join('\n', code.Split('\n').Select(static (l, i) => i == 3 ? l.Replace(":", "=") : l))),
            StringComparison.Ordinal);
        // A misspelled name is refused as well, instead of being passed over, which would lose the
        // location without a word.
        Assert.StartsWith("FAIL†Line ", await Write(owner, desk.id, code.Replace("\"location\"", "\"lokation\"")), StringComparison.Ordinal);
        Assert.StartsWith("FAIL†Line 3: Nothing in a list", await Write(owner, desk.id, "{\n\"slots\": [\nnull]}"), StringComparison.Ordinal);
        // The largest float is about 3.4e38, so 1e39 is written correctly but doesn't fit.
        Assert.StartsWith("FAIL†Line 2: This is no number", await Write(owner, desk.id, "{\n\"px\": 1e39}"), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Write(owner, desk.id, code.Replace(desk.slots[0].jsonDialoguesQVR[0].text, "A line of the owner")), StringComparison.Ordinal);

        await web.Restart();
        var changed = (await Day(player, 1)).qvrJSONStoryModeItems[0];
        // Shows three things after the restart: the move and the new text are both stored, and the
        // item still has its old id.
        Assert.Equal((4.5f, "A line of the owner", desk.id), (changed.px, changed.slots[0].jsonDialoguesQVR[0].text, changed.id));

        // The restart has reset the owner's role to the one in the settings.
        await web.Change(owner, static p => p.Role = "Admin");

        // Databases of earlier versions can contain a list with null in it.
        using (var scope = web.Server.Services.CreateScope())
        {
            // Writes the record directly into the database, because updateJSONObjective refuses
            // null in a list, as seen above.
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<StoryObjective>().Where(o => o.Id == desk.id)
                .ExecuteUpdateAsync(static set => set.SetProperty(static o => o.Record, """{"slots":[null]}"""));
        }

        // A player doesn't get the faulty item, but the day itself still loads. The owner does get
        // it, with its code, and can repair it by writing the earlier code again.
        Assert.DoesNotContain((await Day(player, 1)).qvrJSONStoryModeItems, i => i.id == desk.id);
        var faulty = (await Day(owner, 1)).qvrJSONStoryModeItems.Single(i => i.id == desk.id);
        Assert.Contains("null", Encoding.UTF8.GetString(Convert.FromBase64String(faulty.json_code)), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Write(owner, desk.id, code), StringComparison.Ordinal);
        Assert.Contains((await Day(player, 1)).qvrJSONStoryModeItems, i => i.id == desk.id);

        // With deleteConfirm "1" the same request deletes the item, whereas Move sends "0".
        Assert.StartsWith("OK†", await web.Ask(owner, "updateMainObjective", ("id", $"{desk.id}"), ("deleteConfirm", "1")), StringComparison.Ordinal);
        Assert.DoesNotContain((await Day(player, 1)).qvrJSONStoryModeItems, i => i.id == desk.id);
    }

    [Fact]
    public async Task A_quest_that_the_owner_adds_works_like_any_other()
    {
        string player = await web.NewPlayer(), owner = await web.NewPlayer();
        await web.Change(owner, static p => p.Role = "Admin");
        string before = await web.Ask(player, "getStoryVersion");
        // The short request and the whole day must agree on the version, and it must change with
        // an edit, so that a game can tell when to load the day again.
        Assert.Equal("OK†" + (await Day(player, 1)).version, before);
        Assert.Equal("FAIL†It needs a name", await Add(owner, "quest", ""));
        Assert.StartsWith("OK†", await Add(owner, "quest", "Where is the broom?"), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Add(owner, "area", "A cupboard"), StringComparison.Ordinal);

        var day = await Day(player, 1);
        Assert.NotEqual(before, "OK†" + day.version);
        // New parts come last in their lists. Add sends no resource, so "mysteries/area" is the
        // server's own choice.
        Assert.Equal((2f, "mysteries/area"), (day.areas[^1].px, day.areas[^1].resourceItem));
        // Add sends only a title. The name by which the quest is solved is made by the server and
        // has to be read from the day.
        string quest = day.quests[^1].quest;
        Assert.StartsWith("FAIL†", await Solve(player, StoryProgress.Mark(2, quest)), StringComparison.Ordinal);
        Assert.Equal("OK", await Solve(player, StoryProgress.Mark(1, quest)));
        var told = StoryJson.Read<JSONSolvedQuests>(await web.Ask(player, "getCurrentQuests"))!.jsonSolvedQuests.Find(q => q.quest_segment_name == quest)!;
        // Add names no type either, so a new quest is optional, and bid 1 shows that it is solved.
        Assert.Equal(("Where is the broom?", QVRJSONStoryQuest.Optional, 1), (told.quest_title, told.quest_type, told.bid));

        // The id 0 asks for a new part, while Move sends the id of an item that exists.
        Task<string> Add(string device, string kind, string name) => web.Ask(
            device, "updateMainObjective", ("id", "0"), ("objective", kind), ("chapter", "1"), ("name", name),
            ("deleteConfirm", ""), ("px", "2"), ("py", "0"), ("pz", "1"), ("rx", "0"), ("ry", "90"), ("rz", "0"));
    }

    [Fact]
    public async Task People_wear_what_the_owner_has_uploaded_and_chosen()
    {
        string player = await web.NewPlayer(), owner = await web.NewPlayer();
        // Nobody has uploaded an outfit yet, and the answer is then empty, not FAIL.
        Assert.Equal("", await Worn("npc_id", "26"));
        Assert.StartsWith("FAIL†", await Upload(player, "first"), StringComparison.Ordinal);

        await web.Change(owner, static p => p.Role = "Admin");
        Assert.StartsWith("OK†", await Upload(owner, "first"), StringComparison.Ordinal);
        Assert.StartsWith("OK†", await Upload(owner, "second"), StringComparison.Ordinal);
        Assert.StartsWith("FAIL†", await Upload(owner, "third", "Nobody"), StringComparison.Ordinal);
        // Without a choice the latest upload is worn. The 7 is the pose that Upload sends along.
        Assert.Equal(Base64("second") + "†7", await Worn("npc_id", "26"));

        var outfits = StoryJson.Read<QVR_NPC_Jsons.JSONQVRNPCPreviews>(await web.Ask(owner, "getAll_QVR_NPCs_Outfits", ("npc_id", "26")))!.jsonQVRNPCPreviews;
        await web.Ask(owner, "addNPCCustomizationEntry");
        var choice = StoryJson.Read<QVR_NPC_Jsons.JSONQVRCustomizationNPCs>(await web.Ask(owner, "loadQVRNPCsCustomizations"))!.jsonNPCsCs[^1];
        // While the entry is on, the chosen outfit is worn. Turned off, it counts no longer, and
        // the latest upload, "second", comes back.
        foreach (var (isOn, worn) in new[] { ("1", "first"), ("0", "second") })
        {
            await web.Ask(
                owner, "updateNPCCustomizationEntry", ("id", $"{choice.id}"), ("inputFieldNPCName", "Zuzo Zozev"),
                ("inputFieldGlobalId", $"{outfits[0].id}"), ("toggleIsOn", isOn));
            Assert.Equal(Base64(worn) + "†7", await Worn("npc_key", "Zuzo_Zozev"));
            // The entry works only for the question by key. Asked by number, the same person wears
            // the latest upload in both rounds.
            Assert.Equal(Base64("second") + "†7", await Worn("npc_id", "26"));
        }

        await web.Ask(owner, "insertExtra_QVR_NPCs_Showcase", ("extraName", "Festival"));
        int set = StoryJson.Read<QVR_NPC_Jsons.JSONNPCExtras>(await web.Ask(owner, "getExtra_QVR_NPCs_Showcase"))!.jsonNPCExtras[^1].id;
        // The id 0 adds a person to the set, and the answer is the set's list of people, so no
        // second request is needed.
        string shown = await web.Ask(
            owner, "update_QVR_NPCs_Showcase", ("extra_id", $"{set}"), ("id", "0"), ("npcId", "26"), ("idle", "2"),
            ("position", "0"), ("posx", "1.5"), ("posy", "0"), ("posz", "-2.25"), ("rotx", "0"), ("roty", "90"), ("rotz", "0"));
        var there = Assert.Single(StoryJson.Read<QVR_NPC_Jsons.JSONNPCExtraUsers>(shown)!.jsonNPCExtraUsers);
        // The person in the showcase comes with the outfit worn now, so the entry turned off above
        // has no effect here either.
        Assert.Equal((1.5f, 90f, Base64("second")), (there.pos_x, there.rot_y, there.base64_content));
        Assert.StartsWith("FAIL†", await web.Ask(player, "fetch_QVR_NPCs_Showcase", ("extra_id", $"{set}")), StringComparison.Ordinal);

        Task<string> Worn(string field, string who) =>
            web.Ask(player, field == "npc_id" ? "downloadQVRNPCOutfitFor" : "downloadQVRNPCOutfitForWithNPCKey", ("position", "0"), (field, who));
    }

    /// <summary>
    /// The look serves as the outfit's name and also as its content, so an answer shows directly
    /// which upload it came from.
    /// </summary>
    private Task<string> Upload(string device, string look, string who = "Zuzo_Zozev") =>
        web.Ask(device, "upload_QVR_NPC", ("npc_key", who), ("pose_id", "7"), ("outfit_name", look), ("base64_content", Base64(look)), ("base64_preview", ""));

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    private Task<string> Solve(string device, params string[] quests) => web.Ask(device, "solveStoryQuests", ("quests", string.Join(',', quests)));

    private Task<string> Collect(string device, int id, string key) => web.Ask(device, "collectStoryThing", ("id", $"{id}"), ("key", key));

    private Task<string> Write(string device, int id, string code) =>
        web.Ask(device, "updateJSONObjective", ("id", $"{id}"), ("codeTestBase64", Convert.ToBase64String(Encoding.UTF8.GetBytes(code))));

    private async Task<QVRJSONStoryModeItems> Day(string device, int day) => StoryJson.Read<QVRJSONStoryModeItems>(await web.Ask(device, "godClass", ("chapter", $"{day}")))!;

    /// <summary>
    /// Sends all values of the item, with only x changed. Invariant writes 4.5 with a point, where
    /// a machine with other regional settings could write 4,5.
    /// </summary>
    private Task<string> Move(string device, QVRJSONStoryModeItem item, float x) => web.Ask(
        device, "updateMainObjective", ("chapter", "1"), ("id", $"{item.id}"), ("objective", "item"),
        ("px", FormattableString.Invariant($"{x}")), ("py", "0"), ("pz", "1"), ("rx", "0"), ("ry", "90"), ("rz", "0"),
        ("sx", "1"), ("sy", "1"), ("sz", "1"), ("name", item.name), ("chapters", ""), ("live", "1"), ("intID", ""),
        ("resourceItem", item.resourceItem), ("position", "-1"), ("newNotUpdate", "0"), ("deleteConfirm", "0"));
}
