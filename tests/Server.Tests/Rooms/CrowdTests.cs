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
    /// <summary>Else a room that is locked by a number would be open to them after a minute.</summary>
    /// <param name="secret">What only friends know.</param>
    /// <param name="most">Guesses that are answered at all.</param>
    /// <param name="isOpenToNew">Whether a new account from where the others guess gets in with what is right.</param>
    [Theory]
    [InlineData("password", 110, false)]
    [InlineData("name", 820, true)]
    [InlineData("word", 820, true)]
    public void However_many_accounts_guess_what_only_friends_know_they_dont_find_it(string secret, int most, bool isOpenToNew)
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString(), lobby = secret == "word" ? $"{RoomKeys.PrivateLobby} {version}" : version;
        string room = $"Room {version}", password = secret == "password" ? "4711" : "";
        long first = Random.Shared.NextInt64(1L << 32, 1L << 40);
        var host = Deaf.Visitor(first, version);
        Assert.Equal(RoomRefusal.None, all.EnterLobby(host, lobby));
        Assert.Equal(RoomRefusal.None, all.Create(host, Requests.Request(room) with { Password = password, Visible = secret != "name" }));

        var lost = Deaf.Visitor(first + 203, version);
        var guessers = Enumerable.Range(1, 100).Select(i => Deaf.Visitor(first + i, "elsewhere " + version)).ToArray();
        int answered = guessers.Sum(who => Enumerable.Range(0, 10).Count(i => Guess(who, $"{who.Account} {i}") != RoomRefusal.TooFast));
        Assert.InRange(answered, 50, most);
        Assert.Equal(RoomRefusal.TooFast, Guess(guessers[^1], ""));
        if (secret == "name")
        {
            // Nor by asking for a place there. Whose room is gone can do so as often as they like.
            Assert.Equal((RoomRefusal.NoSuchRoom, RoomRefusal.NoSuchRoom), (all.Return(guessers[^1], room, 1), all.Rejoin(guessers[^1], room, 1, 0)));
            var pretender = Deaf.Visitor(first + 204, "third " + version);
            all.EnterLobby(pretender, lobby);
            Assert.All(Enumerable.Range(0, 10), i => Assert.Equal(RoomRefusal.NoSuchRoom, all.Return(pretender, $"{room}{i}", 1)));
            Assert.Equal(RoomRefusal.NoSuchRoom, all.Return(pretender, room, 1));
            Assert.All(Enumerable.Range(0, 30), _ => Assert.Equal(RoomRefusal.NoSuchRoom, Guess(lost, "x")));
        }

        Assert.Equal(isOpenToNew ? RoomRefusal.None : RoomRefusal.TooFast, Guess(Deaf.Visitor(first + 200, "elsewhere " + version), ""));
        Assert.Equal(RoomRefusal.None, Guess(Deaf.Visitor(first + 201, "elsewhere " + version, isVerified: true), ""));
        Assert.Equal(RoomRefusal.None, Guess(Deaf.Visitor(first + 202, version), ""));

        // What is added to the right one makes it wrong.
        RoomRefusal Guess(Visitor who, string wrong)
        {
            var answer = all.EnterLobby(who, secret == "word" ? lobby + wrong : lobby);
            return secret == "word" || answer != RoomRefusal.None ? answer
                : secret == "name" ? all.Join(who, room + wrong, "", hasTorch: true)
                : all.Join(who, room, password + wrong, hasTorch: true);
        }
    }

    [Fact]
    public void Whose_classmate_was_let_in_comes_in_too_however_many_wrong_passwords_others_type_at_their_school()
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString(), room = $"Room {version}";
        long first = Random.Shared.NextInt64(1L << 32, 1L << 40);
        var host = Deaf.Visitor(first, version);
        Assert.Equal(RoomRefusal.None, all.EnterLobby(host, version));
        Assert.Equal(RoomRefusal.None, all.Create(host, Requests.Request(room) with { Password = "4711" }));

        Assert.Equal(RoomRefusal.None, Join(1, "4711"));
        Assert.Contains(RoomRefusal.TooFast, Enumerable.Range(0, 1000).Select(guess => Join(2 + (guess / 10), $"{guess}")).ToList());
        Assert.Equal(RoomRefusal.None, Join(200, "4711"));

        RoomRefusal Join(int player, string password)
        {
            var who = Deaf.Visitor(first + player, "school " + version);
            all.EnterLobby(who, version);
            return all.Join(who, room, password, hasTorch: true);
        }
    }

    /// <summary>Else they would learn which name a hidden room has.</summary>
    [Fact]
    public void Accounts_made_for_it_dont_open_rooms_under_all_names()
    {
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        long first = Random.Shared.NextInt64(1L << 32, 1L << 40);
        Assert.InRange(Enumerable.Range(1, 20).Sum(i => Opened(first + i)), 300, 520);
        Assert.InRange(Opened(first), 10, 11);

        int Opened(long account)
        {
            var who = Deaf.Visitor(account, version);
            all.EnterLobby(who, version);
            return Enumerable.Range(0, 50).Count(i =>
            {
                bool isOpen = all.Create(who, Requests.Request($"{account} {i}")) == RoomRefusal.None;
                return isOpen && RoomOf(who).Leave(who) == RoomRefusal.None;
            });
        }
    }

    [Fact]
    public void A_room_full_of_things_holds_up_nobody()
    {
        const int Players = 60, Each = 290;
        var all = rooms.Server.Services.GetRequiredService<IRooms>();
        string version = Guid.NewGuid().ToString();
        var visitors = Enumerable.Range(1, Players).Select(Come).ToArray();
        var room = RoomOf(visitors[0]);
        int made = Each;
        Make(1, ++made, LookRecord.Avatar, []);
        TakeAgain();
        var empty = TakeAgain();
        for (int player = 1; player <= Players; player++)
        {
            for (int i = 1; i <= Each; i++)
            {
                Make(player, i, MapThings.Thing, Values.Pack([$"ball {player} {i}"]));
            }
        }

        Assert.InRange(TakeAgain() / empty, 0, 4);

        // The fastest of some goes: others work on this machine, too.
        TimeSpan TakeAgain() => Enumerable.Range(0, 30).Min(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < 30; i++)
            {
                Make(1, ++made, MapThings.Thing, Values.Pack(["ball"]));
            }

            return Stopwatch.GetElapsedTime(start);
        });

        void Make(int player, int number, string template, byte[] data) =>
            Assert.Equal(RoomRefusal.None, room.CreateObject(visitors[player - 1], new ObjectRow(ObjectIds.Of(player, number), player, template, data, Requests.State)));

        Visitor Come(int number)
        {
            var who = Deaf.Visitor(2_000_000 + number, $"Crowd {number}");
            Assert.Equal(RoomRefusal.None, all.EnterLobby(who, version));
            Assert.Equal(RoomRefusal.None, number == 1
                ? all.Create(who, Requests.Request("Room") with { PlayerLimit = RoomLimits.Players })
                : all.Join(who, "Room", "", hasTorch: true));
            return who;
        }
    }

    private static Room RoomOf(Visitor who) => (Room)typeof(Visitor).GetProperty("Room", BindingFlags.NonPublic | BindingFlags.Instance)!.GetValue(who)!;
}
