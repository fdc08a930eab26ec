/*
 * Fills the body layer of the people's state machine with states, the movements they play and the
 * conditions for changing between them. AddBody runs once for the shared controller and calls the
 * helpers for gestures, sitting, crawling and jumping in a fixed order, which decides who wins
 * when several conditions hold together. Movement on foot is blended by the speeds that PaceMeter
 * measures, and the style tables turn a style's number into a movement.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

public static partial class PersonController
{
    // The animator's parameters hold a tenth of a style's number.
    private static readonly (int Style, string Idle)[] Idles =
    [
        (0, "idle"), (2, "idle-2"), (3, "idle-3"), (4, "idle-4"), (5, "idle-5"), (6, "idle-6"), (7, "idle-7"), (8, "idle-8"),
        (9, "idle-ready"), (10, "idle-10"), (11, "idle-11"), (12, "idle-12"), (13, "idle-13"), (14, "idle-14"),
        (15, "idle-15"), (16, "idle-16"), (20, "drag"), (21, "push-wait"),
        (23, "guitar"), (24, "violin"), (25, "sing"), (26, "drum"),
    ];

    /// <summary>
    /// Styles without an entry play the nearest one: style 5 arrives as 0.5, which is closer to 0.4
    /// than to 0.7, so it walks as "walk-4".
    /// </summary>
    private static readonly (int Style, string Walk)[] Walks =
        [(0, "walk"), (2, "walk-2"), (3, "walk-3"), (4, "walk-4"), (7, "walk-7"), (20, "drag-walk"), (21, "push-walk")];

    private static readonly (int Style, string Run)[] Runs =
    [
        (0, "run"), (2, "run-2"), (3, "run-3"), (4, "run-4"), (5, "run-5"), (6, "run-6"), (7, "run-7"), (8, "run-8"),
        (9, "run-9"), (20, "drag-walk"), (21, "push-walk"),
    ];

    /// <summary>
    /// Styles 0 to 3 are the ones that ChairStyleCount counts, and style 9 matches KneelingStyle,
    /// so these change together.
    /// </summary>
    private static readonly (int Style, string Sitting)[] Seats = [(0, "sit"), (1, "sit-2"), (2, "sit-3"), (3, "sit-4"), (9, "sit-kneel")];

    /// <summary>Adds the states in order of importance: an earlier one interrupts a later one.</summary>
    private static void AddBody(AnimatorLayer body)
    {
        var onFoot = OnFoot();
        // Has to be the first state of the layer, because Hold returns to the first key of States.
        body.Add(MovingState, onFoot).PaceParameter = PaceMeter.Pace;
        body.Go(null, MovingState, "RESET_POSE");

        body.Add("KnockOut", Play("knock-out"));
        // Die is still on in this state, so the entry into KnockOut would match again;
        // ContinuedState ties the two together.
        body.Add("MakeRagDoll", Play("knocked-out")).ContinuedState = "KnockOut";
        body.Add("GetUp", Play("get-up"));
        body.Go(null, "KnockOut", "Die", 0.1f);
        body.Go("KnockOut", "MakeRagDoll", after: 1f);
        body.GoUnless("MakeRagDoll", "GetUp", "Die");
        body.GoUnless("KnockOut", "GetUp", "Die", after: 1f);
        body.Go("GetUp", MovingState, after: 1f);

        Hold(body, "Hit", "float-hit", "ai/Power/GetHit", 0.1f);
        Hold(body, "Drive", "drive", "action/Drive");
        Hold(body, "Ride", "ride", "RidingHorseIdle");
        Hold(body, "Carried", "piggyback-ride", "action/CarryB");
        Hold(body, "Slide", "slide", "action/Slide");
        Hold(body, "Cradled", "cradled", "action/CradleB");
        body.Add(StreamedState, new ClipMotion(StreamedSlot, static () => Movements.Get("idle"))).SpeedParameter = "Stream/AnimSpeed";
        body.Go(null, StreamedState, "Stream/Anim");
        body.GoUnless(StreamedState, MovingState, "Stream/Anim");

        Hold(body, "FlyUp", "fly-up", "ai/flyingUp");
        Hold(body, "FlyDown", "fly-down", "ai/flyingDown");
        HoldBlend(body, "Fly", "ai/flying", "fly-wait", "fly", FullFlightMetresPerSecond);
        HoldBlend(body, "Swim", "Swimming", "float", "swim");

        // Has to precede Action: with the katana equipped both conditions hold, and the plain
        // punch would otherwise win.
        Hold(body, SwingState, "swing", "Action & EquippedWithKatana", 0.08f);
        Hold(body, "Action", "punch", "Action", 0.08f);
        Hold(body, "Punch", "punch", "action/Punch", 0.08f);
        Hold(body, "ThrowA", "throw", "action/ThrowA", 0.1f);
        Hold(body, "ThrowB", "hit", "action/ThrowB", 0.08f);
        Hold(body, "ThrowShoe", "throw", "action/ThrowShoe", 0.1f);
        Hold(body, "SpellCast", "cast", "action/SpellCast", 0.1f);
        Hold(body, "EnergyBlast", "gather-power", "ai/EnergyBlast");
        Hold(body, "PowerThrow", "cast", "ai/Power/Throw", 0.1f);
        Hold(body, "PickAxe", "chop", "ai/PickAxe", 0.1f);
        Hold(body, "AnyAction", "catch", "ai/AnyAction = 1", 0.1f);
        Hold(body, "JumpAttack", "jump-kick", "JumpAttack", 0.1f);
        Hold(body, "Teleport", "vanish", "ai/Teleport", 0.1f);
        Hold(body, "Attack", "punch-2", "vw/attackA", 0.08f);
        Hold(body, "Block", "block", "vw/block", 0.1f);

        AddGestures(body);
        AddSitting(body);
        Hold(body, "Scrub", "scrub", "CleaningWithSponge", 0.5f);
        AddCrawling(body);
        Hold(body, "Wipe", "wipe", "Sponge & Pace < 0.3");
        AddJumping(body, onFoot);
        // Comes after the gestures, whose conditions also need SPECIAL, so the wave is left for
        // when no gesture's own parameter is on.
        Hold(body, "Special", "wave", "SPECIAL & " + StillCondition);
        AddAllMovements(body, MovingState, StillCondition);
    }

    /// <summary>
    /// Places movements by metres a second, forward first, then to the right. At 2 forward, midway
    /// between 1.6 and 2.4, the hurried walk mixes with the jog.
    /// </summary>
    private static BlendMotion OnFoot()
    {
        var turning = Play("turn");
        // At a quarter turn a second, either way, the turning movement plays fully; at slower
        // turns it mixes with the idle style.
        var standing = new BlendMotion(PaceMeter.Turn).Add(-1f, turning).Add(0f, Styles("ai/MyIdle", Idles)).Add(1f, turning);
        return new BlendMotion(PaceMeter.Forward, PaceMeter.Right)
            .Add(0f, standing)
            .Add(0.5f, Styles("ai/MyWalking", Walks))
            .Add(0.9f, Styles("ai/MyWalking", Walks))
            .Add(1.6f, Styles("ai/MyWalking", Walks, Movements.FastSuffix))
            .Add(2.4f, Play("jog"))
            .Add(3.4f, Styles("ai/MyRunning", Runs))
            .Add(4.9f, Styles("ai/MyRunning", Runs, Movements.FastSuffix))
            .Add(-0.6f, Play("walk-back"))
            .Add(0f, 0.5f, Play("walk-right"))
            .Add(0f, -0.5f, Play("walk-left"));
    }

    private static BlendMotion Styles(string parameter, (int Style, string Movement)[] all, string hurried = "")
    {
        var styles = new BlendMotion(parameter) { PlaysNearestOnly = true };
        foreach (var (style, movement) in all)
        {
            // Style 7 lands at 0.7, as the parameters hold tenths. A style without a hurried
            // variant falls back to its normal movement and so keeps its point.
            styles.Add(style / 10f, Play(Movements.Names.Contains(movement + hurried) ? movement + hurried : movement));
        }

        return styles;
    }

    /// <summary>
    /// Differs from Hold in that it sets no least number of rounds, so the state can end as soon as
    /// its condition does.
    /// </summary>
    private static void HoldBlend(AnimatorLayer layer, string state, string when, string waiting, string going, float from = FullMotionMetresPerSecond)
    {
        layer.Add(state, WaitOrGo(waiting, going, from)).PaceParameter = PaceMeter.Pace;
        layer.Go(null, state, when, 0.3f);
        layer.GoUnless(state, MovingState, when, 0.3f);
    }

    private static BlendMotion WaitOrGo(string waiting, string going, float from = FullMotionMetresPerSecond) =>
        new BlendMotion(PaceMeter.Pace).Add(0f, Play(waiting)).Add(from, Play(going));

    private static void AddGestures(AnimatorLayer body)
    {
        var dances = new BlendMotion("ai/MyDances") { PlaysNearestOnly = true };
        // Gives 31 points from 0 to 3.0. The remainder wraps around the list: with 20 dances, 2.0
        // plays the first one again.
        for (int i = 0; i <= 30; i++)
        {
            dances.Add(i / 10f, Play(Movements.Dances[i % Movements.Dances.Length].Name));
        }

        Add(Gesture.DanceParameter, dances, GestureKind.Body, 0f);
        // Gestures of the kind Arms get a state here too, for people who stand still; AddArms
        // plays them for those who walk or sit.
        foreach (var g in Gesture.All)
        {
            Add(g.Parameter, Play(g.Movement), g.Kind, LeastRounds(g.Movement));
        }

        void Add(string parameter, AnimatorMotion motion, GestureKind kind, float rounds)
        {
            string on = $"SPECIAL & {parameter}";
            float blend = kind == GestureKind.Ground ? 0.6f : 0.25f;
            body.Add(parameter, motion);
            body.Go(null, parameter, kind == GestureKind.Moving ? on : $"{on} & {StillCondition}", blend);
            body.GoUnless(parameter, MovingState, on, blend, rounds);
            if (kind != GestureKind.Moving)
            {
                // Sets no least number of rounds, so walking off or sitting down cuts the gesture
                // short.
                body.GoUnless(parameter, MovingState, StillCondition);
            }

            // Looping movements have 0 rounds and repeat by themselves. For the others the pause
            // is 0.3 of their length: a movement of 2 seconds starts again after 2.6.
            if (rounds > 0f)
            {
                // While the parameter stays on, the movement repeats after a pause.
                body.Go(parameter, parameter, on, after: 1.3f);
            }
        }
    }

    /// <summary>
    /// SitDown plays through before Sit, and Sit leads to StandUp when SitPose1 goes off. If it
    /// goes off during SitDown already, the person returns to Moving directly.
    /// </summary>
    private static void AddSitting(AnimatorLayer body)
    {
        body.Add("SitDown", Play("sit-down"));
        body.Add(SittingState, Styles(SittingStyleParameter, Seats)).ContinuedState = "SitDown";
        body.Add("StandUp", Play("stand-up"));
        body.Go(null, "SitDown", "SitPose1");
        body.Go("SitDown", SittingState, blend: 0.5f, after: 1f);
        body.GoUnless("SitDown", MovingState, "SitPose1");
        body.GoUnless(SittingState, "StandUp", "SitPose1");
        body.Go("StandUp", MovingState, after: 1f);
        body.Go("StandUp", MovingState, "Pace > 0.3");
    }

    /// <summary>
    /// Squatting is one held state, while crawling has its own way down and up. The two entries
    /// differ in Squats, so they can't match together.
    /// </summary>
    private static void AddCrawling(AnimatorLayer body)
    {
        body.Add("GetDown", Play("get-down"));
        body.Add("Crawl", WaitOrGo("crawl-wait", "crawl"));
        body.Add("GetOff", Play("get-off"));
        body.States["Crawl"].ContinuedState = "GetDown";
        body.States["Crawl"].PaceParameter = PaceMeter.Pace;
        body.Add("Squat", Play("crouch"));
        body.Go(null, "Squat", $"Crawling & {SquatsParameter}", 0.25f);
        body.Go(null, "GetDown", $"Crawling & !{SquatsParameter}", 0.1f);
        body.Go("GetDown", "Crawl", after: 1f);
        body.GoUnless("GetDown", MovingState, "Crawling", 0.3f);
        body.GoUnless("Squat", MovingState, "Crawling", 0.25f);
        body.GoUnless("Crawl", "GetOff", "Crawling", 0.1f);
        body.Go("GetOff", MovingState, after: 1f);
    }

    private static void AddJumping(AnimatorLayer body, AnimatorMotion onFoot)
    {
        body.Add("Jump", StillOrRunning("jump", "leap")).ContinuedState = GapState;
        body.Add(GapState, onFoot).PaceParameter = PaceMeter.Pace;
        body.Add("Fall", StillOrRunning("fall", "leap-down")).ContinuedState = GapState;
        body.Add("Land", Play("land"));
        body.Go(null, "Jump", "Jumping", 0.12f);
        body.Go(null, GapState, "!OnGround");
        body.GoUnless("Jump", "Fall", "Jumping");
        body.Go(GapState, MovingState, "OnGround");
        // Gap has to last 0.2 rounds before the fall shows. Where the ground returns sooner, the
        // transition above leads back to Moving.
        body.Go(GapState, "Fall", blend: 0.25f, after: 0.2f);
        // Comes before the plain landing, which would match as well: a person faster than 1.2
        // metres a second moves on without Land.
        body.Go("Fall", MovingState, "OnGround & Pace > 1.2", 0.14f);
        body.Go("Fall", "Land", "OnGround", 0.06f);
        body.Go("Land", MovingState, "Pace > 0.3", after: 0.3f);
        body.Go("Land", MovingState, after: 1f);
    }

    /// <summary>
    /// At 1.7 metres a second, midway between the two points, both movements have a share.
    /// </summary>
    private static BlendMotion StillOrRunning(string still, string running) =>
        new BlendMotion(PaceMeter.Pace).Add(1f, Play(still)).Add(2.4f, Play(running));
}
