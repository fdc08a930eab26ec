/*
 * Plays through the ways a player is called to a lesson: accepting, leaving and coming back, being
 * busy with a party game, giving up the visit, and rain before sport. Each test sets a schedule
 * whose second phase is the lesson, enters the school and waits for the offer button on the map.
 * Clicking it starts a visit in QuestManager and gives the Wayfinder a target, which the tests
 * then read to find the desk or place. The schedule must be set before the scene is entered.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Minigames;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class JoiningLessonsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_player_who_follows_the_bell_gets_a_desk_is_waited_for_and_learns_something()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["OFF", "CLASS_REGULAR", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        // Looks the button up afresh at each call, because it comes and goes. Null means that
        // there is no offer at the moment, or no map on the screen.
        Button? Offer() => World.Interface.Screen<MapHud>()?.Root.Find<Button>("offer-Lesson");
        Assert.True(World.RunUntil(() => Offer() is not null, 100f, 0.1f));
        var table = World.First<Timetable>()!;
        // The offer comes ahead of the lesson, which leaves the player time to walk there.
        Assert.False(table.HasLessons);

        // The list of places is open when the player accepts the offer.
        ActionMenu.Instance.Enter("UTIL_LVL7");
        ActionMenu.Instance.Press("V1");
        World.Run(0.1f);
        var places = ActionMenu.Instance.Bar.List.Find<ScrollList>()!;
        // A scroll position other than zero shows whether accepting the offer, which adds the goal
        // to the list, throws the player back to the top.
        places.Offset = 100f;
        Offer()!.Clicked!();
        World.Run(1f);
        Assert.Equal(100f, places.Offset);
        Assert.True(World.First<JoiningLessons>()!.HasLessonAt(World.First<Wayfinder>()!.Target!.Transform.Position));
        Assert.Equal(QuestManager.Instance.Visited?.Title, ActionMenu.Instance.Bar.List.Entries.Single(static e => e.Text == "Your goal").Note);
        ActionMenu.Instance.CloseList();

        World.Run(120f, 0.1f);
        // After 120 the lesson has begun but is less than a twentieth through: it waits for the
        // player, who has not sat down yet.
        Assert.True(table is { HasLessons: true, PhaseProgress: < 0.05f });
        var desk = World.First<Wayfinder>()!.Target!.Get<Seat>()!;
        // Puts the player just in front of the desk, as walking there would, before the sitting
        // logic is asked to seat them.
        Avatar.Own(World)!.Object.Transform.Position = desk.Transform.Position + desk.Transform.Forward;
        Assert.True(SittingColliderLogic.Instance.activateSittingLogic(desk.Transform));

        // A player who leaves in the middle can come back once.
        World.Run(5f);
        Assert.True(table.HasLessons);
        var (sitter, outside) = (Avatar.Own(World)!.Object.Get<Sitter>()!, World.Find("Place_Gate")!.Transform.Position);
        // In the first round leaving brings a new offer, and clicking it resumes the visit. In the
        // second there is no offer, the click is skipped and no visit exists, yet the player can
        // still sit down and the lesson goes on.
        foreach (bool isCalled in new[] { true, false })
        {
            sitter.StandUp();
            World.Run(2f);
            sitter.Transform.Position = outside;
            World.Run(1f);
            Assert.Equal(isCalled, Offer() is not null);
            Offer()?.Clicked!();
            World.Run(1f);
            Assert.Equal(isCalled, QuestManager.Instance.Visited is not null);
            sitter.Transform.Position = desk.Transform.Position + desk.Transform.Forward;
            Assert.True(SittingColliderLogic.Instance.activateSittingLogic(desk.Transform));
            World.Run(5f);
            Assert.True(table.Tempo > 0f);
        }

        // Taken before the questions are answered, so that the comparison at the end covers what
        // the rest of the lesson brings.
        int before = SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp;
        int asked = 0;
        // Answer stands first so that it runs at each check. With the operands swapped, talks
        // would go unanswered for as long as the phase is not OFF.
        Assert.True(World.RunUntil(() => Answer() && table.Now == DayPhase.OFF, 300f, 0.1f));
        World.Run(1f);
        Assert.True(asked > 1);
        Assert.True(SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp > before);
        Assert.Null(QuestManager.Instance.Visited);

        // Moves an open talk one step on and returns true even when there is none, so it never
        // decides the wait. Only talks with choices count as asked; the first choice is taken, or
        // the line itself where there are none.
        bool Answer()
        {
            if (DialogueManager.Instance.Talk is { } talk)
            {
                talk.Finish();
                asked += talk.Choices.Count > 0 ? 1 : 0;
                talk.Choose(talk.Choices.FirstOrDefault() ?? talk.Line!);
                talk.Continue();
            }

            return true;
        }
    }

    [Fact]
    public void A_player_in_a_party_game_is_called_to_the_lesson_after_it()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["OFF", "CLASS_REGULAR", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Button? Offer() => World.Interface.Screen<MapHud>()?.Root.Find<Button>("offer-Lesson");
        Assert.True(World.RunUntil(() => Offer() is not null, 100f, 0.1f));
        var field = World.Create("Field").Add(new GameField());
        Assert.True(field.Start(PartyGame.Find(2)!));
        World.Run(2f);
        // The offer is hidden while the party game runs, and the lesson has to call again once the
        // field is gone.
        Assert.Null(Offer());
        field.Object.Destroy();
        World.Run(2f);
        Assert.NotNull(Offer());
    }

    [Fact]
    public void A_player_who_has_returned_to_their_quests_is_not_called_to_the_lesson_again()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["OFF", "CLASS_REGULAR", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Button? Offer() => World.Interface.Screen<MapHud>()?.Root.Find<Button>("offer-Lesson");
        Assert.True(World.RunUntil(() => Offer() is not null, 100f, 0.1f));
        Offer()!.Clicked!();
        World.Run(1f);

        var desk = World.First<Wayfinder>()!.Target!;
        Avatar.Own(World)!.Object.Transform.Position = desk.Transform.Position + desk.Transform.Forward;
        Assert.True(SittingColliderLogic.Instance.activateSittingLogic(desk.Transform));
        World.Run(3f);
        Assert.Equal("Lessons", QuestManager.Instance.Visited?.Title);
        // Ends the visit while the player is still seated at the desk, before the lesson has
        // begun.
        QuestManager.Instance.EndVisit();
        Assert.True(World.RunUntil(() => World.First<Timetable>()!.HasLessons, 100f, 0.1f));
        World.Run(15f, 0.1f);
        // The lesson is now running with the player in the room, but it must neither take up the
        // visit again nor start a conversation with them.
        Assert.Null(QuestManager.Instance.Visited);
        Assert.False(DialogueManager.Instance.IsConversationActive);

        Avatar.Own(World)!.Object.Get<Sitter>()!.StandUp();
        World.Run(5f, 0.1f);
        // Standing up is what brought a second offer to a player who was still visiting. After the
        // visit was ended it must not.
        Assert.Null(Offer());
    }

    [Fact]
    public void A_player_on_the_way_to_sport_is_led_into_the_gym_when_it_begins_to_rain()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["OFF", "CLASS_GYM", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        // Clear weather is set before the offer is accepted, so that the first target is the
        // sports field.
        Weather.Instance.Set(WeatherKind.Clear);
        Button? Offer() => World.Interface.Screen<MapHud>()?.Root.Find<Button>("offer-Lesson");
        Assert.True(World.RunUntil(() => Offer() is not null, 100f, 0.1f));
        Offer()!.Clicked!();
        World.Run(1f);
        Assert.Equal("Place_SportsField", World.First<Wayfinder>()!.Target!.Name);

        Weather.Instance.Set(WeatherKind.Rain);
        World.Run(2f);
        // The offer is not clicked again: the visit already under way changes its target by
        // itself.
        Assert.Equal("Place_Gym", World.First<Wayfinder>()!.Target!.Name);
    }
}
