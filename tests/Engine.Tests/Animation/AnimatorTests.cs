/*
 * Checks how an Animator blends motions, changes states, mixes layers, raises events and replaces
 * clips. Each test fills an AnimatorController in the callback of a Puppet, runs the puppet's
 * world and reads back bone angles, state names, events or log lines. Most clips come from
 * Puppet.Hold and keep one angle, so an angle in between can only come from blending. The two
 * components declared here listen to clip events and change the pose after the animation.
 */
using Kobura.Engine;
using Xunit;
using Kind = Kobura.Engine.AnimatorParameterKind;

namespace Kobura.EngineTests.Animation;

public sealed class AnimatorTests
{
    /// <summary>
    /// Joins name and argument, so the mark "right" with "!" is heard as "right!" and a mark
    /// without argument as its bare name.
    /// </summary>
    private sealed class Ears : Component, IClipEvents
    {
        public List<string> Heard { get; } = [];

        public void OnClipEvent(string name, string argument) => Heard.Add(name + argument);
    }

    /// <summary>
    /// The motions lie at (0, 0), (1, 0) and (0, 1). Halfway to "run" gives 20 degrees, so "aside"
    /// has no share there, and x = 3 lies beyond the last point and stays at 40.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 0f)]
    [InlineData(0.5f, 0f, 20f)]
    [InlineData(1f, 0f, 40f)]
    [InlineData(3f, 0f, 40f)]
    [InlineData(0f, 1f, -40f)]
    [InlineData(0f, 0.5f, -20f)]
    public void A_blend_mixes_motions_by_the_distance_to_their_points(float x, float y, float degrees)
    {
        using var puppet = new Puppet(c =>
        {
            c.Parameters.Add(Kind.Float, "x", "y");
            c.AddLayer("all").Add("go", new BlendMotion("x", "y")
                .Add(0f, Puppet.Hold("stand", ("Leg", 0f)))
                .Add(1f, Puppet.Hold("run", ("Leg", 40f)))
                .Add(0f, 1f, Puppet.Hold("aside", ("Leg", -40f))));
        });
        puppet.Animator.SetFloat("x", x);
        puppet.Animator.SetFloat("y", y);
        puppet.World.Run(0.1f);
        Assert.Equal(degrees, puppet.XDegrees("Leg"));
    }

    [Fact]
    public void States_change_by_conditions_and_time_and_go_over_smoothly()
    {
        using var puppet = new Puppet(c =>
        {
            c.Parameters.Add(Kind.Bool, "sit", "dead");
            c.Parameters.Add(Kind.Trigger, "hop");
            var layer = c.AddLayer("all");
            layer.Add("stand", Puppet.Hold("stand", ("Leg", 0f)));
            layer.Add("fall", Puppet.Hold("fall", ("Leg", 0f)));
            // "dead" stays set while lying, and its transition starts from any state. Counting
            // "lie" as a continuation of "fall" keeps that transition from starting the fall
            // again.
            layer.Add("lie", Puppet.Hold("lie", ("Leg", 80f))).ContinuedState = "fall";
            layer.Add("sit", Puppet.Hold("sit", ("Leg", 60f)));
            layer.Add("hop", Puppet.Hold("hop", ("Leg", -30f)));
            // A null source means any state.
            layer.Go(null, "fall", "dead");
            layer.Go("fall", "lie", after: 1f);
            layer.Go(null, "sit", "sit", blend: 0.4f);
            layer.GoUnless("sit", "stand", "sit");
            layer.Go("stand", "hop", "hop");
            layer.Go("hop", "stand", after: 1f);
        });
        var animator = puppet.Animator;
        puppet.World.Run(0.1f);
        animator.SetBool("sit", true);
        // Half of the 0.4 seconds of blending have passed, so the leg is near the middle of 0 and
        // 60 degrees.
        puppet.World.Run(0.2f, 0.02f);
        Assert.True(animator.IsInTransition());
        Assert.InRange(puppet.XDegrees("Leg"), 25f, 35f);
        puppet.World.Run(0.4f);
        Assert.Equal((60f, "sit", false), (puppet.XDegrees("Leg"), animator.StateName(), animator.IsInTransition()));

        // Both conditions hold now. "fall" has priority over "sit", and leads on to "lie".
        animator.SetBool("dead", true);
        puppet.World.Run(0.1f);
        Assert.Equal("fall", animator.StateName());
        puppet.World.Run(2.5f);
        Assert.Equal("lie", animator.StateName());

        // "hop" can only be reached from "stand" and with neither "dead" nor "sit" set, so Reset
        // must restore the first state and clear the parameters.
        animator.Reset();
        animator.SetTrigger("hop");
        puppet.World.Run(0.1f);
        // The transition uses up the trigger, so it reads as false although nobody cleared it.
        Assert.Equal(("hop", false), (animator.StateName(), animator.GetBool("hop")));
        puppet.World.Run(1.5f);
        Assert.Equal("stand", animator.StateName());
    }

