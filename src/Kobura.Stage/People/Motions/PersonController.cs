/*
 * Builds the one animator controller that people share, and equips a person to use it. The first
 * use of Shared runs Build, which declares the parameters and then adds four layers: the whole
 * body, the arms, recoil and sway. AddTo attaches the components and the controller; from then on
 * parameters set on the person's own Animator choose the states. Hold, AddShaking and
 * AddAllMovements hold the transition patterns that the layers have in common.
 */
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>
/// The state machine of all people. Every movement is also a state of its own name in the layers <see cref="Body"/> and <see cref="ArmsLayer"/>,
/// so that <c>animator.Play("clap")</c> plays it.
/// </summary>
public static partial class PersonController
{
    /// <summary>
    /// The layer numbers follow the order of the AddLayer calls in Build, so a layer inserted there
    /// shifts the numbers after it.
    /// </summary>
    public const int Body = 0;

    public const int ArmsLayer = 1;

    /// <summary>The layer's weight sets how far the upper body jumps with a shot.</summary>
    public const int RecoilLayer = 2;

    public const int SwayLayer = 3;

    /// <summary>Standing, walking and running.</summary>
    public const string MovingState = "Moving";

    /// <summary>Walking where the ground is lower for a moment, as on stairs.</summary>
    public const string GapState = "Gap";

    public const string SwingState = "ActionKatana";

    /// <summary>
    /// Has no motion of its own, which leaves the arms to the body layer.
    /// </summary>
    public const string FreeArmsState = "Free";

    public const string StreamedState = "Streamed";

    /// <summary>Makes people squat instead of crawl.</summary>
    public const string SquatsParameter = "Squats";

    public const string SittingState = "Sit";

    /// <summary>A tenth of the style's number. Set it before the person sits down.</summary>
    public const string SittingStyleParameter = "ai/MySitting";

    internal const int ChairStyleCount = 4;

    public const float KneelingStyle = 0.9f;

    private const float FullMotionMetresPerSecond = 0.5f, FullFlightMetresPerSecond = 2.4f;

    /// <summary>The clip that streamed animations replace.</summary>
    public const string StreamedSlot = "STREAMING_ASSET_ANIMATION";

    /// <summary>
    /// Sitting is excluded separately, because a seated person has no pace either and would
    /// otherwise count as standing still.
    /// </summary>
    private const string StillCondition = "Pace < 0.3 & !SitPose1";

    private static readonly Lazy<AnimatorController> LazyShared = new(Build);

    public static AnimatorController Shared => LazyShared.Value;

    public static Animator AddTo(SceneObject person)
    {
        person.GetOrAdd<NaturalPose>();
        person.GetOrAdd<PaceMeter>();
        person.GetOrAdd<Leaning>();
        person.GetOrAdd<PlantedFeet>();
        person.GetOrAdd<Attention>();
        var animator = person.GetOrAdd<Animator>();
        animator.Controller = Shared;
        // While OnGround is off, the body layer goes to Gap and then to Fall, so a new person
        // begins on the ground.
        animator.SetBool("OnGround", true);
        animator.SetFloat("Stream/AnimSpeed", 1f);
        return animator;
    }

