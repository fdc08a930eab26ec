/*
 * Checks that people turn up where their appointments and quests send them, in a world built anew
 * for each test. The tests set the clock, enter the school scene and change quest states through
 * the shared singletons, then step the world until somebody is close enough to a named place.
 * IsWaiting holds the full rule for keeping an appointment; the other tests measure distance
 * alone.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class AppointmentTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Everybody_who_is_expected_waits_there_until_the_quest_is_over()
    {
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 5;
        SchoolClock.Instance.PassTo(8f);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        // Puts each quest into the state its appointment asks for, so that day and night
        // appointments are all due and only the hour separates them.
        foreach (var one in Appointment.All)
        {
            QuestManager.Instance.setQuestSate(one.Quest, one.State);
        }

        // People are awaited one after another, each with a limit of 40, and the name is passed
        // along so that a failure tells who did not come.
        Assert.All(Appointment.All.Where(static a => !a.IsAtNight), one => Assert.True(World.RunUntil(() => IsWaiting(one), 40f, 0.1f), one.Who));
        QuestManager.Instance.setQuestSate("School/Notes on the Wind", QuestState.success);
        Assert.True(World.RunUntil(() => !IsWaiting(Appointment.All.First(static a => a.Quest == "School/Notes on the Wind")), 3f, 0.1f));

        SchoolClock.Instance.PassTo(23f);
        Assert.All(Appointment.All.Where(static a => a.IsAtNight), one => Assert.True(World.RunUntil(() => IsWaiting(one), 10f, 0.1f), one.Who));
        // Counting minds shows that nobody besides the people with night appointments is about at
        // 23.
        Assert.Equal(Appointment.All.Count(static a => a.IsAtNight), World.All<Mind>().Count());
    }

    [Fact]
    public void A_person_needed_for_a_quest_leaves_everything_for_it()
    {
        SchoolClock.Instance.PassTo(10f);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        QuestManager.Instance.setQuestSate("School/First Day", QuestState.success);
        var (who, hall) = (World.Find("Eiko Masaoka")!, World.Find("Place_EntranceHall")!.Transform.Position);
        who.Get<Needs>()![Need.THIRST] = 95;
        // She has to be more than 12 away first. Otherwise the next wait could pass because she
        // had never left the hall, and not because the quest called her back.
        Assert.True(World.RunUntil(() => !Acts.IsNear(who.Transform.Position, hall, 12f), 60f, 0.1f));
        QuestManager.Instance.setQuestSate("School/A Bun for the President", QuestState.active);
        Assert.True(World.RunUntil(() => Acts.IsNear(who.Transform.Position, hall, 4f), 8f, 0.1f));
    }

    [Fact]
    public void A_person_with_a_quest_waits_where_its_card_says()
    {
        SchoolClock.Instance.PassTo(10f);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        World.Run(0.5f);
        foreach (string done in (string[])["First Day", "One Player Short", "The Lost Ending", "Notes on the Wind"])
        {
            QuestManager.Instance.setQuestSate("School/" + done, QuestState.success);
        }

        var (who, lounge) = (World.Find("Yaeko Maeda")!, World.Find("Place_Lounge")!.Transform.Position);
        Assert.True(World.RunUntil(() => Acts.IsNear(who.Transform.Position, lounge, 4f), 60f, 0.1f));
        // Coming near the lounge once could be mere passing by, so she must still be within 4 of
        // it after another 20.
        World.Run(20f, 0.1f);
        Assert.True(Acts.IsNear(who.Transform.Position, lounge, 4f));
    }

    /// <summary>
    /// False while the person is not in the world, but the place itself must exist. Distance alone
    /// would accept somebody behind a wall, hence the check for one room. The last condition takes
    /// either the appointment's movement or a seat whose hands play keys, since a seated player
    /// need not show that movement.
    /// </summary>
    private bool IsWaiting(Appointment one) =>
        World.Find(one.Who) is { } who && Acts.IsNear(who.Transform.Position, World.Find(one.Place)!.Transform.Position, 4f)
            && Place.AreInOneRoom(World, who.Transform.Position, World.Find(one.Place)!.Transform.Position)
            && (who.Get<Animator>()!.StateName() == one.Movement || who.Get<Sitter>()!.Seat?.Hands?.Work == HandWork.PlayKeys);
}
