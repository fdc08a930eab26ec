/*
 * Checks that the students, seats, litter and stock of a school agree between Ann's game, which is
 * the World here, and the other player's client, BensGame. Ben's side is scripted: it sets the
 * room's properties, creates student objects and sends calls by name, and the tests then look at
 * what Ann's world makes of them. Messages take time to arrive, so each step waits with Until
 * before the next one relies on it. Several tests end with Ben leaving, to see what Ann's game
 * keeps when it takes over.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Multiplayer.Students;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class GoodsInRoomTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    private const int SchoolMap = 1;

    /// <summary>Kimi comes in addition to the room's number of students, because the first quest needs her.</summary>
    private const int QuestStudents = 1;

    [Fact]
    public async Task The_school_follows_the_rooms_timetable()
    {
        // The property starts with the number of students, and each further word is a phase. A
        // word that names no phase counts as OFF, so the timetable still has three entries.
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "3 CLASS_MUSIC BED_TIME nonsense" }));
        await Until(() => World.All<Mind>().Count(static m => m.Nature == Nature.Student) == 3 + QuestStudents);
        Assert.Equal([DayPhase.CLASS_MUSIC, DayPhase.BED_TIME, DayPhase.OFF], World.First<Timetable>()!.Phases);
    }

    [Fact]
    public async Task Students_needs_come_from_the_game_that_moves_them_and_stay_when_it_leaves()
    {
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME", ["ease"] = true }));
        await Until(() => World.All<Needs>().Count == 1 + QuestStudents);
        var needs = World.All<Needs>()[0];
        string who = needs.Object.Name;
        BensGame.CreateObject(StudentTemplate.Name, needs.Transform.Position, Quaternion.Identity, [who], ofRoom: true);
        await Until(() => World.All<SharedStudent>().Any(static s => s.Student is not null) && World.First<Timetable>()!.HasPausedNeeds);

        // The last of the eleven bytes is the number of strikes, so waiting for 3 shows that the
        // call has arrived. The whole array can be compared only because needs were already paused
        // and don't run on by themselves.
        byte[] told = [11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 3];
        BensGame.Call(CallTarget.Others, "show needs", [(string[])[who], told]);
        await Until(() => needs.Strikes == 3);
        Assert.Equal(told, needs.ToBytes());

        BensGame.Leave();
        await Until(() => World.All<SharedStudent>().Any(static s => s.IsMovedHere));
        // Ann's game now moves the student itself. It must go on from the told needs, not from its
        // own older ones, and keep them paused.
        Assert.Equal((told[0], true), (needs.ToBytes()[0], World.First<Timetable>()!.HasPausedNeeds));
    }

    [Fact]
    public async Task A_student_has_the_seat_on_which_another_game_puts_them()
    {
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count == 1 + QuestStudents);
        var student = World.All<Needs>()[0].Object;

        // A state of a resting student, as Ann's game sends it, but marked as sitting.
        await Until(() => BensGame.Objects.Values.Any(static o => o.Template == StudentTemplate.Name && o.LatestState.Extra.Length > 0));
        // The bytes are borrowed from a state that Ann's game has sent, so that only the sitting
        // bit differs from a real one. The filter on Extra also guarantees that there is a first
        // byte to change.
        byte[] sits = BensGame.Objects.Values.First(static o => o.Template == StudentTemplate.Name && o.LatestState.Extra.Length > 0).LatestState.Extra.ToArray();
        sits[0] |= 2;
        var seat = World.All<Seat>().First(static s => s.IsFree);
        // A sitter's position is not the seat's but lies SeatHeightMetres below it, so the state
        // must name that point to be matched with the seat.
        var below = seat.Transform.Position - (Vector3.UnitY * Movements.SeatHeightMetres);
        var bens = BensGame.CreateObject(StudentTemplate.Name, below, Quaternion.Identity, [student.Name])!;
        BensGame.SetState(bens, below, Quaternion.Identity, sits);
        await Until(() => seat.Sitter == student);

        // The state still says sitting, but 9 metres from the seat, so the bit alone must not keep
        // the seat taken.
        BensGame.SetState(bens, below + (Vector3.UnitX * 9f), Quaternion.Identity, sits);
        await Until(() => seat.IsFree);
    }

    /// <summary>
    /// The flag goes to ofRoom: the student's object belongs either to the room or to Ben himself,
    /// and the student must keep the seat in both cases when he goes.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_seated_student_stays_seated_when_the_game_that_moved_them_leaves(bool isHost)
    {
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count == 1 + QuestStudents);
        var student = World.All<Needs>()[0].Object;
        var seat = World.All<Seat>().First(static s => s.IsFree);
        var below = seat.Transform.Position - (Vector3.UnitY * Movements.SeatHeightMetres);
        var bens = BensGame.CreateObject(StudentTemplate.Name, below, Quaternion.Identity, [student.Name], ofRoom: isHost)!;
        await Until(() => BensGame.Objects.Values.Any(static o => o.Template == StudentTemplate.Name && o.LatestState.Extra.Length > 0));
        byte[] sits = BensGame.Objects.Values.First(static o => o.Template == StudentTemplate.Name && o.LatestState.Extra.Length > 0).LatestState.Extra.ToArray();
        sits[0] |= 2;
        BensGame.SetState(bens, below, Quaternion.Identity, sits);
        await Until(() => seat.Sitter == student);

        BensGame.Leave();
        await Until(() => World.All<SharedStudent>().Any(s => s.IsMovedHere && s.Student == student));
        // Right after the takeover the student would still be seated anyway. Three seconds give
        // Ann's game time to make them stand up, if it were going to.
        World.Run(3f);
        Assert.Equal(seat, student.Get<Sitter>()!.Seat);
    }

    [Fact]
    public async Task Another_game_cannot_lay_a_student_down()
    {
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.All<Needs>().Count == 1 + QuestStudents);
        var student = World.All<Needs>()[0].Object.Transform;
        var place = Ann.Transform.Position + Vector3.UnitX;
        // Tipped by 90 degrees, the student's up direction would have a Y of 0. The wait shows
        // that the position was accepted, so a Y near 1 means that only the tilt was refused.
        BensGame.CreateObject(StudentTemplate.Name, place, Angles.ToRotation(90f, 0f, 0f), [student.Object.Name], ofRoom: true);
        await Until(() => Vector3.Distance(student.Position, place) < 0.1f);
        Assert.InRange(student.Up.Y, 0.99f, 1.01f);
    }

    [Fact]
    public async Task A_student_called_by_one_player_comes_for_all()
    {
        await Meet(SchoolMap, () => BensGame.ChangeRoom(new Dictionary<string, object?> { [RoomKeys.School] = "1 OFF BED_TIME" }));
        await Until(() => World.First<Residents>() is { IsMapFilled: true });
        // The names are copied first, because both students stop being absent during the test. Ben
        // brings the first and Ann calls the second, and each must then turn up in the other's
        // game.
        string[] absent = [.. World.First<Residents>()!.AbsentStudents.Take(2)];
        BensGame.CreateObject(StudentTemplate.Name, Ann.Transform.Position, Quaternion.Identity, [absent[0]], ofRoom: true);
        World.First<Residents>()!.Call(absent[1]);
        World.Run(10f, 0.1f);
        await Until(() => World.Find(absent[0]) is not null && BensGame.Objects.Values.Any(o => o.Data is [string who] && who == absent[1]));
    }

    [Fact]
    public async Task Latecomers_see_the_masters_litter_and_stock_and_all_hear_what_changes()
    {
        int[] stock = [3, 0, 5];
        // An entry starts with the litter's number and ends with the name of who dropped it, which
        // may be empty. The malformed entry and the one with 99 as its second number are dropped
        // without harm to the others, so just 7 and 8 appear. The stock is listed by supply
        // number.
        await Meet(SchoolMap, () => BensGame.Call(
            CallTarget.Others, "show goods", [stock, (string[])["7 0 1 0 5 Kimi Nakano", "8 3 2 0 5 ", "nonsense", "9 99 0 0 0 "]], buffered: true));
        await Until(() => World.All<Litter>().Count > 0);
        Assert.Equal([(7, "Kimi Nakano", false), (8, "", true)], World.All<Litter>().OrderBy(static l => l.Id).Select(static l => (l.Id, l.DroppedBy, l.IsSpilled)));
        Assert.Equal(stock, World.All<Supply>().OrderBy(static s => s.Number).Take(3).Select(static s => s.Stock));

        World.Do(new ClearLitter(7));
        // Supply 0 has 3 left and gives one, while supply 1 has none and must refuse.
        Assert.True(World.All<Supply>().First(static s => s.Number == 0).TryTakeOne());
        Assert.False(World.All<Supply>().First(static s => s.Number == 1).TryTakeOne());
        await Until(() => CallsToBen.Exists(static c => c.Name == "clear litter") && CallsToBen.Exists(static c => c.Name == "take goods"));

        // This list still names litter 7, as one sent before Ben's game heard of the clearing
        // would. It must not bring 7 back, while 8, which is no longer listed, goes and 10 comes.
        BensGame.Call(CallTarget.Others, "show goods", [stock, (string[])["7 0 1 0 5 Kimi Nakano", "10 2 1 0 5 "]], buffered: true);
        await Until(() => Litter.Find(World, 10) is not null);
        Assert.Equal([10], World.All<Litter>().Select(static l => l.Id));

        BensGame.Leave();
        await Until(static () => GameState.World.IsControlledHere);
    }
}
