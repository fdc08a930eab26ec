/*
 * Drives the animator that PersonController.AddTo puts on a freshly built skeleton, and checks it
 * from outside: by the names of its states, by the heights and paths of its bones, and by the
 * ground velocity it reports. A test sets parameters or moves the transform, lets the world run
 * for a while, and only then reads the result, because states and poses change during the steps of
 * the world. Each test has a world of its own from SilentWorld, in which any line written to the
 * log fails the test. Person builds the body and Walk moves it by hand.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Xunit;

namespace Kobura.GameTests.Customization.Motions;

public sealed class PersonControllerTests
{
    /// <summary>
    /// The first string is split at spaces and its parameters are set together, so a row can also
    /// say which of two wishes wins: with "SitPose1 SPECIAL ai/Eat1" the body has to be in Sit, not
    /// in ai/Eat1. The last string is the state expected after the same parameters are cleared
    /// again.
    /// </summary>
    [Theory]
    [InlineData("SitPose1", "Sit", "Moving")]
    [InlineData("Die", "MakeRagDoll", "Moving")]
    [InlineData("Swimming", "Swim", "Moving")]
    [InlineData("Crawling", "Crawl", "Moving")]
    [InlineData("action/Drive", "Drive", "Moving")]
    [InlineData("SPECIAL ai/Laugh1", "ai/Laugh1", "Moving")]
    [InlineData("SPECIAL ai/Dance/X", "ai/Dance/X", "Moving")]
    [InlineData("SitPose1 SPECIAL ai/Eat1", "Sit", "Moving")]
    [InlineData("Stream/Anim SitPose1", "Streamed", "Moving")]
    public void A_body_does_what_its_parameters_say_and_comes_back(string on, string state, string then)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        foreach (string name in on.Split(' '))
        {
            animator.SetBool(name, true);
        }

        world.Run(3f);
        Assert.Equal(state, animator.StateName());
        foreach (string name in on.Split(' '))
        {
            animator.SetBool(name, false);
        }

        world.Run(4f);
        Assert.Equal(then, animator.StateName());
    }

    [Fact]
    public void A_greeting_is_finished_even_if_called_off_early_and_a_walker_greets_with_the_arms_alone()
    {
        using var world = SilentWorld();
        var animator = Person(world);
        animator.SetBool("SPECIAL", true);
        animator.SetBool("ai/Greeting1", true);
        // The greeting is called off after 0.7 s. It must still run at 1.4 s and be over at 2.4 s,
        // so clearing the parameter neither cuts it short nor makes it repeat.
        world.Run(0.7f);
        animator.SetBool("SPECIAL", false);
        world.Run(0.7f);
        Assert.Equal("ai/Greeting1", animator.StateName());
        world.Run(1f);
        Assert.Equal("Moving", animator.StateName());

        // Only SPECIAL was cleared above and ai/Greeting1 is still true, so setting SPECIAL is
        // enough to ask for a second greeting. This time the body moves, and the greeting has to
        // appear on the layer of the arms while the body stays in Moving.
        animator.SetBool("SPECIAL", true);
        Walk(animator, 1f, 0.8f);
        Assert.Equal(("Moving", "ai/Greeting1"), (animator.StateName(PersonController.Body), animator.StateName(PersonController.ArmsLayer)));
    }

    [Fact]
    public void Jumping_ends_on_the_ground()
    {
        using var world = SilentWorld();
        var animator = Person(world);
        var seen = new List<string>();
        // Steps the world itself instead of calling world.Run, so that it can look at the state
        // after each step and note short ones too. A name is added only when it differs from the
        // last one noted, which leaves the plain order of states.
        void Run(float seconds)
        {
            for (float t = 0f; t < seconds; t += 0.02f)
            {
                world.Step(0.02f);
                if (seen.LastOrDefault() != animator.StateName())
                {
                    seen.Add(animator.StateName());
                }
            }
        }

        animator.SetBool("Jumping", true);
        Run(0.2f);
        animator.SetBool("OnGround", false);
        Run(0.6f);
        // Jumping ends while the body is still in the air. Ground contact returns only 0.4 s
        // later, so Fall and Land both get their turn before Moving.
        animator.SetBool("Jumping", false);
        Run(0.4f);
        animator.SetBool("OnGround", true);
        Run(1f);
        Assert.Equal(["Jump", "Fall", "Land", "Moving"], seen);
    }

    [Fact]
    public void On_a_step_each_foot_stands_at_its_own_height()
    {
        using var world = SilentWorld();
        var person = Person(world).Object;
        // The top of this box is at height 0 and it covers x from 0 to 1, so it lies under one
        // foot only. The floor's top is at -0.65 + 0.5 = -0.15, which is where the other foot has
        // to reach.
        world.Create("step").Add<BoxCollider>(b => (b.Size, b.Center) = (new(1f, 1f, 1f), new(0.5f, -0.5f, 0f)));
        world.Create("floor").Add<BoxCollider>(b => (b.Size, b.Center) = (new(9f, 1f, 9f), new(0f, -0.65f, 0f)));
        world.Run(1.5f);
        var bones = person.Get<Skeleton>()!;
        Assert.Equal(0.15f, bones["RightFoot"]!.Position.Y - bones["LeftFoot"]!.Position.Y, 0.01f);
        // A standing foot bone is expected 0.07 above the ground under it, here at -0.08.
        Assert.Equal(-0.15f + 0.07f, bones["LeftFoot"]!.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.1f)]
    [InlineData(0.2f)]
    [InlineData(0.3f)]
    public void Thighs_lie_on_the_seat_and_feet_hang_over_the_ground(float style)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        world.Create("floor").Add<BoxCollider>(b => (b.Size, b.Center) = (new(9f, 1f, 9f), new(0f, -0.5f, 0f)));
        animator.SetFloat(PersonController.SittingStyleParameter, style);
        animator.SetBool("SitPose1", true);
        world.Run(2f);
        Assert.Equal("Sit", animator.StateName());
        var bones = animator.Object.Get<Skeleton>()!;
        foreach (string side in new[] { "Right", "Left" })
        {
            // The floor's top is at 0, so these are heights above the ground. Whatever the style,
            // the Leg bones have to be 2 to 6 cm above the seat and the toes 2.5 to 15 cm above
            // the floor.
            Assert.InRange(bones[side + "Leg"]!.Position.Y, Movements.SeatHeightMetres + 0.02f, Movements.SeatHeightMetres + 0.06f);
            Assert.InRange(bones[side + "ToeBase"]!.Position.Y, 0.025f, 0.15f);
        }
    }

    [Theory]
    [InlineData(0.12f)]
    [InlineData(-0.001f)]
    public void People_kneel_on_a_low_seat_and_keep_their_way_of_sitting_for_chairs(float high)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        world.Create("floor").Add<BoxCollider>(b => (b.Size, b.Center) = (new(9f, 1f, 9f), new(0f, -0.5f, 0f)));
        // Set before sitting down and read again after standing up: a low seat may change how the
        // person sits, but the chosen value has to be there afterwards.
        animator.SetFloat(PersonController.SittingStyleParameter, 0.2f);
        var cushion = world.Create("cushion");
        cushion.Transform.Position = new Vector3(0f, high, 0.4f);
        var sitter = animator.Object.GetOrAdd<Sitter>();
        // SitDown reports whether the seat was taken. Without this check a refused seat would only
        // show up later, as puzzling bone heights.
        Assert.True(sitter.SitDown(cushion.Add<Seat>()));
        world.Run(3f);
        var bones = animator.Object.Get<Skeleton>()!;
        Assert.InRange(bones["RightLeg"]!.Position.Y, high - 0.02f, high + 0.06f);
        Assert.InRange(bones["RightToeBase"]!.Position.Y, -0.05f, 0.2f);
        sitter.StandUp();
        world.Run(2f);
        Assert.False(sitter.IsSeated);
        Assert.Equal(0.2f, animator.GetFloat(PersonController.SittingStyleParameter));
    }

    [Theory]
    [InlineData("sit-ground")]
    [InlineData("scrub")]
    [InlineData("crawl-wait")]
    public void Hands_that_support_the_body_lie_on_the_ground(string movement)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        // Started by name and without blending, so that no other pose is mixed into the measured
        // one. There is no floor collider here: the hands are compared with height 0, and may be
        // between 0.004 and 0.044.
        animator.Play(movement, blend: 0f);
        world.Run(0.6f);
        var bones = animator.Object.Get<Skeleton>()!;
        Assert.Equal(0.024f, bones["RightHand"]!.Position.Y, 0.02f);
        Assert.Equal(0.024f, bones["LeftHand"]!.Position.Y, 0.02f);
    }

    [Fact]
    public void A_foot_that_supports_the_body_does_not_slide()
    {
        using var world = SilentWorld();
        var person = Person(world).Object;
        world.Create("floor").Add<BoxCollider>(b => (b.Size, b.Center) = (new(90f, 1f, 90f), new(0f, -0.5f, 0f)));
        var toes = new[] { "RightToeBase", "LeftToeBase" }.Select(n => person.Get<Skeleton>()![n]!).ToArray();
        var last = new Vector3[2];
        var (slid, stood) = (0f, 0);
        // Speed in metres a second, turn in degrees a second, and duration in seconds. The rows
        // cover standing, walking, walking in a curve, running, stopping and turning on the spot,
        // one after the other on the same body, so the changes between them are measured as well.
        foreach (var (speed, turn, seconds) in new[] { (0f, 0f, 0.5f), (1.6f, 0f, 1f), (1.6f, 90f, 1f), (4.8f, 0f, 1f), (0f, 0f, 1f), (0f, 90f, 1f) })
        {
            for (float t = 0f; t < seconds; t += 0.02f)
            {
                person.Transform.Rotation *= Angles.ToRotation(0f, turn * 0.02f, 0f);
                person.Transform.Position += person.Transform.Forward * (speed * 0.02f);
                world.Step(0.02f);
                for (int i = 0; i < 2; i++)
                {
                    var now = toes[i].Position;
                    // A toe counts as standing only if it was low both before and after the step.
                    // The larger of the two heights decides, so steps in which the foot is lifted
                    // or put down stay out of the sum.
                    if (MathF.Max(now.Y, last[i].Y) < 0.0265f)
                    {
                        stood++;
                        slid += ((now - last[i]) with { Y = 0f }).Length();
                    }

                    last[i] = now;
                }
            }
        }

        // Guards the average below: a foot that is hardly ever low would give a small sum without
        // proving anything. Two feet over 5.5 s of steps of 0.02 s give about 550 chances.
        Assert.True(stood > 100);
        // Sliding distance divided by standing time, so the limit is an average of 0.1 metres a
        // second.
        Assert.InRange(slid / (stood * 0.02f), 0f, 0.1f);
    }

    [Theory]
    [InlineData(12)]
    [InlineData(120)]
    public void Knees_give_way_to_a_landing_and_come_to_rest_at_any_number_of_pictures_a_second(int pictures)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        world.Create("floor").Add<BoxCollider>(b => (b.Size, b.Center) = (new(9f, 1f, 90f), new(0f, -0.5f, 0f)));
        var pelvis = animator.Object.Get<Skeleton>()!["PelvisRoot"]!;
        // Lets the body sink from the given height at 5 metres a second while it moves forward,
        // and returns the lowest height of the pelvis on the way. From 3 m it touches the ground
        // after 0.6 s, so a run of 1.5 s includes the landing and what follows. OnGround is set
        // before each step to fit the height.
        float Lowest(float seconds, float speed, float from)
        {
            float lowest = 1f;
            for (float t = 0f; t < seconds; t += 1f / pictures)
            {
                float height = MathF.Max(0f, from - (5f * t));
                animator.SetBool("OnGround", height == 0f);
                animator.Transform.Position = new Vector3(0f, height, animator.Transform.Position.Z + (speed / pictures));
                world.Step(1f / pictures);
                lowest = MathF.Min(lowest, pelvis.Position.Y);
            }

            return lowest;
        }

        float standing = Lowest(1f, 0f, from: 0f);
        float running = Lowest(1f, 3f, from: 0f);
        // The landing has to press the pelvis 1 to 15 cm below its lowest point in an ordinary run
        // at the same speed.
        Assert.InRange(running - Lowest(1.5f, 3f, from: 3f), 0.01f, 0.15f);
        // The result is dropped on purpose: this second only lets the body calm down, so that the
        // next one measures rest and can be compared with the standing height from the start.
        Lowest(1f, 0f, from: 0f);
        Assert.Equal(standing, Lowest(1f, 0f, from: 0f), 0.01f);
    }

    [Theory]
    [InlineData(0f)]
    [InlineData(0.9f)]
    [InlineData(1.5f)]
    [InlineData(3.4f)]
    [InlineData(4.6f)]
    public void The_legs_match_the_speed_of_the_body(float speed)
    {
        using var world = SilentWorld();
        var animator = Person(world);
        Walk(animator, speed, 1.5f);
        Assert.Equal(speed, animator.GroundVelocity.Z, 0.15f);
    }

    /// <summary>An animator reports its faults only in the log.</summary>
    private static World SilentWorld() => new(log: new Log { Write = static line => Assert.Fail(line) });

    /// <summary>
    /// Moves the transform before each step and sets no parameter, so the animator can learn the
    /// speed only from the change of position.
    /// </summary>
    private static void Walk(Animator animator, float speed, float seconds)
    {
        for (float t = 0f; t < seconds; t += 0.02f)
        {
            animator.Transform.LocalPosition += animator.Transform.Forward * (speed * 0.02f);
            animator.World.Step(0.02f);
        }
    }

    private static Animator Person(World world)
    {
        var person = world.Create("person");
        HumanSkeleton.Build(person);
        return PersonController.AddTo(person);
    }
}
