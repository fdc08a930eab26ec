/*
 * Checks how a CharacterBody walks, climbs, falls, rides, pushes and gets out of tight spots. A
 * test places people with Person, sets WalkVelocity or another property, runs the world and
 * compares where they end up. A character's position is at its feet, so standing on the floor
 * means height 0, and the expected distance is speed times time. Some tests go through several
 * scenes in one Room, where later steps start from the positions that earlier ones left behind.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Physics;

public class CharacterTests
{
    [Theory]
    [InlineData(0.10f, true)]
    [InlineData(0.30f, true)]
    [InlineData(0.36f, false)]
    [InlineData(0.60f, false)]
    public void Climbs_steps_up_to_its_height(float height, bool climbs)
    {
        using var room = new Room();
        // Half the height as centre puts the step's top at exactly that height. It reaches from Z
        // 2 to 4.
        room.Box("step", new(0f, height / 2f, 3f), new(4f, height, 2f));
        var person = Person(room, Vector3.Zero);
        person.WalkVelocity = new(0f, 0f, 1.5f);
        room.World.Run(2f);
        Assert.Equal(climbs ? height : 0f, person.Transform.Position.Y, 0.02f);
        // Two seconds at 1.5 lead to 3, the middle of the step. A person who is stopped stands at
        // 1.8, as the body reaches about 0.2 ahead of its position to the step's face at 2.
        Assert.Equal(climbs ? 3f : 1.8f, person.Transform.Position.Z, 0.1f);

        person.WalkVelocity = -person.WalkVelocity;
        // On the way back the person must be on the ground after each step, so going down a
        // climbable edge may not count as falling.
        for (int i = 0; i < 60; i++)
        {
            room.World.Step(0.02f);
            Assert.True(person.OnGround);
        }
    }

    [Theory]
    [InlineData(20f, true)]
    [InlineData(44f, true)]
    [InlineData(52f, false)]
    [InlineData(75f, false)]
    public void Climbs_slopes_up_to_its_limit(float degrees, bool climbs)
    {
        using var room = new Room();
        float radians = degrees * MathF.PI / 180f;
        var ramp = room.Box("ramp", default, new(4f, 1f, 10f), new(-degrees, 0f, 0f));
        // Shifts the turned box so that the point of its top face 4 units behind the middle lies
        // at height 0 and Z 1. The ramp thus rises out of the floor there at any angle.
        ramp.Transform.Position = new Vector3(0f, 0f, 1f) + ramp.Transform.Direction(new(0f, -0.5f, 4f));
        var person = Person(room, Vector3.Zero);
        person.WalkVelocity = new(0f, 0f, 1.5f);
        room.World.Run(2f);
        var at = person.Transform.Position;
        Assert.Equal(climbs, at.Y > 0.4f);
        // The height on the ramp follows from the distance walked past Z 1: at 20 degrees, a
        // person at Z 3 stands at about 0.73. On a slope that is too steep the person stays on the
        // floor.
        Assert.Equal(climbs ? MathF.Tan(radians) * (at.Z - 1f) : 0f, at.Y, 0.06f);
    }

    [Fact]
    public void A_body_goes_through_walls_and_over_gaps_as_long_as_it_is_free()
    {
        using var room = new Room();
        room.Box("wall", new(0f, 1f, 2f), new(8f, 2f, 0.3f));
        var person = Person(room, new(0f, 1f, 0f));
        (person.IsNoClip, person.WalkVelocity) = (true, new(0f, 0f, 2f));
        room.World.Run(2f);
        Assert.Equal(new Vector3(0f, 1f, 4f), person.Transform.Position, (a, b) => Vector3.Distance(a, b) < 0.05f);

        person.IsNoClip = false;
        room.World.Run(1f);
        Assert.Equal(0f, person.Transform.Position.Y, 0.02f);
    }

    [Fact]
    public void Walks_up_stairs_and_down_and_stops_at_walls()
    {
        using var room = new Room();
        for (int i = 1; i <= 10; i++)
        {
            // Each stair is a column standing on the floor with its top at i times 0.18, so the
            // tenth ends at 1.8, level with the landing.
            room.Box("stair", new(0f, i * 0.09f, 1f + (i * 0.3f)), new(2f, i * 0.18f, 0.3f));
        }

        room.Box("landing", new(0f, 0.9f, 5.15f), new(2f, 1.8f, 2f));
        room.Box("wall", new(0f, 2f, 6.5f), new(9f, 6f, 0.2f), new(0f, 30f, 0f));
        var person = Person(room, Vector3.Zero);
        person.WalkVelocity = new(0f, 0f, 2f);
        room.World.Run(2.5f);
        Assert.Equal(1.8f, person.Transform.Position.Y, 0.02f);
        room.World.Run(6f);

        // The wall stands askew, so the person slides along it, over the edge and down.
        Assert.Equal(0f, person.Transform.Position.Y, 0.02f);
        // The landing ends 1 unit to either side, so a larger X shows that the person left it
        // sideways.
        Assert.True(MathF.Abs(person.Transform.Position.X) > 1f);
    }

    [Fact]
    public void A_body_that_walks_upstairs_stays_below_a_low_ceiling()
    {
        using var room = new Room();
        for (int i = 1; i <= 12; i++)
        {
            room.Box("stair", new(0f, i * 0.09f, 1f + (i * 0.3f)), new(2f, i * 0.18f, 0.3f));
        }

        room.Box("ceiling", new(0f, 2.5f, 4f), new(6f, 0.2f, 12f));
        var person = Person(room, Vector3.Zero);
        person.WalkVelocity = new(0f, 0f, 2f);
        room.World.Run(4f);
        // The ceiling's underside is at 2.4 and the stairs go up to 2.16, so the person has to be
        // stopped partway. The lower bound proves that some stairs were climbed.
        Assert.InRange(person.Transform.Position.Y, 0.5f, 1.5f);
    }

    [Fact]
    public void Falls_jumps_and_needs_room_to_stand_up()
    {
        using var room = new Room();
        room.Box("table", new(0f, 1f, 0f), new(2f, 0.1f, 2f));
        var person = Person(room, new(5f, 3f, 0f));
        room.World.Run(1.5f);
        Assert.True(person.OnGround);
        Assert.Equal(0f, person.Transform.Position.Y, 0.01f);
        Assert.True(person.Jump(4f));
        // The second jump comes before the world has moved on, and must already be refused.
        Assert.False(person.Jump(4f));
        float top = 0f;
        for (int i = 0; i < 60; i++)
        {
            room.World.Step(0.02f);
            top = MathF.Max(top, person.Transform.Position.Y);
        }

        // The top of a jump is the speed squared over twice the gravity, here about 0.82.
        Assert.Equal(16f / (2f * 9.81f), top, 0.08f);
        Assert.True(person.OnGround && person.HasRoom(1.45f));
        // The table's underside is at 0.95, so the person must be lowered before walking beneath
        // it. Five units in two seconds end at its middle, where 0.8 fits and 1.45 does not.
        person.Height = 0.7f;
        person.WalkVelocity = new(-2.5f, 0f, 0f);
        room.World.Run(2f);
        person.WalkVelocity = default;
        Assert.Equal(0f, person.Transform.Position.X, 0.1f);
        Assert.False(person.HasRoom(1.45f));
        Assert.True(person.HasRoom(0.8f));
    }

    [Fact]
    public void Rides_lifts_and_turntables_and_pushes_light_things_only()
    {
        using var room = new Room();
        var lift = room.Box("lift", new(0f, 0.1f, 0f), new(3f, 0.2f, 3f));
        var rider = Person(room, new(1f, 0.2f, 0f));
        room.World.Run(0.2f);
        for (int i = 0; i < 90; i++)
        {
            lift.Transform.Position += new Vector3(0f, 0.02f, 0f);
            lift.Transform.LocalAngles += new Vector3(0f, 1f, 0f);
            room.World.Step(0.02f);
        }

        // The lift's top rises by 1.8 from 0.2 to 2, and its quarter turn takes the rider from X 1
        // to Z -1.
        Assert.True(Vector3.Distance(new(0f, 2f, -1f), rider.Transform.Position) < 0.05f, $"{rider.Transform.Position}");
        Assert.Equal(90f, rider.Transform.WorldAngles.Y, 1f);

        // Ground that jerks away leaves people behind, so that players can't carry others off.
        lift.Transform.Position += new Vector3(20f, 0f, 0f);
        room.World.Run(1.5f);
        Assert.True(Vector3.Distance(new(0f, 0f, -1f), rider.Transform.Position) < 0.05f, $"{rider.Transform.Position}");
        var parcel = room.Box("parcel", new(-5f, 0.15f, 0f), new(0.6f, 0.3f, 0.6f)).Add<RigidBody>(b => b.Mass = 5f);
        var climber = Person(room, new(-5f, 0.3f, 0f));
        room.World.Run(0.5f);
        for (int i = 0; i < 50; i++)
        {
            // The parcel moves at 10 units per second, and the climber should be left behind
            // instead of being carried along.
            parcel.Transform.Position += new Vector3(0f, 0f, 0.2f);
            room.World.Step(0.02f);
        }

        Assert.True(Vector3.Distance(new(-5f, 0f, 0f), climber.Transform.Position) < 0.5f, $"{climber.Transform.Position}");

        var light = room.Box("light", new(10f, 0.25f, 2f), new(0.5f)).Add<RigidBody>(b => b.Mass = 5f);
        var heavy = room.Box("heavy", new(14f, 0.25f, 2f), new(0.5f)).Add<RigidBody>(b => b.Mass = 200f);
        foreach (float x in new[] { 10f, 14f })
        {
            // Each walker starts 2 units before a box of the same size, so that the mass alone
            // decides whether it gives way.
            Person(room, new(x, 0f, 0f)).WalkVelocity = new(0f, 0f, 1.5f);
        }

        room.World.Run(3f);
        Assert.True(light.Transform.Position.Z > 3f, $"{light.Transform.Position}");
        Assert.Equal(2f, heavy.Transform.Position.Z, 0.05f);
    }

    [Fact]
    public void Is_told_what_hits_it_and_flies_without_gravity()
    {
        using var room = new Room();
        var person = Person(room, Vector3.Zero);
        var diary = person.Object.Add<Diary>();
        room.Ball(new(0f, 1f, 3f)).AddImpulse(new(0f, 1f, -8f));
        room.World.Run(1f);
        Assert.Equal(["hits ball", "leaves ball"], diary.Lines);
        // The normal points towards the one who is told: the ball comes from positive Z, so the
        // person gets a negative one.
        Assert.True(diary.LastContact.Normal.Z < -0.9f);
        Assert.True(person.Transform.Position.Length() < 0.001f);

        (person.UsesGravity, person.DampingPerSecond) = (false, 2f);
        person.Push(Vector3.UnitY * 200f);
        room.World.Run(5f);
        // With damping and no gravity, a push carries a body by its starting speed over the
        // damping. A mass of 50 would start at 4 and stop after 2 units; after five seconds hardly
        // any of the way is left.
        Assert.Equal(200f / person.Mass / 2f, person.Transform.Position.Y, 0.1f);
        Assert.False(person.OnGround);
    }

    [Fact]
    public void A_body_put_into_another_stays_there_and_can_walk_away()
    {
        using var room = new Room();
        Person(room, Vector3.Zero);
        var newcomer = Person(room, new(0f, 0.2f, 0f));
        var jumper = Person(room, new(0f, 3f, 0.1f));
        room.World.Run(2f);
        // Two bodies in the same place must not force each other apart, so the newcomer only drops
        // the 0.2 to the floor.
        Assert.True(newcomer.Transform.Position.Length() < 0.02f);
        Assert.Equal(0f, jumper.Transform.Position.Y, 0.02f);
        newcomer.WalkVelocity = new(1f, 0f, 0f);
        room.World.Run(2f);
        Assert.Equal(2f, newcomer.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void A_cart_put_into_somebody_does_not_push_them_through_a_wall()
    {
        using var room = new Room();
        room.Box("wall", new(0.3f, 1f, 0f), new(0.1f, 2f, 9f));
        var person = Person(room, new(0f, 0f, 0f));
        room.World.Run(0.2f);
        var cart = room.Box("cart", new(-9f, 0.5f, 0f), new(0.8f, 1f, 0.8f)).Add<RigidBody>(static b => b.IsKinematic = true);
        for (int i = 0; i < 5; i++)
        {
            // The cart covers the person from the side away from the wall, so pushing the overlap
            // apart would drive them towards the wall's face at 0.25. Going in and out five times
            // lets small shifts add up.
            cart.Transform.Position = person.Transform.Position + new Vector3(-0.2f, 0.5f, 0f);
            room.World.Run(0.2f);
            cart.Transform.Position = new(-9f, 0.5f, 0f);
            room.World.Run(0.2f);
        }

        Assert.InRange(person.Transform.Position.X, -1f, 0.1f);
        // This time the cart stays, and the person has to walk out through it.
        cart.Transform.Position = person.Transform.Position + new Vector3(-0.2f, 0.5f, 0f);
        person.WalkVelocity = new(-1f, 0f, 0f);
        room.World.Run(2f);
        Assert.InRange(person.Transform.Position.X, -3f, -1.5f);
    }

    [Fact]
    public void A_body_inside_a_new_tower_is_not_pushed_through_the_ground_and_can_walk_out()
    {
        using var room = new Room();
        var person = Person(room, Vector3.Zero);
        room.World.Run(0.2f);
        room.Box("tower", new(0f, 15f, 0f), new(20f, 30f, 20f));
        person.WalkVelocity = new(3f, 0f, 0f);
        room.World.Run(5f);
        Assert.Equal(0f, person.Transform.Position.Y, 0.02f);
        // The tower's side is at X 10, and 5 seconds at 3 lead to 15, so being inside may not slow
        // the person down.
        Assert.InRange(person.Transform.Position.X, 14f, 18f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Casts_and_balls_pass_only_through_a_passable_body(bool isPassable)
    {
        using var room = new Room();
        Person(room, new(0f, 0f, 2f)).IsPassable = isPassable;
        var ball = room.Ball(new(0f, 0.8f, 0f), setUp: static b => b.Velocity = new(0f, 0f, 8f));
        // The ray is cast before the world has run, so a body must be found as soon as it has been
        // added. It starts beyond the ball, which would otherwise be in its way.
        Assert.Equal(!isPassable, room.Physics.Raycast(new(0f, 1f, 0.5f), Vector3.UnitZ, 3f));
        room.World.Run(1f);
        Assert.Equal(isPassable, ball.Transform.Position.Z > 3f);
    }

    [Fact]
    public void Is_stopped_by_people_but_not_for_ever()
    {
        using var room = new Room();
        foreach (float side in new[] { -1f, 1f })
        {
            // The two walls leave a gap of 0.9 in the middle, where the other person stands, so
            // there is no way round.
            room.Box("wall", new(side * 2.45f, 1f, 2f), new(4f, 2f, 0.2f));
        }

        var player = Person(room, Vector3.Zero);
        var other = Person(room, new(0f, 0f, 2f));
        (other.PassesPeople, other.IsPassable) = (true, true);
        player.WalkVelocity = new(0f, 0f, 1.5f);
        room.World.Run(2f);
        Assert.True(player.Transform.Position.Z > 2.6f, $"{player.Transform.Position}");

        player.Transform.Position = Vector3.Zero;
        other.IsPassable = false;
        room.World.Run(2f);
        // After two seconds the other still holds the player up, but six more must be enough to
        // get past.
        Assert.True(player.Transform.Position.Z < 2.6f, $"{player.Transform.Position}");
        room.World.Run(6f);
        Assert.True(player.Transform.Position.Z > 3f, $"{player.Transform.Position}");

        player.Transform.Position = Vector3.Zero;
        other.Transform.Position = new(0f, 0f, 2f);
        // The same must hold for somebody who can't be shoved aside, so both start again from
        // their old places.
        other.IsKinematic = true;
        room.World.Run(2f);
        Assert.True(player.Transform.Position.Z < 2f, $"{player.Transform.Position}");
        room.World.Run(3f);
        Assert.True(player.Transform.Position.Z > 3f, $"{player.Transform.Position}");
    }

    [Fact]
    public void Walks_round_a_small_planet()
    {
        using var room = new Room(floor: false);
        room.World.Create("planet").Add<SphereCollider>(c => c.Radius = 5f);
        var person = Person(room, new(0f, 5.5f, 0f));
        float lowest = 0f;
        for (int i = 0; i < 900; i++)
        {
            // Gravity is aimed at the planet's centre anew before each step, and the walking
            // direction follows the way the person now faces. In 18 seconds at 2 they cover 36
            // units, more than the circumference of about 31.
            person.Gravity = Vector3.Normalize(person.Transform.Position) * -9.81f;
            person.WalkVelocity = person.Transform.Forward * 2f;
            room.World.Step(0.02f);
            lowest = MathF.Min(lowest, person.Transform.Position.Y);
            Assert.InRange(person.Transform.Position.Length(), 4.95f, 5.5f);
        }

        Assert.True(lowest < -4.9f);
        Assert.True(Vector3.Dot(person.Transform.Up, Vector3.Normalize(person.Transform.Position)) > 0.99f);
    }

    [Fact]
    public void Is_shown_evenly_between_steps_and_goes_where_it_is_put()
    {
        using var room = new Room();
        var person = Person(room, Vector3.Zero);
        person.WalkVelocity = new(0f, 0f, 1.5f);
        room.World.Run(0.5f, 1f / 60f);
        for (int i = 0; i < 30; i++)
        {
            float before = person.Transform.Position.Z;
            room.World.Step(1f / 60f);
            // A frame of 1/60 second at 1.5 has to show 0.025 each time, without frames that stand
            // still or jump.
            Assert.Equal(0.025f, person.Transform.Position.Z - before, 0.0005f);
        }

        person.Transform.Position = new(9f, 0f, 0f);
        room.World.Step(1f / 60f);
        // Compared without tolerance, as a placed person must not be shown on the way from the old
        // place.
        Assert.Equal(9f, person.Transform.Position.X);
    }

    private static CharacterBody Person(Room room, Vector3 at)
    {
        var o = room.World.Create("person");
        // Placed before the body is added, so that the body begins there and isn't moved
        // afterwards.
        o.Transform.Position = at;
        return o.Add<CharacterBody>();
    }
}
