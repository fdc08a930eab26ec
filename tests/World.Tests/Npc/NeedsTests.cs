/*
 * Checks the needs of students as plain numbers and then what people do because of them: drink,
 * faint, fight, carry, blame and tidy up. The tests of the numbers add Needs to a bare object and
 * load no scene. The others begin with Enter, which sets the number of students, enters the school
 * and stops its clock, and then use Set to force needs and Press to play a key. Game time passes
 * only through World.Run, RunUntil and Step, so a test decides how long people have to react.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Combat;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class NeedsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Few_needs_begin_high_all_rise_and_none_leaves_its_range()
    {
        // Fifty fresh objects are tried, so that one lucky set of starting values does not decide
        // the result.
        for (int i = 0; i < 50; i++)
        {
            var needs = World.Create("somebody").Add<Needs>();
            var all = Enum.GetValues<Need>();
            Assert.True(all.Count(n => needs[n] > 44) <= 5);
            int before = all.Sum(n => needs[n]);
            needs.Rise();
            Assert.True(all.Sum(n => needs[n]) > before);
            // Sixty rounds push towards both ends of the range. The remainder goes through the
            // first nine needs in turn, so six of them are satisfied seven times and three six
            // times, while any beyond them only rise.
            for (int k = 0; k < 60; k++)
            {
                needs.Rise();
                needs.Satisfy(all[k % 9]);
            }

            Assert.All(all, n => Assert.InRange(needs[n], 0, 100));
        }
    }

    /// <summary>
    /// The rows pin the marks: thirst is urgent at 70 but not at 69, hunger at 90 but not at 84.
    /// With both over their marks hunger comes first, and SPECIAL is not urgent even at 100. Two
    /// needs at 100 are not enough to lose control: hunger with boredom or sickness with loneliness
    /// does it, sickness with hunger does not.
    /// </summary>
    [Theory]
    [InlineData("THIRST 70", Need.THIRST, false)]
    [InlineData("THIRST 69 HUNGER 84", null, false)]
    [InlineData("HUNGER 90 THIRST 75", Need.HUNGER, false)]
    [InlineData("SPECIAL 100", null, false)]
    [InlineData("HUNGER 100 BORED 100", Need.HUNGER, true)]
    [InlineData("SICK 100 LONELY 100", Need.LONELY, true)]
    [InlineData("SICK 100 HUNGER 100", Need.HUNGER, false)]
    public void The_first_need_over_its_mark_cannot_wait_and_two_can_be_too_much(string set, Need? first, bool isMad)
    {
        var needs = World.Create("somebody").Add<Needs>();
        Set(needs, set);
        Assert.Equal((first, isMad), (needs.FirstUrgent, needs.IsOutOfControl));
    }

    [Fact]
    public void A_thirsty_student_drinks_or_falls_over_and_is_helped_up()
    {
        var students = Enter(4);
        // Set clears all needs before it writes, so this leaves the students with none and only
        // the two chosen below are in want.
        Assert.All(students, static s => Set(s.Get<Needs>()!, "THIRST 0"));
        var (thirsty, faint) = (students[1], students[2]);
        Set(thirsty.Get<Needs>()!, "THIRST 85");
        Assert.True(World.RunUntil(() => thirsty.Get<Needs>()![Need.THIRST] < 50, 200f));

        // At 85 the other student still went to drink; at 100 this one has to fall over instead.
        Set(faint.Get<Needs>()!, "THIRST 100");
        Assert.True(World.RunUntil(() => faint.Get<ThirdPersonCharacter>()!.m_Die, 20f));
        Assert.Null(faint.Get<Mind>()!.CurrentUrge);
        Assert.True(World.RunUntil(() => !FallingOver.IsDown(faint), 120f));
        // Being helped up must also ease the thirst from 100 to 60 at most, or the student would
        // soon fall again.
        Assert.InRange(faint.Get<Needs>()![Need.THIRST], 0, 60);
    }

    [Fact]
    public void A_student_who_has_had_enough_beats_another_who_recovers()
    {
        var students = Enter(3);
        // Somebody has to be near to be beaten, so another student is put 3 m in front.
        students[1].Transform.Position = students[0].Transform.Position + (students[0].Transform.Forward * 3f);
        Set(students[0].Get<Needs>()!, "HUNGER 100 BORED 100");
        // Either of them, or the third, may end up on the ground, so the test takes whoever is
        // down instead of a fixed student.
        Assert.True(World.RunUntil(() => students.Any(FallingOver.IsDown), 90f));
        var beaten = students.First(FallingOver.IsDown);
        Assert.Equal(0, beaten.Get<Life>()!.Left);
        Assert.True(World.RunUntil(() => beaten.Get<Life>()!.Left == Life.PersonPoints, 120f));
        Assert.False(FallingOver.IsDown(beaten));
    }

    [Fact]
    public void A_fallen_student_can_be_carried_and_laid_down_and_is_well_again_in_the_infirmary()
    {
        var (student, player) = (Enter(3)[0], Avatar.Own(World)!.Object);
        var carrying = player.Get<CarryingFallen>()!;
        player.Transform.Position = student.Transform.Position + (student.Transform.Forward * 0.8f);
        World.Run(0.5f);
        // The key must do nothing while the student is still on their feet; only the fall below
        // makes carrying possible.
        Press(Key.H);
        Assert.Null(student.Get<Carried>());

        FallingOver.Fall(student.Get<Mind>()!);
        World.Run(1f);
        Press(Key.H);
        // The player is moved at once to the gate. The student being within 1 m after 30 seconds
        // shows that they are carried along and do not get up meanwhile.
        player.Transform.Position = World.Find("Place_Gate")!.Transform.Position;
        World.Run(30f);
        Assert.InRange(Vector3.Distance(student.Transform.Position, player.Transform.Position), 0f, 1f);
        Press(Key.X);
        World.Run(0.5f);
        // Laid down is not recovered: the student is no longer carried but still lies there, at
        // the player's height within 0.3.
        Assert.Equal((null, true), (student.Get<Carried>(), student.Get<ThirdPersonCharacter>()!.m_Die));
        Assert.InRange(student.Transform.Position.Y, player.Transform.Position.Y - 0.3f, player.Transform.Position.Y + 0.3f);

        // Carries without the key this time, as only the effect of the infirmary is in question.
        carrying.Carry(student);
        player.Transform.Position = World.Find("Place_Infirmary")!.Transform.Position;
        World.Run(2f);
        Assert.False(FallingOver.IsDown(student));
        Assert.False(player.Get<ThirdPersonCharacter>()!.CarriesSomebody);
        Assert.True(World.RunUntil(() => student.Get<Mind>()!.CurrentUrge is not null, 20f));

        // The second half lets another student do the carrying, from the gate to the infirmary,
        // without the player.
        var (helper, infirmary) = (World.All<Mind>().First(m => m.Nature == Nature.Student && m.Object != student), World.Find("Place_Infirmary")!);
        student.Get<NavAgent>()!.Warp(World.Find("Place_Gate")!.Transform.Position);
        FallingOver.Fall(student.Get<Mind>()!);
        helper.Ask(new Engagement("helps", Bars.Walking, Bars.Walking), FetchingHelp.CarryTo(helper, student.Get<Mind>()!, infirmary));
        World.Run(1f);
        // A helper at work cannot be talked to. The same question is asked again at the end, to
        // show that the engagement is given up once the student is delivered.
        Assert.False(UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!.conditionToStartDialogue(helper.Object));
        Assert.True(World.RunUntil(() => !FallingOver.IsDown(student), 120f));
        Assert.InRange(Vector3.Distance(student.Transform.Position, infirmary.Transform.Position), 0f, 3f);
        Assert.True(UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!.conditionToStartDialogue(helper.Object));
    }

    [Fact]
    public void Students_blame_the_owner_of_litter_by_name()
    {
        var students = Enter(3);
        var culprit = students[0];
        var player = Avatar.Own(World)!.Object;
        Litter.Drop(World, "Generic Items/DRINKING_BOTTLE_EMPTY", player.Transform.Position).RevealOwner(culprit.Name);
        foreach (var student in students)
        {
            // They are told to stay and then placed 1 m from the player: the culprit on one side,
            // the others opposite, with the litter between them.
            student.Get<Mind>()!.StayHere();
            student.Get<NavAgent>()!.Warp(player.Transform.Position + (student == culprit ? Vector3.UnitX : -Vector3.UnitX));
        }

        // Looks for a label with exactly this text in the speech bubbles. The expected lines come
        // from the speaker's own Temper, so the test holds whatever their manner of speaking.
        bool Says(string text) => World.Interface.Screen<SpeechBubbles>()!.Root.Tree().OfType<Label>().Any(l => l.Text == text);
        // The culprit is the first student and is skipped, as only the others can blame them. The
        // excuse must follow within five seconds.
        Assert.True(World.RunUntil(() => students.Skip(1).Any(s => Says(Temper.Of(s).LineFor("blames", World, culprit.Name))), 30f));
        Assert.True(World.RunUntil(() => Says(Temper.Of(culprit).LineFor("excuses", World)), 5f));
    }

    [Fact]
    public void Every_crate_of_the_bakery_offers_a_snack_and_none_through_the_wall()
    {
        Enter(0);
        var player = Avatar.Own(World)!.Object.Transform;
        var food = World.All<Supply>().Select(static s => s.Object).Where(static s => s.Name == "food").ToArray();
        // The same crate is seen from 1.2 in front but not from 1.5 behind, where the wall is in
        // between.
        Assert.Equal((food[0], false), (Seen(food[0], 1.2f), Seen(food[0], -1.5f) == food[0]));

        // The baker speaks of three crates, so the player must see each.
        var baker = World.Find("Counter_Bakery")!.Transform.Position;
        var crates = food.Where(f => Vector3.Distance(f.Transform.Position, baker) < 8f).ToArray();
        Assert.Equal(3, crates.Length);
        // Compares names and not objects, so a neighbouring crate that catches the eye counts too.
        Assert.All(crates, c => Assert.Equal("food", Seen(c, 1.2f)?.Name));

        // Stands the player at the given distance along the crate's forward axis, turned towards
        // it, and returns what the reader then aims at. A negative distance puts the player behind
        // it: with -1.5 the look direction becomes forward times 1.5, which still points at the
        // crate.
        SceneObject? Seen(SceneObject supply, float before)
        {
            player.SetPositionAndRotation(supply.Transform.Point(new Vector3(0f, 0f, before)), Angles.Look(supply.Transform.Forward * -before));
            World.Run(0.4f);
            return UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!.Target;
        }
    }

    [Fact]
    public void No_save_game_buries_the_school_in_litter()
    {
        // The largest int stands for a damaged or edited save. The lower bound of 10 shows that
        // the number is limited and not simply dropped.
        SaveGame.Instance.newJSON.jsonConfig.AI_TRASH = int.MaxValue;
        Enter(0);
        Assert.InRange(World.All<Litter>().Count, 10, 4 * SchoolPage.MostThingsOfAKind);
    }

    [Fact]
    public void The_player_wipes_up_a_shake_carries_litter_to_the_next_bin_and_reads_a_manga()
    {
        Enter(0);
        var player = Avatar.Own(World)!.Object;
        var bin = World.All<TrashCan>().First(static c => c.Transform.Position.Y < 0.1f);
        player.Transform.Position = bin.Transform.Position + (Vector3.UnitX * 1.2f);
        // Clears the litter the scene came with, so that the counts below concern only what this
        // test drops.
        foreach (var old in World.All<Litter>().ToArray())
        {
            old.Object.Destroy();
        }

        World.Run(0.3f);
        var nearby = player.Get<Nearby>()!;
        // Does what the player would by choosing a prompt with this label. Find runs anew on each
        // call, and First throws if the label is not on offer, so a missing prompt fails the test.
        void Do(string what)
        {
            var reader = UIOptions.Instance.mainCamera1!.Object.Get<DialogueReader>()!;
            var (prompt, thing) = nearby.Find().First(n => n.Prompt.Label(reader, n.Thing) == what);
            prompt.Act(reader, thing);
        }

        Litter.Drop(World, Litter.ShakeTemplate, player.Transform.Position);
        Do("Wipe it up");
        Assert.True(World.RunUntil(() => !World.All<Litter>().Any(), 6f));
        World.Run(0.5f);

        Litter.Drop(World, "Generic Items/FOOD_BURGER_EMPTY", player.Transform.Position);
        Do("Pick up the litter");
        World.Run(2f);
        // Litter in the hand is no longer counted among the litter of the world. Dropping it with
        // G turns the pair round to one and false.
        Assert.Equal((0, true), (World.All<Litter>().Count, TidyingUp.Own!.HasLitter));

        Press(Key.G);
        Assert.Equal((1, false), (World.All<Litter>().Count, TidyingUp.Own!.HasLitter));
        Do("Pick up the litter");
        World.Run(2f);
        Do("Throw it away");
        World.Run(2f);
        Assert.Equal((0, false), (World.All<Litter>().Count, TidyingUp.Own!.HasLitter));

        // A manga can be dropped and taken again until it is read.
        Litter.Drop(World, MangaInHand.Template, player.Transform.Position);
        Do("Take the manga");
        World.Run(3f);
        Press(Key.G);
        Assert.Single(World.All<Litter>());
        Do("Take the manga");
        World.Run(3f);
        // After reading, the same key that dropped the manga before must leave nothing behind, as
        // the manga is used up.
        Press(Key.T);
        World.Run(6f);
        Press(Key.G);
        Assert.Empty(World.All<Litter>());
    }

    /// <summary>
    /// Enters the school with this many students and returns only those, without other people who
    /// have a Mind. The clock is stopped at the end, so that the school day does not go on during
    /// the long waits.
    /// </summary>
    private SceneObject[] Enter(int students)
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = students;
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(1f);
        SchoolClock.Instance.IsRunning = false;
        return [.. World.All<Mind>().Where(static m => m.Nature == Nature.Student).Select(static m => m.Object)];
    }

    /// <summary>
    /// The step between pressing and releasing is needed: without it no frame would see the key
    /// down. The 0.2 seconds afterwards let the action begin.
    /// </summary>
    private void Press(Key key)
    {
        World.Input.Press(key);
        World.Step(0.03f);
        World.Input.Release(key);
        World.Run(0.2f);
    }

    /// <summary>
    /// Reads pairs of a need and a value after setting all needs to 0. "THIRST 69 HUNGER 84" gives
    /// four words, read at 0 and 2. A name without a value throws, and so does an unknown name.
    /// </summary>
    private static void Set(Needs needs, string values)
    {
        foreach (var need in Enum.GetValues<Need>())
        {
            needs[need] = 0;
        }

        string[] words = values.Split(' ');
        for (int i = 0; i < words.Length; i += 2)
        {
            needs[Enum.Parse<Need>(words[i])] = int.Parse(words[i + 1], null);
        }
    }
}
