/*
 * Follows a school day in the real scenes: the clock and the sky, the doors, the students' habits
 * and the sound of the floor. The tests write their settings into the shared SaveGame before they
 * enter the scene, then run the world in game time and look at its objects. Some tests set
 * SchoolClock to jump to an hour, and others light a world directly through TimeOfDay. Students
 * supplies the people that are counted, and the fixture's world is disposed after a test.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Maps;

public sealed class SchoolDayTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_day_turns_to_night_and_back_unless_it_is_held()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Step(0.03f);
        var (clock, sky) = (SchoolClock.Instance, World.Get<Atmosphere>());
        clock.Set(18f);
        Assert.False(AllStaticMemberVariable.IS_NIGHT);
        // The hour has to pass from 18 to beyond 21 by itself, within the seconds that three hours
        // take. The step of 0.1 keeps the number of updates down.
        Assert.True(World.RunUntil(() => clock.Hour > 21f, 3f * SchoolClock.SecondsPerHour, 0.1f));
        Assert.True(AllStaticMemberVariable.IS_NIGHT);
        Assert.Equal(1f, sky.Night);

        clock.IsRunning = false;
        clock.Set(SchoolClock.Morning);
        // A running clock would be an hour further after this, so the text proves that it is held.
        World.Run(SchoolClock.SecondsPerHour, 0.1f);
        Assert.Equal("07:45", clock.Text);
        Assert.Equal(0f, sky.Night);

        clock.IsRunning = true;
        // The clock is allowed to run again, yet the hour must stand still in this scene.
        World.EnterScene(AllStaticMemberVariable.SCENE_GENERIC_START);
        float hour = clock.Hour;
        World.Run(5f);
        Assert.Equal(hour, clock.Hour);
    }

    [Fact]
    public void Sliding_doors_open_along_their_own_room()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Step(0.03f);
        SceneObject[] doors = [.. World.ActiveScene.Objects.Where(
            static o => o.Components.OfType<Door>().Any() && o.Children.First().Name.StartsWith("classroomDoor", StringComparison.Ordinal))];
        // Assert.All accepts an empty list, so a change of names that leaves no door to test has
        // to fail here.
        Assert.NotEmpty(doors);
        Assert.All(doors, door =>
        {
            var leaf = door.Children.First();
            // A right leaf slides towards positive X of its door and any other towards negative X.
            float side = leaf.Name.EndsWith("Right", StringComparison.Ordinal) ? 1f : -1f;
            // The ray runs beside the doorway at a height of 1.9 and 0.2 behind the plane of the
            // door, for the 1.8 that the leaf needs. A hit means that something stands in its way.
            var (from, end) = (door.Transform.Point(new Vector3(0f, 1.9f, -0.2f)), door.Transform.Point(new Vector3(side * 1.8f, 1.9f, -0.2f)));
            Assert.False(World.Get<PhysicsWorld>().Raycast(from, end - from, out _, Vector3.Distance(from, end)));
        });
    }

    [Fact]
    public void Students_use_the_school_by_day_and_are_at_home_by_night()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 12;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Step(0.03f);
        // Minds serve as keys with their first positions, from which the distances below are
        // measured.
        var starts = Students().ToDictionary(static s => s, static s => s.Transform.Position);

        // Kimi comes in addition to the invited students, because the first quest needs her.
        Assert.Equal(13, starts.Count);
        bool hasSat = false;
        bool hasTalked = false;
        var haveMoved = new HashSet<Mind>();
        // The loop gives the students up to 180 seconds and stops as soon as somebody has sat,
        // somebody has talked and more than 8 have moved.
        for (int i = 0; i < 180 && !(hasSat && hasTalked && haveMoved.Count > 8); i++)
        {
            World.Run(1f);
            hasSat |= World.All<Sitter>().Any(static s => s.IsSeated);
            hasTalked |= starts.Keys.Any(static s => s.Object.Get<Animator>()!.StateName().StartsWith("talk", StringComparison.Ordinal));
            // The set keeps a student who has been more than 3 away, even if she comes back later.
            haveMoved.UnionWith(starts.Keys.Where(s => Vector3.Distance(s.Transform.Position, starts[s]) > 3f));
        }

        Assert.True(hasSat && hasTalked);
        Assert.True(haveMoved.Count > 8, "they stand about");

        // The clock is stopped first, so that it stays night during the 300 seconds in which
        // everybody goes home.
        SchoolClock.Instance.IsRunning = false;
        SchoolClock.Instance.Set(SchoolClock.Night);
        World.Run(300f);
        Assert.Empty(World.All<Mind>());
        // A student who is removed while she sits must give her seat back, or nobody could use it
        // the next day.
        Assert.All(World.All<Seat>(), static s => Assert.True(s.IsFree));

        SchoolClock.Instance.Set(SchoolClock.Morning);
        World.Run(60f);
        Assert.Equal(13, Students().Count());
    }

    /// <summary>
    /// The schedule and the number of students are written before the scene is entered. After 20
    /// seconds exactly 10 students have to be within 14 of the field and wear other clothes.
    /// </summary>
    [Fact]
    public void On_a_day_that_begins_with_sport_everybody_is_on_the_field_in_gym_suits()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["CLASS_GYM", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(20f);
        var field = World.Find("Place_SportsField")!.Transform.Position;
        Assert.Equal(10, Students().Count(s => Vector3.Distance(s.Transform.Position, field) < 14f && s.Object.Get<OtherClothes>() is not null));
    }

    /// <summary>
    /// The query is lazy and looks at the world anew whenever it is enumerated, so it also finds
    /// students who have come since.
    /// </summary>
    private IEnumerable<Mind> Students() => World.All<Mind>().Where(static m => m.Nature == Nature.Student);

    [Fact]
    public void The_light_never_jumps_in_the_course_of_a_day()
    {
        var sky = World.Get<Atmosphere>();
        TimeOfDay.Set(World, 0f);
        // The steps are two minutes long. A dot product of 0.998 is an angle of about 3.6 degrees,
        // far more than the half degree that an even turn of 15 degrees an hour makes in that
        // time.
        for (float hour = 0f; hour <= 24f; hour += 1f / 30f)
        {
            var before = sky.SunDirection;
            TimeOfDay.Set(World, hour);
            Assert.True(Vector3.Dot(before, sky.SunDirection) > 0.998f, $"The shadows jump at {hour}");
        }
    }

    [Fact]
    public void The_hour_in_a_picture_of_a_place_leaves_the_light_of_the_game_alone()
    {
        // Copies are needed, because a change to the materials themselves would otherwise change
        // the values kept for comparison too. They are looked up by the number of the finish,
        // which relies on numbers that count up from 0.
        var before = Enum.GetValues<Finish>().Select(static f => f.Material().Copy()).ToArray();
        using var other = new World();
        TimeOfDay.Set(other, 23f, clouds: 1f);
        Assert.All(Enum.GetValues<Finish>(), f => Assert.Equal((before[(int)f].Tint, before[(int)f].Wetness), (f.Material().Tint, f.Material().Wetness)));
    }

    [Theory]
    [InlineData("grass", 8f, 10f)]
    [InlineData("stone", 0f, 10f)]
    [InlineData("sand", 40f, 5f)]
    [InlineData("wood", -21.9f, 45f)]
    public void The_players_steps_sound_like_the_floor(string kind, float x, float z)
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Step(0.03f);
        var avatar = World.Find(AllStaticMemberVariable.gimmePlayersName())!;
        avatar.Transform.Position = new Vector3(x, 0.1f, z);
        // The avatar is put down slightly above the floor and gets a second to settle before the
        // floor is asked for.
        World.Run(1f);
        Assert.Equal(kind, FloorKind.At(World, avatar.Transform.Position));

        string[] steps = [.. Enumerable.Range(1, 8).Select(i => $"step_{kind}_{i}")];

        // The sounds are made here, because making them on workers could take any time.
        AudioManagerArchive.Instance.Sounds.Make(steps);
        Assert.All(steps, static s => Assert.NotNull(AudioManagerArchive.Instance.Sounds[s]));
        World.Input.SetAxis("Pad.Y", 1f);
        // The stick is held forward, and a step has to be heard among the effects within two
        // seconds.
        Assert.True(World.RunUntil(() => World.Get<Speaker>().Loudest("effects") > 0.3f, 2f));
    }
}