    [Fact]
    public void A_higher_layer_moves_only_what_its_mask_and_its_clips_name()
    {
        using var puppet = new Puppet(c =>
        {
            c.AddLayer("all").Add("walk", Puppet.Hold("walk", ("Leg", 20f), ("Arm", 20f)));
            // The clip turns the leg by 90 degrees as well, but the mask names only the arm, so
            // the leg keeps the 20 of the lower layer.
            c.AddLayer("arms", new BoneMask("Arm")).Add("wave", Puppet.Hold("wave", ("Leg", 90f), ("Arm", 60f)));
        });
        puppet.World.Run(0.1f);
        Assert.Equal((20f, 60f), (puppet.XDegrees("Leg"), puppet.XDegrees("Arm")));

        puppet.Animator.SetLayerWeight(1, 0.5f);
        puppet.World.Run(0.1f);
        // At half weight the arm is midway between the 20 degrees of "walk" and the 60 of "wave".
        Assert.Equal((20f, 40f), (puppet.XDegrees("Leg"), puppet.XDegrees("Arm")));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.037f)]
    [InlineData(0.25f)]
    public void Events_come_once_in_each_loop(float frame)
    {
        var clip = new Clip("step", loops: true) { Length = 1f };
        clip.Rotate("Leg", 0f, Angles.ToRotation(0f, 0f, 0f));
        clip.Mark(0f, "left");
        clip.Mark(0.5f, "right", "!");
        using var puppet = new Puppet(c => c.AddLayer("all").Add("walk", clip));
        var ears = puppet.Object.Add<Ears>();
        // The world moves on by at most 0.1 seconds a step, so a frame of 0.25 counts as 0.1 here.
        // In 9.9 seconds the marks at 0, 0.5 and so on up to 9.5 make 20 events, and the last step
        // may just reach a 21st at 10.
        for (double t = 0; t < 9.9; t += MathF.Min(frame, 0.1f))
        {
            puppet.World.Step(frame);
        }

        Assert.Equal(Enumerable.Range(0, 20).Select(i => i % 2 == 0 ? "left" : "right!"), ears.Heard.Take(20));
        Assert.InRange(ears.Heard.Count, 20, 21);
    }

    [Fact]
    public void Clips_can_be_replaced_and_unknown_names_are_reported_once()
    {
        using var puppet = new Puppet(c => c.AddLayer("all").Add("show", Puppet.Hold("slot", ("Leg", 10f))));
        // The replacement goes by the name of the clip, "slot", not by that of the state, "show".
        puppet.Animator.Override("slot", Puppet.Hold("other", ("Leg", 50f)));
        puppet.World.Run(0.1f);
        Assert.Equal(50f, puppet.XDegrees("Leg"));

        for (int i = 0; i < 3; i++)
        {
            puppet.Animator.SetBool("nonsense", true);
            puppet.Animator.Play("nowhere");
        }

        Assert.False(puppet.Animator.GetBool("nonsense"));
        // Six calls with two unknown names leave two lines, one for each name. The calls change
        // nothing else.
        Assert.Equal(2, puppet.LogLines.Count);
        Assert.Equal("show", puppet.Animator.StateName());
    }

    [Fact]
    public void Far_characters_keep_their_pace_and_their_late_corrections_do_not_add_up()
    {
        using var puppet = new Puppet(c =>
        {
            var clip = new Clip("turn") { Length = 2f };
            clip.Turn("Leg", 0f, default);
            clip.Turn("Leg", 2f, new(90f, 0f, 0f));
            c.AddLayer("all").Add("turn", clip);
        });
        // The camera is 100 away, so the puppet counts as far.
        puppet.World.Create("eye").Add<Camera>().Transform.Position = new(0f, 0f, -100f);
        puppet.Object.Add<Leaning>();
        puppet.World.Run(2.2f);
        // The clip ends at 90 degrees and Leaning takes off one. If the pose weren't restored
        // before each correction, a degree would be lost in every frame.
        Assert.Equal(89f, puppet.XDegrees("Leg"));
    }

    /// <summary>
    /// Multiplies onto the rotation it finds, so without a fresh pose its corrections would pile
    /// up.
    /// </summary>
    private sealed class Leaning : Component
    {
        protected override void OnLateFrame(float seconds) =>
            Object.Get<Skeleton>()!["Leg"]!.LocalRotation *= Angles.ToRotation(-1f, 0f, 0f);
    }
}
