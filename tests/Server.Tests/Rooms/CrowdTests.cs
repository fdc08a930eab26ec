/*
 * Guards the speed of creating objects in a room that holds thousands of things. Sixty visitors
 * without a network connection enter one room, and the test calls that room directly, so hub and
 * transport aren't timed. It compares a measurement before the room is filled with one after, as a
 * ratio, so that the speed of the machine matters little.
 */
using System.Diagnostics;
using System.Reflection;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Rooms;

public sealed class CrowdTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    [Fact]
    public void Requests_stay_fast_in_a_room_full_of_things()
    {
        const int Players = 60, ThingsOfPlayer = 290;
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        var visitors = Enumerable.Range(1, Players).Select(EnterRoom).ToArray();
        var room = RoomOf(visitors[0]);
        // The measured things of player 1 get numbers above 290, so their ids never meet those
        // used to fill the room.
        int made = ThingsOfPlayer;
        Make(1, ++made, LookRecord.Avatar, []);
        // The first result is dropped, since it includes the time the runtime needs to compile the
        // code.
        MeasureTakes();
        var empty = MeasureTakes();
        for (int player = 1; player <= Players; player++)
        {
            for (int i = 1; i <= ThingsOfPlayer; i++)
            {
                Make(player, i, MapThings.ThingTemplate, Values.Pack([$"ball {player} {i}"]));
            }
        }

        // Dividing two time spans gives a plain number: 0.2 ms before and 0.7 ms after make 3.5,
        // which passes.
        Assert.InRange(MeasureTakes() / empty, 0, 4);

        // The shortest of 30 rounds counts, so a pause in some of them doesn't spoil the result.
        TimeSpan MeasureTakes() => Enumerable.Range(0, 30).Min(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 30; i++)
            {
                Make(1, ++made, MapThings.ThingTemplate, Values.Pack(["ball"]));
            }

            return Stopwatch.GetElapsedTime(start);
        });

        void Make(int player, int number, string template, byte[] data) =>
            Assert.Equal(RoomRefusal.None, room.CreateObject(visitors[player - 1], new ObjectRow(ObjectIds.Of(player, number), player, template, data, Requests.StateAtOrigin)));

        // Visitor 1 has to come first, as the others join the room he creates. Make relies on this
        // order too: player n is visitors[n - 1].
        Visitor EnterRoom(int number)
        {
            var who = Deaf.Visitor(2_000_000 + number);
            Assert.Equal(RoomRefusal.None, all.EnterLobby(who, version));
            Assert.Equal(RoomRefusal.None, number == 1
                ? all.Create(who, Requests.Request("Room") with { PlayerLimit = RoomLimits.MostPlayers })
                : all.Join(who, "Room", "", hasTorch: true));
            return who;
        }
    }

    private static Room RoomOf(Visitor who) => (Room)typeof(Visitor).GetProperty("Room", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(who)!;
}
