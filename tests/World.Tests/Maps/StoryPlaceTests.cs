/*
 * Compares the plans of the story places with the tables that refer to them: portals, photo spots
 * and discoveries. No world is built, so these tests find a missing or doubled entry from the data
 * alone. The set differences name the entries that have no counterpart.
 */
using Kobura.Game.Places.Story;
using Kobura.Game.Story.Photos;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class StoryPlaceTests
{
    public static TheoryData<string> Scenes => [.. PlacePlans.Scenes];

    /// <summary>
    /// Both lists are sorted, so their order doesn't matter, but a key that two doors share makes
    /// the lists unequal.
    /// </summary>
    [Fact]
    public void Every_way_has_one_door() =>
        Assert.Equal(SceneManagerStoryModus.Portals.Keys.Order(), PlacePlans.Scenes.SelectMany(static s => PlacePlans.Of(s).Doors).Select(static d => d.Key).Order());

    /// <summary>
    /// Spots with a position of their own are left out, since they don't need one from a plan.
    /// </summary>
    [Fact]
    public void Every_photo_spot_stands_in_its_place() =>
        Assert.Empty(PhotoSpot.All.Where(static p => p.At is null).Select(static p => (p.Scene, p.ObjectName))
            .Except(PlacePlans.Scenes.SelectMany(static s => PlacePlans.Of(s).Spots.Select(p => (s, p.Name)))));

    [Fact]
    public void Every_discovery_of_the_archive_can_be_looked_at() =>
        Assert.Empty(Discovery.All.Select(static d => (d.Place, d.Number))
            .Except(PlacePlans.Scenes.Select(PlacePlans.Of).SelectMany(static p => p.Infos.Select(i => (p.DiscoveryPlace, i.Number)))));

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Every_door_leads_back_to_where_it_was_entered(string scene)
    {
        var doors = PlacePlans.Of(scene).Doors;
        Assert.All(doors, door =>
        {
            var there = SceneManagerStoryModus.Portals[door.Key];
            // The way goes through the door, to the door that shares its entry on the other side,
            // through that one, and to the door at the entry where it ends. That last door may be
            // another one, if it is within 3 of the first.
            var behind = Assert.Single(PlacePlans.Of(there.Scene).Doors, d => d.Entry == there.Entry);
            var back = SceneManagerStoryModus.Portals[behind.Key];
            var arrival = Assert.Single(doors, d => d.Entry == back.Entry);
            Assert.Equal(scene, back.Scene);
            Assert.InRange((arrival.At - door.At).Length(), 0f, 3f);
        });
    }
}