    private static AnimatorController Build()
    {
        // Build doesn't wait for this thread. Play hands over a function that gets the clip later,
        // so the states can be set up before the movements are ready.
        new Thread(Movements.Prepare) { IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
        var controller = new AnimatorController();
        AddParameters(controller.Parameters);
        // Limits arms, recoil and sway to the upper body, so that the legs go on with the body
        // layer.
        var upper = new BoneMask("Spine1");
        AddBody(controller.AddLayer("Body"));
        AddArms(controller.AddLayer("Arms", upper));
        // With a weight of 0 the shaking doesn't show until the layer's weight is raised.
        AddShaking(controller.AddLayer("Recoil", upper, weight: 0f), "shoot", "ai/shoot/shootRifle", "ai/MyShootingRecoilSpeed");
        AddShaking(controller.AddLayer("Sway", upper, weight: 0f), "sway", "ai/MyShootingNoise > 0", "ai/MyShootingNoise");
        return controller;
    }

    private static ClipMotion Play(string movement) => new(movement, () => Movements.Get(movement));

    /// <summary>
    /// Conditions and blends name these parameters in plain text, so a new name here has to be
    /// changed there as well.
    /// </summary>
    private static void AddParameters(AnimatorParameters to)
    {
        to.Add(
            AnimatorParameterKind.Float, "Forward", "Turn", PaceMeter.Pace, PaceMeter.Forward,
            PaceMeter.Right, PaceMeter.Turn, "ai/MyIdle", "ai/MyWalking", "ai/MyRunning", SittingStyleParameter,
            "vw/MyIdle", "vw/MyWalking", "vw/MyRunning", "ai/MyDances", "ai/MyShooting", "ai/MyShootingPosition",
            "ai/MyShootingNoise", "ai/MyShootingRecoilSpeed", "Stream/AnimSpeed");
        to.Add(AnimatorParameterKind.Bool, "OnGround", "Action", "Sponge", "CleaningWithSponge", "Crawling", SquatsParameter,
            "EquippedWithKatana", "SitPose1", "Die", "Crossbow", "CrossbowAim", "SPECIAL", "isBusy",
            "Swimming", "JumpAttack", "Stream/Anim", "action/CarryA", "action/CarryB", "action/CradleA", "action/CradleB", "action/Slide", "action/Drive", "action/Punch",
            "action/SpellCast", "action/ThrowA", "action/ThrowB", "action/ThrowShoe", "ai/EnergyBlast",
            "ai/Power/GetHit", "ai/Power/Throw", "ai/PickAxe", "Jumping", "RidingHorseIdle", "ai/flying", "ai/flyingUp",
            "ai/flyingDown", "ai/HoldsThing", "ai/Teleport", "equip/Rifle", "equip/Shoot", "ai/shoot/shootRifle", "vw/attackVW",
            "vw/attackA", "vw/block", Gesture.DanceParameter);
        to.Add(AnimatorParameterKind.Bool, Gesture.All.Select(static g => g.Parameter));
        to.Add(AnimatorParameterKind.Int, "ai/AnyAction", "vw/SkillX", "vw/SkillXNext", "vw/Status", "vw/WeaponEquipped");
        to.Add(AnimatorParameterKind.Trigger, "RESET_POSE");
    }

    private static void AddArms(AnimatorLayer arms)
    {
        // Comes first, since Hold returns to the layer's first state.
        arms.Add(FreeArmsState, null);
        // Shooting and aiming come before holding the weapon, whose parameter may stay on
        // meanwhile.
        Hold(arms, "Shoot", "shoot", "equip/Shoot", 0.05f);
        Hold(arms, "Aim", "aim", "CrossbowAim");
        Hold(arms, "Armed", "hold-ready", "Crossbow");
        Hold(arms, "Rifle", "hold-ready", "equip/Rifle");
        Hold(arms, "Carry", "piggyback-carry", "action/CarryA");
        Hold(arms, "Cradle", "cradle", "action/CradleA");
        Hold(arms, "Hands", "carry", "ai/HoldsThing");
        // The two entries work as an "or": the arms gesture plays while the person walks or sits.
        // For someone standing still, the body layer plays it instead.
        foreach (var g in Gesture.All.Where(static g => g.Kind == GestureKind.Arms))
        {
            string on = $"SPECIAL & {g.Parameter}";
            arms.Add(g.Parameter, Play(g.Movement));
            arms.Go(null, g.Parameter, on + " & Pace > 0.3");
            arms.Go(null, g.Parameter, on + " & SitPose1");
            arms.GoUnless(g.Parameter, "Free", on, after: LeastRounds(g.Movement));
            arms.Go(g.Parameter, "Free", StillCondition);
        }

        // Without a condition to hold, walking doesn't end these movements. A looping one gets no
        // way out here and lasts until another state is entered.
        AddAllMovements(arms, "Free", "");
    }

    private static void AddShaking(AnimatorLayer layer, string movement, string when, string speed)
    {
        layer.Add("Still", null);
        layer.Add("Shake", Play(movement)).SpeedParameter = speed;
        layer.Go("Still", "Shake", when, 0.05f);
        layer.GoUnless("Shake", "Still", when, 0.1f, LeastRounds(movement));
    }

    /// <summary>Adds a state that lasts while its condition holds. A movement that doesn't loop also plays to its end.</summary>
    private static void Hold(AnimatorLayer layer, string state, string movement, string when, float blend = 0.2f)
    {
        layer.Add(state, Play(movement));
        layer.Go(null, state, when, blend);
        // The first key is the layer's resting state, Moving or Free, so that state has to be
        // added before any call of Hold.
        layer.GoUnless(state, layer.States.Keys.First(), when, 0.25f, LeastRounds(movement));
    }

    private static void AddAllMovements(AnimatorLayer layer, string then, string holds)
    {
        foreach (string name in Movements.Names)
        {
            layer.Add(name, Play(name));
            if (holds.Length > 0)
            {
                layer.GoUnless(name, then, holds);
            }

            if (!Movements.Loops(name))
            {
                layer.Go(name, then, after: 1f);
            }
        }
    }

    /// <summary>
    /// Used as the earliest moment to leave a state: 0 lets a loop stop anywhere, and 1 lets other
    /// movements finish.
    /// </summary>
    private static float LeastRounds(string movement) => Movements.Loops(movement) ? 0f : 1f;
}
