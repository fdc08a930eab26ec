/*
 * Moves a dummy from the mat to the stretcher with a hook on a turning boom. Work runs the whole
 * cycle as a routine, started by LiftDummy or by OnFrame when somebody brings a dummy to the hook.
 * Both starts test and clear IsFree, so only one cycle runs at a time. Lower and Turn animate
 * single steps by way of Move, and _held is the dummy on the hook until Release.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Npc;

/// <summary>Lifts a practice dummy from the mat in front and lays it onto the stretcher behind.</summary>
public sealed class Crane : Component
{
    private const string Tag = "Crane";

    public const float HookReachMetres = 2f;

    private const float HookNewtonsPerMetre = 7680f;

    private const float GraspMetres = 0.75f;

    private const float RestHeightMetres = 1.15f, PickUpHeightMetres = 0.45f, LiftHeightMetres = 2f, LayDownHeightMetres = 1.1f;

    /// <summary>
    /// Counted from the grasp. The three moves before the release take 1.6 + 2.4 + 1.2 = 5.2
    /// seconds, so the dummy hangs still for about another second.
    /// </summary>
    private const float HoldSeconds = 6.25f;

    /// <summary>
    /// The text is empty while the crane works.
    /// </summary>
    [Listed]
    private static readonly Prompt Start = new(Tag, static (_, it) => it.Get<Crane>() is { IsFree: true } ? "Start the crane" : "", static (_, it) => it.World.Do(new StartCrane()))
    {
        RangeMetres = 2.4f,
        MiddleHeightMetres = 1.1f,
        CostBonus = 0.2f,
    };

    private SceneObject _boom = null!;
    private SceneObject _hook = null!;
    private SceneObject _cable = null!;
    private PracticeDummy? _held;

    public bool IsFree { get; private set; } = true;

    public void LiftDummy()
    {
        if (IsFree)
        {
            // Cleared before the routine starts, so a second call finds the crane busy.
            IsFree = false;
            StartRoutine(Work(isBrought: false));
        }
    }

    protected override void OnWake()
    {
        Object.Tag = Tag;
        CraneShape.Mast.Build(Object);
        _boom = Object.AddChild("Boom", new Vector3(0f, CraneShape.BoomHeightMetres, 0f));
        CraneShape.Boom.Build(_boom);
        // Hook and cable are children of the boom, so turning it swings them along. Their heights
        // are relative to it, hence the subtraction.
        _hook = _boom.AddChild("Hook", new Vector3(0f, RestHeightMetres - CraneShape.BoomHeightMetres, HookReachMetres));
        CraneShape.Hook.Build(_hook);
        _cable = _boom.AddChild("Cable", new Vector3(0f, 0f, HookReachMetres));
        CraneShape.Cable.Build(_cable);
        StretchCable();
    }

    protected override void OnFrame(float seconds)
    {
        // Only a dummy that is being moved starts the crane by itself; one that lies still under
        // the hook waits for the prompt.
        if (IsFree && World.Live<PracticeDummy>().Any(d => d is PracticeDummy { IsMoved: true } dummy && IsAtHook(dummy)))
        {
            IsFree = false;
            StartRoutine(Work(isBrought: true));
        }
    }

    /// <summary>
    /// Height is ignored, so a dummy on the mat counts as well as one held up to the hook.
    /// </summary>
    private bool IsAtHook(PracticeDummy dummy) => ((dummy.Middle - _hook.Transform.Position) with { Y = 0f }).Length() < GraspMetres;

    private IEnumerable<Wait> Work(bool isBrought)
    {
        // A brought dummy is taken at the resting height; otherwise the hook first goes down to
        // the mat.
        if (!isBrought)
        {
            yield return Wait.Run(Lower(PickUpHeightMetres, 0.9f));
        }

        // Chosen only now, since dummies may have moved while the hook went down. With none in
        // reach, the hook just goes back up.
        _held = World.All<PracticeDummy>().Where(IsAtHook).MinBy(d => Vector3.Distance(d.Middle, _hook.Transform.Position));
        if (_held is not null)
        {
            // Dragging ends first, so that the dragger and the hook don't pull at the same dummy.
            Dragging.LetGo(_held);
            _held.Hold("Hips", _hook.Transform, HookNewtonsPerMetre);
            Sound("craneHook");
            double taken = World.Time.Now;
            yield return Wait.Run(Lower(LiftHeightMetres, 1.6f));
            yield return Wait.Run(Turn(180f, 2.4f));
            yield return Wait.Run(Lower(LayDownHeightMetres, 1.2f));
            yield return Wait.Until(() => World.Time.Now >= taken + HoldSeconds);
            Release();
            yield return Wait.Run(Lower(RestHeightMetres, 0.3f));
            // Goes on in the same direction from 180 to 360 degrees, which is the starting
            // position again.
            yield return Wait.Run(Turn(360f, 1.6f));
        }
        else
        {
            yield return Wait.Run(Lower(RestHeightMetres, 0.9f));
        }

        IsFree = true;
    }

    /// <summary>
    /// Frees the dummy if the crane disappears in the middle of a lift.
    /// </summary>
    protected override void OnDestroy() => Release();

    private void Release()
    {
        // Does nothing for an empty hook, so it can be called at any time.
        if (_held is { IsDestroyed: false })
        {
            _held.Release("Hips");
            Sound("craneHook");
        }

        _held = null;
    }

    /// <summary>
    /// Also raises, despite its name: the height is measured from the crane's foot. This isn't an
    /// iterator itself, so the sound and the starting height are taken at the call; call it only
    /// when the previous move has ended.
    /// </summary>
    private IEnumerable<Wait> Lower(float height, float seconds)
    {
        Sound("craneTurns");
        float from = _hook.Transform.LocalPosition.Y, to = height - CraneShape.BoomHeightMetres;
        return Move(seconds, part =>
        {
            _hook.Transform.LocalPosition = _hook.Transform.LocalPosition with { Y = float.Lerp(from, to, part) };
            StretchCable();
        });
    }

    private IEnumerable<Wait> Turn(float yaw, float seconds)
    {
        Sound("craneTurns");
        // Each turn covers half a circle, so the boom must already stand 180 degrees before the
        // given yaw, or it jumps.
        float from = yaw - 180f;
        return Move(seconds, part => _boom.Transform.LocalRotation = Angles.ToRotation(0f, float.Lerp(from, yaw, part), 0f));
    }

    private IEnumerable<Wait> Move(float seconds, Action<float> show)
    {
        for (float t = 0f; t < seconds; t += World.Time.Delta)
        {
            float part = t / seconds;
            // Eases in and out: a quarter of the time gives about 0.16 of the way, half gives 0.5.
            show(part * part * (3f - (2f * part)));
            yield return Wait.Frame;
        }

        // Frames rarely hit the end exactly, so the final position is set here.
        show(1f);
    }

    /// <summary>
    /// The hook hangs below the boom, so its local Y is negative and the minus gives the length.
    /// Call this after each change of the hook's height.
    /// </summary>
    private void StretchCable() => _cable.Transform.LocalScale = new Vector3(1f, -_hook.Transform.LocalPosition.Y, 1f);

    private void Sound(string name) => AudioManagerArchive.Instance.PlayAt(name, _boom.Transform.Position);
}
