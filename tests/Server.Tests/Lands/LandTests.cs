/*
 * Sends the requests for saved lands to a running server and checks its answers. An answer is a
 * text whose fields are divided by †, with OK, FAIL or NONE in front, and only listVoxelMaps
 * answers with JSON. Each test makes its own player with NewPlayer, because the tests share one
 * server and lands belong to players. Land(n) writes a land of n cubes, so the number of cubes in
 * the list tells which content has survived.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server;
using Kobura.Server.Data;
using Kobura.Server.Lands;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Lands;

public sealed class LandTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Lands_have_names_and_rooms_begin_with_the_chosen_land_or_the_last_changes()
    {
        string device = await web.NewPlayer(), other = await web.NewPlayer();
        string castle = Land(3), tower = Land(7);
        Assert.StartsWith("OK†", await Upload(device, "Castle", castle));
        // The name is taken, so the server refuses until voxel_overwrite is "True". The next
        // upload sets it, and Castle goes from 3 cubes to 7.
        Assert.StartsWith("FAIL†There is already", await Upload(device, "Castle", tower));
        Assert.StartsWith("OK†", await Upload(device, "Castle", tower, "True"));
        Assert.StartsWith("OK†", await Upload(device, "First", castle));
        Assert.StartsWith("FAIL†", await Upload(device, "", castle));
        // Without its last nine characters the text is no complete land, and the server must
        // refuse it instead of storing a part.
        Assert.StartsWith("FAIL†", await Upload(device, "Broken", castle[..^9]));
        // The id 0 asks for the land that rooms begin with. Uploading alone chooses none, so the
        // answer is NONE even though two lands exist.
        Assert.StartsWith("NONE†", await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));

        var lands = await List(device);
        // The order counts here: First was uploaded last and comes first. The line below takes the
        // id of First from lands[0].
        Assert.Equal([("First", 3), ("Castle", 7)], lands.Select(static l => (l.Name, l.Cubes)));
        string id = $"{lands[0].Id}";
        Assert.StartsWith("FAIL†", await web.Ask(other, "deleteVoxelMap", ("voxel_map_id", id)));
        Assert.StartsWith("OK†", await web.Ask(device, "changeDefaultMap", ("voxel_map_id", id)));
        Assert.EndsWith("†" + castle, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));
        // Changes in a room are stored apart from the chosen land. Afterwards id 0 gives the 7
        // cubes of the tower, while the land's own id still gives the 3 cubes of the castle.
        Assert.StartsWith("OK†", await web.Ask(device, "updateDefaultMapIfPossible", ("content", tower)));
        Assert.EndsWith("†" + tower, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));
        Assert.EndsWith("†" + castle, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", id)));
        Assert.StartsWith("OK†", await web.Ask(device, "deleteVoxelMap", ("voxel_map_id", id)));
        // Single also shows that the stored changes don't appear in the list as a land of their
        // own.
        Assert.Equal("Castle", (await List(device)).Single().Name);
        Assert.Empty(await List(other));
    }

    [Fact]
    public async Task Automatic_copies_take_no_place_from_the_players_own_lands_and_the_first_stays()
    {
        string device = await web.NewPlayer();
        Assert.StartsWith("OK†", await Upload(device, "Castle", Land(50)));
        // An automatic copy can't replace a land that the player saved under the same name, not
        // even with "True".
        Assert.StartsWith("FAIL†", await Upload(device, "Castle", Land(1), "True", isCopy: true));
        for (int i = 1; i <= 40; i++)
        {
            Assert.StartsWith("OK†", await Upload(device, $"copy {i}", Land(i), "True", isCopy: true));
        }

        // Castle is the first of the player's own lands, so 29 more, from 2 to 30, reach the limit
        // exactly. The 40 uploaded copies don't count.
        for (int i = 2; i <= 30; i++)
        {
            Assert.StartsWith("OK†", await Upload(device, $"Own {i}", Land(1)));
        }

        Assert.StartsWith("FAIL†You can keep 30", await Upload(device, "Own 31", Land(1)));
        // Without the copy mark this would turn copy 1 into the 31st land of the player's own, so
        // replacing doesn't get past the limit.
        Assert.StartsWith("FAIL†You can keep 30", await Upload(device, "copy 1", Land(1), "True"));
        string[] before = await Names();
        Assert.Superset(new HashSet<string>(["Castle", "Own 30", "copy 1", "copy 40"]), before.ToHashSet());

        // The new copy has 40 cubes like copy 40 and takes its place. The two differences below
        // show that exactly one name came and one went, so copy 1 and the player's own lands stay.
        Assert.StartsWith("OK†", await Upload(device, "copy 41", Land(40), "True", isCopy: true));
        Assert.Equal(["copy 41"], (await Names()).Except(before));
        Assert.Equal(["copy 40"], before.Except(await Names()));

        async Task<string[]> Names() => [.. (await List(device)).Select(static l => l.Name)];
    }

    [Fact]
    public async Task An_automatic_copy_that_the_player_chose_is_never_replaced()
    {
        string device = await web.NewPlayer();
        for (int i = 1; i <= 20; i++)
        {
            await Upload(device, $"copy {i}", Land(i), "True", isCopy: true);
        }

        // No land is chosen yet, so these 30 cubes are unnamed changes. Choosing copy 2 afterwards
        // must keep them as a listed land, which the last line checks.
        await web.Ask(device, "updateDefaultMapIfPossible", ("content", Land(30)));
        var chosen = (await List(device)).Single(static l => l.Name == "copy 2");
        Assert.StartsWith("OK†", await web.Ask(device, "changeDefaultMap", ("voxel_map_id", $"{chosen.Id}")));
        await Upload(device, "later copy", Land(31), "True", isCopy: true);
        var lands = await List(device);
        // Records are equal if all their values are, so id, name and cubes must be unchanged and
        // only IsDefault may differ.
        Assert.Equal(chosen with { IsDefault = true }, lands.Single(static l => l.IsDefault));
        Assert.Contains(lands, static l => l.Cubes == 30);
    }

    [Fact]
    public async Task Two_automatic_copies_from_the_same_second_are_both_kept()
    {
        string device = await web.NewPlayer();
        Assert.StartsWith("OK†", await Upload(device, "2026-12-31 10:00:00", Land(1), "True", isCopy: true));
        // The name is taken and "True" is sent, yet the second copy must not replace the first:
        // lands of 1 and 2 cubes are both listed.
        Assert.StartsWith("OK†", await Upload(device, "2026-12-31 10:00:00", Land(2), "True", isCopy: true));
        Assert.Equal([1, 2], (await List(device)).Select(static l => l.Cubes).Order());
    }

    [Fact]
    public async Task Changes_from_another_machine_and_a_replaced_land_are_kept_as_copies()
    {
        string device = await web.NewPlayer();
        string first = await Send(3, "0");
        Assert.Empty(await List(device));
        // This sends back the time that the server gave for the 3 cubes, so the change follows
        // directly on them and no copy is needed.
        await Send(4, first);
        Assert.Empty(await List(device));
        // The time "1" isn't that of the stored 4 cubes, so the server keeps these as a copy
        // before it stores the 5.
        await Send(5, "1");
        Assert.Equal(4, (await List(device)).Single().Cubes);
        await Upload(device, "Castle", Land(7));
        Assert.StartsWith("OK†", await web.Ask(device, "changeDefaultMap", ("voxel_map_id", $"{(await List(device)).Single(static l => l.Name == "Castle").Id}")));
        // Choosing Castle has replaced the 5 cubes as the start of rooms, so they are now a copy
        // too, beside the 4 and the 7.
        Assert.Equal([4, 5, 7], (await List(device)).Select(static l => l.Cubes).Order());

        // The time of the last change always grows, even if the clock is set ahead and back again.
        var ahead = DateTime.UtcNow.AddDays(9);
        // The running changes are the player's land with an empty name, so this row gets the time
        // that lies ahead.
        await web.Change(device, (player, db) => db.Set<Land>().Single(l => l.PlayerId == player.Id && l.Name == "").Saved = ahead);
        Assert.True(long.Parse(await Send(6, "0"), CultureInfo.InvariantCulture) > ahead.Ticks);

        async Task<string> Send(int cubes, string known) =>
            (await web.Ask(device, "updateDefaultMapIfPossible", ("content", Land(cubes)), ("known", known))).Split('†')[1];
    }

    private static string Land(int cubes) => Cubes(0, cubes);

    /// <param name="parts">Pairs of a first cube and a number of cubes.</param>
    private static string Cubes(params int[] parts) =>
        CubeText.Write(parts.Chunk(2).SelectMany(static p => Enumerable.Range(p[0], p[1])).Select(static i => new DocumentEntry(i, 0, [1])));

    /// <summary>
    /// The server gets truth values as the texts "True" and "False", which is also how C# writes a
    /// bool into a string.
    /// </summary>
    private Task<string> Upload(string device, string name, string content, string replaces = "False", bool isCopy = false) => web.Ask(
        device, "uploadNewVoxelMap", ("voxel_map_name", name), ("voxel_overwrite", replaces), ("voxel_copy", $"{isCopy}"), ("content", content));

    private async Task<LandRow[]> List(string device) => JsonSerializer.Deserialize<LandRow[]>(await web.Ask(device, "listVoxelMaps"))!;
}
