/*
 * Checks that Ann's game keeps control of loose things in a shared room: balls, the bricks of a
 * wall and the choice of a seat. Ben's game claims a thing by creating a room object that carries
 * the thing's name, and the tests watch where World lets it go. Moves that must be refused are
 * watched over a stretch of time with RunFor, expected ones are awaited with Until. A ball that
 * ends up out of reach has to return home, unless somebody plays there.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Economy;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Server.Rooms;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class RoomThingsClaimsTests(RoomsFixture rooms) : GreedyGame(rooms)
{
    private static readonly Vector3 UnreachableRoof = new(0f, 16f, 40f);

    [Fact]
    public async Task A_ball_below_a_players_feet_neither_lifts_nor_shakes_the_player()
    {
        await Meet(MeadowMap);
        var feet = Ann.Transform.Position;
        var ball = World.Spawn("loose/football", feet + (Vector3.UnitX * 2f));
        // Both games know the ball by this name, which Ben's object repeats in its data.
        ball.Add(new RoomName { Name = "ball" });
        var bens = BensGame.CreateObject(ThingTemplate.Name, ball.Transform.Position, Quaternion.Identity, ["ball"])!;
        float highest = 0f;
        await RunFor(3f, () =>
        {
            // The height Ben sends jumps between the ground and 0.6 every quarter second: a
            // RealNow of 10.1 gives 0, 10.3 gives 0.6. A ball that followed it would push Ann
            // upwards.
            BensGame.SetState(bens, feet with { Y = feet.Y + (World.Time.RealNow % 0.5 < 0.25 ? 0f : 0.6f) }, Quaternion.Identity, bens.LatestState.Extra.ToArray());
            highest = MathF.Max(highest, Ann.Transform.Position.Y - feet.Y);
        });
        Assert.InRange(highest, 0f, 0.05f);

        // Ben's game can't keep the ball in the air at Ben's hips.
        var hips = feet + new Vector3(0f, 0.8f, 2.8f);
        Move(feet + (Vector3.UnitZ * 3f));
        await Until(() => Vector3.Distance(Ben.Transform.Position, feet) < 3.5f);
        await RunFor(1f, () => BensGame.SetState(bens, hips + (Vector3.UnitY * (float)(World.Time.RealNow % 0.1)), Quaternion.Identity, bens.LatestState.Extra.ToArray()));
        Assert.True(Vector3.Distance(ball.Transform.Position, hips) > 0.4f);

        // Ben's claim as such still works: at a spot near the ground, half a unit from Ann, the
        // ball follows. The refusals above therefore concerned the places.
        await Until(() =>
        {
            BensGame.SetState(bens, feet + new Vector3(0.5f, 0.12f, 0f), Quaternion.Identity, bens.LatestState.Extra.ToArray());
            return Vector3.Distance(ball.Transform.Position, feet) < 0.7f;
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_ball_comes_back_from_a_place_that_nobody_can_reach(bool isOnRoof)
    {
        await Meet(isOnRoof ? 1 : MeadowMap);
        var nowhere = isOnRoof ? UnreachableRoof : new Vector3(900_000f, 0f, 0f);
        var ball = World.All<RigidBody>().First(static b => b.Object.Name.StartsWith("football", StringComparison.Ordinal)).Object;
        var home = ball.Transform.Position;
        Move(home + Vector3.UnitX);
        Ann.Transform.Position = home - (Vector3.UnitX * 0.7f);
        ball.Get<RigidBody>()!.Velocity = Vector3.UnitX;
        // The push makes Ann's game share the ball, and from then on Ben's game can read the name
        // it goes by.
        await Until(() => BensGame.Objects.Values.Any(static o => o.Template == MapThings.ThingTemplate));
        object? name = BensGame.Objects.Values.First(static o => o.Template == MapThings.ThingTemplate).Data[0];

        // If the ball still rolled beside Ann, her game would take it over again at once.
        ball.Get<RigidBody>()!.Velocity = default;
        BensGame.CreateObject(MapThings.ThingTemplate, nowhere, Quaternion.Identity, [name]);
        // Ann's room has to know the bad position first, or the ball would be found at home
        // because nothing had happened yet.
        await Until(() => World.Room!.Objects.Values.Any(o => o.LatestState.Position == nowhere));
        await RunFor(1.5f);
        await Until(() => Vector3.Distance(ball.Transform.Position, home) < 2f);
    }

    [Fact]
    public async Task A_ball_stays_on_high_ground_while_somebody_plays_there()
    {
        await Meet(MeadowMap);
        var ground = new Vector3(0f, 30f, 0f);
        int known = World.Get<Navigation>().Version;
        World.ActiveScene.Add("ground", ground).Add<BoxCollider>(static c => c.Size = new(30f, 1f, 30f));
        // A higher version means that the navigation has taken in the new ground. Without it the
        // ball could count as out of reach.
        await Until(() => World.Get<Navigation>().Version > known);
        var ball = World.All<RigidBody>().First(static b => b.Object.Name.StartsWith("football", StringComparison.Ordinal)).Object;
        Ann.Transform.Position = ground + new Vector3(-6f, 0.6f, 0f);
        ball.Transform.Position = ground + new Vector3(6f, 0.7f, 0f);
        await RunFor(1.5f);
        Assert.True(ball.Transform.Position.Y > 29f);
    }

    [Fact]
    public async Task Another_game_cant_move_the_bricks_of_a_wall()
    {
        await Meet(1);
        var brick = World.First<LooseBrick>()!.Object;
        var home = brick.Transform.Position;
        Move(home + Vector3.UnitX);
        await Until(() => Vector3.Distance(Ben.Transform.Position, home) < 2f);
        BensGame.CreateObject(MapThings.ThingTemplate, home + Vector3.UnitZ, Quaternion.Identity, [MapThings.NameOf(brick.Name, home)]);
        await Until(() => World.First<SharedThing>() is not null);
        await RunFor(0.5f);
        // Exact equality: the claimed place is one unit away, and the brick may not move at all.
        Assert.Equal(home, brick.Transform.Position);
    }

    [Fact]
    public async Task A_player_who_lies_before_a_seat_doesnt_block_it_for_long()
    {
        await Meet(MeadowMap);
        World.Run(1f);
        var (reader, life) = (World.First<DialogueReader>()!, Ann.Get<Life>()!);
        life.Take(new Hit(100, null));
        World.Run(1f);
        // The bytes are copied while Ann lies knocked out, since her state changes when she gets
        // up. Ben's avatar gets them later and so lies beside the seat.
        byte[] dizzy = Ann.Get<NetView>()!.Extra.ToArray();
        Assert.True(World.RunUntil(() => !life.IsOut, 10f));
        var seat = World.All<Seat>().First(static s => s.IsFree && s.Object.Tag == AllStaticMemberVariable.Tag.SCHOOL_CHAIR);
        var place = seat.Transform.Position with { Y = 0.05f };
        var way = seat.Transform.Forward with { Y = 0f };
        Ann.Transform.SetPositionAndRotation(place + (way * 0.9f), Angles.Look(-way));
        World.First<FollowCamera>()!.GoBehind(Ann.Transform);
        await Until(() => reader.Target == seat.Object);

        Move(place + (Vector3.Cross(way, Vector3.UnitY) * 0.8f), dizzy);
        await Until(() => reader.Target == Ben);
        World.Run(1f);
        // Ben has become the target by lying there. This input has to move the target from him
        // back to the seat.
        reader.doubleTapD = true;
        await Until(() => reader.Target == seat.Object);
    }
}
