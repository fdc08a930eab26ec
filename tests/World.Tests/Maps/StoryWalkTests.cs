/*
 * Checks on the navigation mesh that the story places can be walked, and takes a player through
 * two portals in the running game. The first test visits the planned scenes one after another in
 * the same world, opens the locks, rebuilds the mesh and collects what IsReachable can't find. The
 * second puts the player on a trigger and waits for the next scene. Both set the shared GAME value
 * before a scene is entered.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Places.Story;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class StoryWalkTests : IDisposable
{
    /// <summary>
    /// The end of a path may be this far from a thing, measured on the ground plan.
    /// </summary>
    private const float ReachMetres = 2.2f;

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_door_thing_and_sight_can_be_reached_on_foot()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        var lost = new List<string>();
        foreach (string scene in PlacePlans.Scenes)
        {
            _game.World.EnterScene(scene);
            _game.World.Run(0.2f);
            // Locked doors would cut the place apart, so their leaves are switched off. This has
            // to happen before the mesh is rebuilt, or they would still be obstacles in it.
            foreach (var leaf in _game.World.All<BoxCollider>().Where(static c => c.Object.Name == StoryLock.LeafName).ToArray())
            {
                leaf.Enabled = false;
            }

            var ways = _game.World.Get<Navigation>();
            ways.Rebuild();
            // The rebuilt mesh gets some time before the first path is asked for.
            _game.World.Run(1.5f);
            var plan = PlacePlans.Of(scene);
            var things = KeyItemManager.Instance.Items.Where(i => i.Scene == scene && i.HasPosition).Select(static i => (i.Name, i.At));
            (string Name, Vector3 At)[] spots =
            [
                .. plan.Doors.Select(static d => (d.Key, d.Arrival)),
                .. plan.Doors.Where(static d => d.TriggerSpot is not null).Select(static d => (d.Key + " (landing)", d.TriggerSpot!.Value)),
                .. plan.Spots.Where(static s => s.Name.StartsWith("Spot_", StringComparison.Ordinal)).Select(static s => (s.Name, s.At)),
            ];
            // A target counts as lost if no spot of another name has a way to it. Its own spot is
            // left out, because a path from a point to itself would prove nothing.
            lost.AddRange(spots.Concat(things).Where(t => !spots.Any(s => s.Name != t.Item1 && IsReachable(ways, s.At, t.Item2))).Select(t => $"{scene}: {t.Item1} at {t.Item2}"));
        }

        // The places are gathered over the scenes, so one run reports every lost one with its
        // scene and position.
        Assert.True(lost.Count == 0, string.Join("\n", lost));
    }

    [Theory]
    [InlineData(AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_0, "GoToTokazeHighSchool")]
    [InlineData(AllStaticMemberVariable.SCENE_NAME_STORY_MODE_4_MAIN_EXTRANCE, "SceneStorymodeHighSchool_Building_A_Floor_1_Stairs_Up")]
    public void A_player_who_leaves_a_place_arrives_behind_its_door(string scene, string way)
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        var world = _game.World;
        world.EnterScene(scene);
        world.Run(1f);
        world.Find(AllStaticMemberVariable.gimmePlayersName())!.Transform.Position = PlacePlans.Of(scene).Doors.Single(d => d.Key == way).TriggerSpot!.Value
            + new Vector3(0f, 0.1f, 0f);
        var portal = SceneManagerStoryModus.Portals[way];
        // The change of scene gets up to 40 seconds of game time. The sleep adds real time, at
        // least 4 seconds over the whole loop, for work that doesn't follow the game's clock.
        for (int i = 0; i < 400 && world.ActiveScene.Name != portal.Scene; i++)
        {
            Thread.Sleep(10);
            world.Run(0.1f);
        }

        world.Run(0.3f);
        // The portal names an entry, and the door with the same entry in the new scene says where
        // the player has to stand.
        var door = PlacePlans.Of(portal.Scene).Doors.Single(d => d.Entry == portal.Entry);
        Assert.InRange(Vector3.Distance(door.Arrival, world.Find(AllStaticMemberVariable.gimmePlayersName())!.Transform.Position), 0f, 1f);
    }

    /// <summary>Things lie on tables and shelves, so the floor below counts.</summary>
    private static bool IsReachable(Navigation ways, Vector3 from, Vector3 to)
    {
        var corners = new List<NavCorner>();
        // The goal is lowered in steps of 0.8: for a thing on a shelf at 1.6, the third try is at
        // the floor.
        for (float down = 0f; down < 4f; down += 0.8f)
        {
            corners.Clear();
            ways.FindPath(from, to - new Vector3(0f, down, 0f), corners);
            // The state of the path isn't asked for. A path that ends early is enough if its last
            // corner is within reach and less than 3.2 above or below the thing.
            if (corners.Count > 0 && Vector2.Distance(new(corners[^1].Position.X, corners[^1].Position.Z), new(to.X, to.Z)) < ReachMetres
                && MathF.Abs(corners[^1].Position.Y - to.Y) < 3.2f)
            {
                return true;
            }
        }

        return false;
    }
}
