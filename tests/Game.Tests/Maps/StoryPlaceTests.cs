/*
 * Walks through the doors of each planned scene and back again by way of the portal table,
 * comparing both scenes' plans. A portal names a scene and an entry, and a door with that same
 * entry is the one behind the arriving player.
 */
using Kobura.Game.Places.Story;
using Xunit;

namespace Kobura.GameTests.Maps;

/// <summary>The plans of the story's places, all at once: a door that leads nowhere would hold the story up.</summary>
public sealed class StoryPlaceTests
{
    public static TheoryData<string> Scenes => [.. PlacePlans.Scenes];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Who_goes_through_a_door_and_turns_round_is_back(string scene)
    {
        var doors = PlacePlans.Of(scene).Doors;
        Assert.NotEmpty(doors);
        Assert.All(doors, door =>
        {
            var there = SceneManagerStoryModus.Portals[door.Key];
            // Without a plan there is no list of doors to search for the way back.
            if (!PlacePlans.Scenes.Contains(there.Scene))
            {
                return;
            }

            // Exactly one door may share the entry, or the way back would be ambiguous. The return
            // must end within 3 m of the door first used.
            var behind = Assert.Single(PlacePlans.Of(there.Scene).Doors, d => d.Entry == there.Entry);
            var back = SceneManagerStoryModus.Portals[behind.Key];
            var arrival = Assert.Single(doors, d => d.Entry == back.Entry);
            Assert.Equal(scene, back.Scene);
            Assert.InRange((arrival.At - door.At).Length(), 0f, 3f);
        });
    }
}
