/*
 * Checks how two players come to sit together and what remains when one of them gets up, leaves or
 * withdraws. A SIT-DOWN invitation runs through the inherited helpers, and then Sitter puts the
 * own player on a Seat, which may belong to furniture or exist just for that sitting. To seat
 * Ben's avatar, the tests record the extra state of the own NetView during sitting and send it as
 * Ben's. The recording moves the own player, so it has to come before Ben is placed.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Rooms;
using Kobura.Stage.Models;
using Xunit;

namespace Kobura.GameTests.Interactions;

public sealed class SittingTogetherTests(RoomsFixture rooms) : GameWithInvitations(rooms)
{
    [Fact]
    public async Task Two_sit_side_by_side_until_one_gets_up()
    {
        await Meet();
        var bench = World.Spawn("props/bench", Own.Transform.Position + (Own.Transform.Right * 2f), Quaternion.Identity);

        // A horse that stands nearer doesn't count as a place to sit down together.
        World.Spawn("Car Items/HORSE_PLUS_AI", Own.Transform.Position - Own.Transform.Right, Quaternion.Identity);
        OwnInvitations.Ask(Kind("SIT-DOWN"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        Answer(Reply.Yes);
        await Until(() => bench.AllBelow<Seat>().Any(s => s.Sitter == Own));

        // A gift passes between two who are already seated. The count comes back to 1 when it has
        // changed hands, because the sitting goes on meanwhile.
        Ask("GIVE-GIFT", "CHOCOLATE", 1);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => Own.Get<Equipment>()!.At(Equipment.GiftPlace) is not null && OwnInvitations.Together.Count == 1);
        Assert.True(Own.Get<Sitter>()!.IsSeated);
        Answer(Reply.Over);
        await Until(() => OwnInvitations.Together.Count == 0 && !Own.Get<Sitter>()!.IsSeated);
    }

    [Fact]
    public async Task An_invitation_that_ends_while_the_player_gets_up_has_no_effect()
    {
        await Meet();
        OwnInvitations.Ask(Kind("SIT-DOWN"), BensAvatar);
        await Until(() => CallsToBen.Count == 1 && OwnInvitations.Question is not null);
        Answer(Reply.Yes);
        await Until(() => Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(1f);
        // Counted while the player sits, so it includes the seat that exists just for this
        // sitting. One seat fewer at the end shows that it went away with it.
        int seats = World.All<Seat>().Count;
        Ask("HOLD_HANDS", 7);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => CallsToBen.Any(static c => c.Arguments[1] is 7));
        // The order matters: the game has already answered 7, but the player is still getting up.
        // The Over must cancel the holding of hands that would follow, so Companion.How stays
        // null.
        Answer(Reply.Over, number: 7);
        await Until(() => OwnInvitations.Together.Count == 0 && !Own.Get<Sitter>()!.IsSeated);
        World.Run(1f);
        Assert.Null(Own.Get<Companion>()!.How);
        Assert.Equal(seats - 1, World.All<Seat>().Count);
    }

    [Fact]
    public async Task The_invited_player_sits_down_beside_the_other_one()
    {
        await Meet();
        IReadOnlyList<object?> has = [];
        // Keeps the arguments of the latest "have things" call, which Ben sends back as his own
        // further down. Other calls leave the value as it is.
        BensGame.Called += c => has = c.Name == "have things" ? c.Arguments : has;
        // Looks for furniture with exactly two seats: the first is for Ben's avatar, the second
        // for the own player.
        var bench = World.All<Seat>().First(s => s.Object.Parent!.AllBelow<Seat>().Count() == 2).Object.Parent!;
        Seat[] seats = [.. bench.AllBelow<Seat>()];
        Own.Transform.Position = seats[0].Transform.Position + (seats[0].Transform.Forward * 0.7f);

        // Ann sits down first, so that Ben's avatar can be given the state of a seated one.
        Own.Get<Sitter>()!.SitDown(seats[0]);
        await Until(() => has.Count == 1 && Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(0.2f);
        // Both values are read before StandUp, which ends the state they describe. The seat must
        // be free again before Ben's avatar can take it.
        var (place, sits) = (Own.Transform.Position, Own.Get<NetView>()!.Extra);
        Own.Get<Sitter>()!.StandUp();
        await Until(() => seats[0].IsFree);
        BensGame.Call(CallTarget.All, "have things", has.ToArray(), buffered: true);
        BensGame.SetState(BensObject, place, Quaternion.Identity, sits);
        await Until(() => seats[0].Sitter == BensAvatar.Object && Vector3.Distance(Own.Transform.Position, BensAvatar.Transform.Position) < 3f);

        // This seat has no sitter of its own but lies exactly where Ben's avatar sits. Using it
        // would put two bodies in one place, so SitDown refuses.
        var lap = World.Create("Lap");
        lap.Transform.SetPositionAndRotation(seats[0].Transform.Position, seats[0].Transform.Rotation);
        Assert.False(Own.Get<Sitter>()!.SitDown(lap.Add<Seat>()));
        Ask("SIT-DOWN", 1);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => seats[1].Sitter == Own);

        await Until(() => Own.Get<Sitter>()!.IsSeated);
        Own.Get<Sitter>()!.StandUp();
        await Until(() => seats[1].IsFree);
        Own.Get<Growing>()!.Become(290);
        Assert.True(Own.Get<Sitter>()!.SitDown(seats[1]));
    }

    [Fact]
    public async Task A_player_beside_somebody_lying_in_the_air_sits_upright_and_gets_up_again()
    {
        await Meet();
        var sitter = Own.GetOrAdd<Sitter>();
        var sits = await RecordSeatedState();
        // Ben hangs 2.5 metres up and is tipped by 90 degrees. A player who copied his rotation
        // would have an up vector with Y near 0, so a value near 1 proves an upright seat.
        BensGame.SetState(BensObject, Own.Transform.Position + new Vector3(0f, 2.5f, 0f), Angles.ToRotation(-90f, 0f, 0f), sits);
        await Until(() => BensAvatar.Object.Get<ThirdPersonCharacter>()!.isSitting() && BensAvatar.Transform.Position.Y > Own.Transform.Position.Y + 2.4f);
        Ask("SIT-DOWN", 1);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => sitter.IsSeated);
        World.Run(3f);
        Assert.InRange(Own.Transform.Up.Y, 0.99f, 1.01f);
        // With Ben gone, the player must get up unasked and be able to walk and change posture
        // again.
        BensGame.Leave();
        await Until(() => World.All<Avatar>().Count == 1);
        World.Run(5f);
        Assert.False(sitter.IsSeated);
        Assert.True(Engagements.Of(Own).Can(Bars.Walking | Bars.Posture));
    }

    [Fact]
    public async Task Nobody_sits_down_beside_somebody_behind_a_wall()
    {
        await Meet(isBensRoom: true);
        var sits = await RecordSeatedState();
        var start = Own.Transform.Position;
        // The room is centred on a point 4.4 metres ahead and Ben is put 2.4 metres ahead, so he
        // is near enough to invite but behind its wall.
        BuildClosedRoom(start + new Vector3(0f, 0f, 4.4f));
        World.Run(5f);
        BensGame.SetState(BensObject, start + new Vector3(0f, 0f, 2.4f), Quaternion.Identity, sits);
        await Until(() => BensAvatar.Object.Get<ThirdPersonCharacter>()!.isSitting() && BensAvatar.Transform.Position.Z > start.Z + 2.3f);
        Ask("SIT-DOWN", 1);
        await Until(() => OwnInvitations.Question is not null);
        Agree();
        await Until(() => ShownTexts.Contains("There is no room for that"));
        World.Run(1f);
        Assert.Empty(OwnInvitations.Together);
        Assert.InRange(Vector3.Distance(Own.Transform.Position, start), 0f, 1f);
    }

    /// <summary>
    /// Seats the own player for a moment and returns the extra state that others would receive. It
    /// needs furniture with exactly two seats, since First throws without it. The player ends up
    /// standing at the old place, so callers can go on measuring from there.
    /// </summary>
    private async Task<ReadOnlyMemory<byte>> RecordSeatedState()
    {
        var (sitter, start) = (Own.GetOrAdd<Sitter>(), Own.Transform.Position);
        var seat = World.All<Seat>().First(static s => s.Object.Parent!.AllBelow<Seat>().Count() == 2);
        Own.Transform.Position = seat.Transform.Position + (seat.Transform.Forward * 0.7f);
        sitter.SitDown(seat);
        await Until(() => Own.Get<ThirdPersonCharacter>()!.isSitting());
        World.Run(0.2f);
        var sits = Own.Get<NetView>()!.Extra;
        sitter.StandUp();
        // Getting up must be finished before the old position is restored, or it could still move
        // the player.
        await Until(() => !sitter.IsSeated);
        Own.Transform.Position = start;
        return sits;
    }
}
