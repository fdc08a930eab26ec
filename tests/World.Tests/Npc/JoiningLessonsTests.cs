using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Story;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class JoiningLessonsTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_player_is_led_to_a_lesson_and_learns_something_by_staying()
    {
        (SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE, SaveGame.Instance.newJSON.jsonConfig.SCHEDULE_2) = (10, ["CLASS_REGULAR", "OFF", "BED_TIME"]);
        World.EnterScene(AllStaticMemberVariable.SCENE_GIRL_QZ);
        Button? Offer() => World.Interface.Screen<MapHud>()?.Root.Find<Button>("offer-Lesson");
        Assert.True(World.RunUntil(() => Offer() is not null, 20f, 0.1f));

        Offer()!.Clicked!();
        World.Run(1f);
        var room = World.First<Wayfinder>()!.Target!.Get<Place>()!;
        var desk = World.All<Seat>().First(s => s.IsFree && World.First<JoiningLessons>()!.IsLesson(s.Transform.Position));
        var player = Avatar.Own(World)!.Object;
        player.Transform.Position = desk.Transform.Position + desk.Transform.Forward;
        Assert.True(SittingColliderLogic.Instance.activateSittingLogic(desk.Transform));
        World.Run(1f);
        Assert.NotEqual(room.Object, World.First<Wayfinder>()!.Target);

        int before = SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp;
        Assert.True(World.RunUntil(() => World.First<Timetable>()!.Now == DayPhase.OFF, 300f, 0.1f));
        World.Run(1f);
        Assert.True(SaveGame.Instance.newJSON.jsonMiyaneKoburaStats.miyanesExp > before);
    }
}
