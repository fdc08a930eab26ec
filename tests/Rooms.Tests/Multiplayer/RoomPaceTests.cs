/*
 * Plays a room from Ann's world, with Ben as a second client, and checks what the room's
 * properties do to her world's time. The pace test follows a value from Ben's change through the
 * room into World.Time.Scale, and the day test stops the school clock by a property and starts it
 * again by going back to the start menu.
 */
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomPaceTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    [Fact]
    public async Task All_have_the_rooms_pace_until_a_fourth_player_comes()
    {
        await Meet(MeadowMap);
        FastTime.SetSpeed(World, FastTime.FastSpeed);
        // Asking for fast time only reaches Ben as a call here. Ann's scale stays 1 until the
        // room's own "pace" property changes.
        await Until(() => CallsToBen.Exists(static c => c.Name == "run-time"));
        Assert.Equal(1f, World.Time.Scale);
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["pace"] = 2f });
        await Until(() => World.Time.Scale == 2f);

        string room = BensGame.Room!.Name;
        BensGame.Leave();
        await Until(() => AnnsRoom.IsMaster);
        float hour = SchoolClock.Instance.Hour;
        World.Run(3f);
        Assert.Equal(2f, World.Time.Scale);
        Assert.InRange(SchoolClock.Instance.Hour - hour, 0.04f, 0.2f);

        // The check at the top of the loop sees one, two and then three players at pace 2. Eve is
        // the fourth, and after her the pace falls back to 1.
        foreach (string name in (string[])["Cleo", "Dan", "Eve"])
        {
            Assert.Equal(2f, World.Time.Scale);
            (await Another(name)).Join(room);
            await Until(() => AnnsRoom.Players.Any(p => p.Name == name));
        }

        await Until(() => World.Time.Scale == 1f && AnnsRoom.Room!.Properties["pace"] is 1f);
        FastTime.SetSpeed(World, FastTime.FastSpeed);
        World.Run(2f);
        Assert.Equal(1f, World.Time.Scale);
    }

    [Fact]
    public async Task A_day_that_stands_still_in_a_room_passes_again_where_the_player_is_alone()
    {
        await Meet(MeadowMap);
        BensGame.ChangeRoom(new Dictionary<string, object?> { ["midnight"] = -9d, ["stands"] = true });
        await Until(static () => SchoolClock.Instance.Hour is >= 9f and < 9.1f);
        BensGame.Leave();
        await Until(() => AnnsRoom.IsMaster && !SchoolClock.Instance.IsRunning);
        MapExit.Instance.GoToStartMenu();
        await Until(() => World.Room is null && SchoolClock.Instance.IsRunning);
    }

    private RoomsClient AnnsRoom => World.Room!;
}
