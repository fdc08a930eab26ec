using System.Text.Json;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Server.Pacing;
using Kobura.ServerTests.Web;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Lands;

public sealed class LandTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact]
    public async Task Lands_are_kept_under_names_and_rooms_begin_with_the_chosen_one_or_with_what_was_built_since()
    {
        string device = await web.NewPlayer(), other = await web.NewPlayer();
        string castle = Land(3), tower = Land(7);
        Assert.StartsWith("OK†", await Keep(device, "Castle", castle));
        Assert.StartsWith("FAIL†There is already", await Keep(device, "Castle", tower));
        Assert.StartsWith("OK†", await Keep(device, "Castle", tower, "True"));
        Assert.StartsWith("OK†", await Keep(device, "First", castle));
        Assert.StartsWith("FAIL†", await Keep(device, "", castle));
        Assert.StartsWith("FAIL†", await Keep(device, "Broken", castle[..^9]));
        Assert.StartsWith("NONE†", await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));

        var lands = await List(device);
        Assert.Equal([("First", 3), ("Castle", 7)], lands.Select(static l => (l.Name, l.Cubes)));
        string id = $"{lands[0].Id}";
        Assert.StartsWith("FAIL†", await web.Ask(other, "deleteVoxelMap", ("voxel_map_id", id)));
        Assert.StartsWith("OK†", await web.Ask(device, "changeDefaultMap", ("voxel_map_id", id)));
        Assert.EndsWith("†" + castle, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));
        Assert.StartsWith("OK†", await web.Ask(device, "updateDefaultMapIfPossible", ("content", tower)));
        Assert.EndsWith("†" + tower, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", "0")));
        Assert.EndsWith("†" + castle, await web.Ask(device, "downloadVoxelMap", ("voxel_map_id", id)));
        Assert.StartsWith("OK†", await web.Ask(device, "deleteVoxelMap", ("voxel_map_id", id)));
        Assert.Equal("Castle", (await List(device)).Single().Name);
        Assert.Empty(await List(other));
    }

    [Fact]
    public async Task A_class_of_newcomers_that_builds_all_day_goes_on_having_its_lands_kept()
    {
        await using var busy = new WebFixture();
        await busy.InitializeAsync();
        string device = await busy.NewPlayer();

        // As the others have left it.
        busy.Server.Services.GetRequiredService<Pace>().Allows("new bytes 127.0.0.1", 1, 1, TimeSpan.FromDays(1), 100);
        for (int i = 0; i < 30; i++)
        {
            Assert.StartsWith("OK†", await busy.Ask(device, "updateDefaultMapIfPossible", ("content", Land(3000 + i))));
        }
    }

    private static string Land(int cubes) => CubeText.Write(Enumerable.Range(0, cubes).Select(static i => new DocumentEntry(i, 0, [1])));

    private Task<string> Keep(string device, string name, string content, string replaces = "False") =>
        web.Ask(device, "uploadNewVoxelMap", ("voxel_map_name", name), ("voxel_overwrite", replaces), ("content", content));

    private async Task<LandRow[]> List(string device) => JsonSerializer.Deserialize<LandRow[]>(await web.Ask(device, "listVoxelMaps"))!;
}
