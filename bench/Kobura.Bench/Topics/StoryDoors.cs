/*
 * Walks through a series of story doors in one game, timing each arrival and then the longest
 * frame of the next four seconds. Arrive and PlayOn both drive the game through Frame, which steps
 * it by the real time that has passed. Each of them has its own clock and passes on the moment of
 * the last frame by reference. The walk starts at home, whose arrival isn't reported.
 */
using System.Diagnostics;
using Kobura.Engine;
using Kobura.Game.Places.Story;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Bench.Topics;

/// <summary>Measures how long players wait behind some doors of the story, and the longest frame of the next seconds.</summary>
internal sealed class StoryDoors : ITopic
{
    /// <summary>
    /// The order matters, because scenes visited earlier may leave things in memory. The yard
    /// therefore appears twice, first new and later as a return.
    /// </summary>
    private static readonly (string What, string Door, double Goal)[] Walk =
    [
        ("Home to the village", "SceneDreamvillage_House_1_Main", 2.0),
        ("The village to the school yard, for the first time", "GoToTokazeHighSchool", 2.0),
        ("The yard to building A", "SceneStorymodeHighSchool_Building_A_Floor_1_Door_Main", 1.0),
        ("Up the stairs", "SceneStorymodeHighSchool_Building_A_Floor_1_Stairs_Up", 1.0),
        ("Over the bridge", "SceneStorymodeHighSchool_Building_A_Floor_2_Door_Left_Return", 1.0),
        ("Into the library", "SceneStorymodeHighSchool_Building_B_Floor_2_Door_Left_Return_MAIN", 1.0),
        ("Back into the yard", "SceneStorymodeHighSchool_Building_B_Floor_2_Door_Left_Return", 2.0),
        ("Into the gym", "SceneStorymodeHighSchool_Gym_MainEntrance", 1.0),
    ];

    public IEnumerable<Row> Measure()
    {
        using var game = new PlayedGame(Path.Combine(Path.GetTempPath(), "kobura-bench-doors"));
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.KX;
        SceneManagerStoryModus.Instance.Go(AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME);
        Arrive(game, AllStaticMemberVariable.SCENE_NAME_DREAMVILLAGE_1_HOUSE_1_MIYANES_HOME);
        PlayOn(game, 4.0);
        foreach (var (what, door, goal) in Walk)
        {
            var way = SceneManagerStoryModus.Portals[door];
            SceneManagerStoryModus.Instance.Go(way.Scene, way.Entry);
            yield return new Row(what, Arrive(game, way.Scene), "s", goal);
            yield return new Row("  longest frame afterwards", PlayOn(game, 4.0) * 1000.0, "ms");
        }
    }

    /// <summary>
    /// Plays until the scene is active, the own avatar exists and the picture is no longer frozen,
    /// and returns the seconds this took.
    /// </summary>
    private static double Arrive(PlayedGame game, string scene)
    {
        var clock = Stopwatch.StartNew();
        double last = 0.0;
        Patience.Until(
            () => game.World.ActiveScene.Name == scene && Avatar.Own(GameState.World) is not null && !game.World.Get<Graphics>().IsPictureFrozen,
            () => Frame(game, clock, ref last));

        // One more frame, so that the wait includes a picture of the new scene.
        Frame(game, clock, ref last);
        return clock.Elapsed.TotalSeconds;
    }

    private static double PlayOn(PlayedGame game, double seconds)
    {
        var clock = Stopwatch.StartNew();
        double last = 0.0;
        double longest = 0.0;
        while (last < seconds)
        {
            double before = last;
            Frame(game, clock, ref last);
            // The moment is read as a frame starts, so this difference is the time from the start
            // of one frame to the start of the next, drawing included.
            longest = Math.Max(longest, last - before);
        }

        return longest;
    }

    private static void Frame(PlayedGame game, Stopwatch clock, ref double last)
    {
        double now = clock.Elapsed.TotalSeconds;
        // The step stays between 1 and 100 ms. After a stall of half a second the game advances by
        // 0.1 s, while the clock's moment is still kept in full.
        game.Window.Step((float)Math.Clamp(now - last, 0.001, 0.1));
        if (!game.World.Get<Graphics>().IsPictureFrozen)
        {
            game.Window.Draw();
        }

        last = now;
    }
}
