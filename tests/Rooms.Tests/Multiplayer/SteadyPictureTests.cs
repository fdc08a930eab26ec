/*
 * Checks that the graphics damp flashes in a room on each listed map. Ben's client opens the room
 * with the map as a property, Ann's game joins it, and the setting is read once her client is
 * running.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Flashing light can cause seizures. The damper calms it.</summary>
public sealed class SteadyPictureTests(RoomsFixture rooms) : GameInRoom(rooms)
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(20)]
    [InlineData(21)]
    public async Task The_damper_is_on_in_each_room(int map)
    {
        // One of these maps is the paint range, which only verified players and administrators may enter.
        Web.Replies["getRoomsToken"] = "OK†" + await Rooms.Token("Ann", "Admin")();
        Rooms.Token("Ben", "Admin");
        var ben = await Rooms.Enter("Ben", LobbyVersion.Now);
        // The second round takes Ann straight from one room to the next without leaving first, so
        // the damper must also survive a change of rooms.
        for (int i = 0; i < 2; i++)
        {
            string room = Rooms.NewRoomName();
            ben.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { ["map"] = map } });
            await Until(() => ben.Room?.Name == room);
            RoomVisit.Instance.JoinPublicRoom(room, "", static why => Assert.Fail($"{why}"));
            // The name is compared because the former room may still be set.
            await Until(() => World.Room?.Room?.Name == room && RoomVisit.Instance.Client is { IsPaused: false });
            World.Run(0.1f);
            Assert.True(World.Get<Graphics>().DampsFlashes);
            ben.Leave();
        }
    }
}
