/*
 * Keeps a student standing as a picture model, with a movement or pose, a size and a place that
 * callers set. Begin asks the student's Mind to run Stand, which notes the scale, waits for a
 * halt, sets IsReady and then keeps the chosen movement going until the engagement ends. Play,
 * Rest and Take change Movement and PoseId, and Stand reads Movement again each frame. Begin has
 * to come before sizing, because Size and Grow work from the scale that Stand noted.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>Lets a student pose for a picture until the player ends it. Then the student's day goes on.</summary>
public sealed class PhotoModel : Component
{
    public const float SmallestSizeFactor = 0.3f, LargestSizeFactor = 1.6f;

    private const float StandingMetresPerSecond = 0.1f;

    private const float SpacingMetres = 0.85f;

    private static readonly Engagement ModelEngagement = new("models", Bars.Walking | Bars.Posture, Bars.Walking | Bars.Posture | Bars.Talking);

    private static readonly SaveSlots<PhotoRole> SavedRoles = new("photo-models");

    /// <summary>
    /// The scale before any sizing, noted at the start of Stand. Size factors are relative to it,
    /// and the end of Stand restores it.
    /// </summary>
    private Vector3 _ownSize;

    /// <summary>The chosen movement; empty for a pose or none.</summary>
    public string Movement { get; private set; } = "";

    /// <summary>Number of the student's present pose in the online library; 0 if it isn't from there.</summary>
    public long PoseId { get; private set; }

    public bool IsOn => Engagements.Of(Object).Does(ModelEngagement);

    public bool IsStill
    {
        get => Editor.IsStill;
        set
        {
            if (value)
            {
                Editor.Freeze();
            }
            else
            {
                Editor.Release();
            }
        }
    }

    /// <summary>The student's last movement or pose, even from another map or an earlier game; null for none.</summary>
    public PhotoRole? Last => SavedRoles.Load(Object.Name) is { IsWhole: true } role ? role : null;

    /// <summary>Whether the student stands still for the picture.</summary>
    public bool IsReady { get; private set; }

    public float Size
    {
        // Before Stand has first run, _ownSize is zero, so the factor is a plain 1 until the
        // student is ready.
        get => IsReady ? Transform.LocalScale.X / _ownSize.X : 1f;
        set => Transform.LocalScale = _ownSize * Math.Clamp(value, SmallestSizeFactor, LargestSizeFactor);
    }

    private PoseEditor Editor => Object.GetOrAdd<PoseEditor>();

    private Animator Animator => Object.Get<Animator>()!;

    /// <summary>
    /// Checking IsOn first keeps a repeated call from running Stand again, which would note an
    /// already changed scale as the student's own. Stand() only creates the iterator; its body runs
    /// once it is stepped. Without a Mind the result is false.
    /// </summary>
    public bool Begin() => IsOn || Object.Get<Mind>()?.Ask(ModelEngagement, Stand()) == true;

    public void LetGo() => Engagements.Of(Object).End(ModelEngagement);

    public void Play(string movement)
    {
        IsStill = false;
        (Movement, PoseId) = (movement, 0);
        Animator.Play(movement);
        Remember(new PhotoRole { AnimationKey = movement });
    }

    /// <summary>
    /// Movement is emptied before the moving state plays, as Stand would otherwise see that state
    /// and start the movement again. Nothing is remembered here, so Last still gives the earlier
    /// role.
    /// </summary>
    public void Rest()
    {
        IsStill = false;
        (Movement, PoseId) = ("", 0);
        Animator.Play(PersonController.MovingState, blend: 0.4f);
    }

    /// <summary>
    /// The empty Movement keeps Stand from starting an earlier movement over the pose.
    /// </summary>
    public void Take(KeptPose pose, long id = 0)
    {
        (Movement, PoseId) = ("", id);
        pose.Show(Editor);
        Remember(new PhotoRole { CustomPoseId = id, Pose = pose });
    }

    public void Take(PhotoRole role)
    {
        if (role.Pose is { } pose)
        {
            Take(pose, role.CustomPoseId);
        }
        else
        {
            Play(role.AnimationKey);
        }
    }

    public void Turn(float degrees) => Transform.LocalRotation *= Angles.ToRotation(0f, degrees, 0f);

    public void Step(float metres) => Transform.Position += Transform.Forward * metres;

    /// <summary>
    /// Tells whether the size changed noticeably, so that a caller can notice the limit. From 1.5,
    /// growing by 0.25 is cut to 1.6 and gives true; the next call gives false.
    /// </summary>
    public bool Grow(float by)
    {
        float now = Transform.LocalScale.X / _ownSize.X, then = Math.Clamp(now + by, SmallestSizeFactor, LargestSizeFactor);
        Transform.LocalScale = _ownSize * then;
        return MathF.Abs(then - now) > 0.001f;
    }

    public void Come(Vector3 place, Transform view)
    {
        var left = Vector3.Normalize(view.Right with { Y = 0f }) * -SpacingMetres;
        // Steps left at least once, so the student never lands on the given place itself, and
        // again while another engaged model is nearer than 0.85 * 0.7 = 0.595 m. With one model
        // 0.85 m to the left, the next goes to 1.7 m.
        do
        {
            place += left;
        }
        while (World.All<PhotoModel>().Any(m => m != this && m.IsOn && Vector3.Distance(m.Transform.Position, place) < SpacingMetres * 0.7f));
        Transform.Position = place;
        LookAt(Transform, view.Position);
    }

    public void Face(Transform other)
    {
        LookAt(Transform, other.Position);
        LookAt(other, Transform.Position);
    }

    protected override void OnLateFrame(float seconds)
    {
        if (!IsReady)
        {
            return;
        }

        foreach (PhotoModel other in World.Live<PhotoModel>())
        {
            if (other != this && other.IsReady)
            {
                GiveWay(other.Object);
            }
        }

        if (Avatar.Own(World) is { } player)
        {
            GiveWay(player.Object);
        }
    }

    private void GiveWay(SceneObject other) => new Sidestep(Object, Object.Get<Skeleton>()!, Sidestep.ArmInArmMetres).MoveAwayFrom(other);

    private static void LookAt(Transform who, Vector3 at)
    {
        var way = (at - who.Position) with { Y = 0f };
        // Within about 3 cm, measured level, there is no usable direction, so the rotation stays
        // as it is.
        if (way.LengthSquared() > 0.001f)
        {
            who.Rotation = Angles.Look(way);
        }
    }

    private void Remember(PhotoRole role) => SavedRoles.SaveIfPossible(Object.Name, role);

    private IEnumerable<Wait> Stand()
    {
        _ownSize = Transform.LocalScale;
        yield return Wait.Until(() => Animator.GetFloat(PaceMeter.Pace) < StandingMetresPerSecond);
        IsReady = true;
        try
        {
            while (true)
            {
                // Being back in the moving state means that the movement has run out, so it is
                // started again.
                if (Movement.Length > 0 && Animator is { Enabled: true } && Animator.StateName() == PersonController.MovingState)
                {
                    Animator.Play(Movement);
                }

                yield return Wait.Frame;
            }
        }
        finally
        {
            // The loop above has no exit of its own, so this runs when the iterator is disposed or
            // fails. The object may be destroyed by then, and its components are left alone in
            // that case.
            IsReady = false;
            if (!Object.IsDestroyed)
            {
                Editor.Release();
                Transform.LocalScale = _ownSize;
                Animator.Play(PersonController.MovingState, blend: 0.4f);
                ComeBack();
            }
        }
    }

    /// <summary>Moves a student who can't walk back, for example from a roof, to a free place near the player.</summary>
    private void ComeBack()
    {
        if (World.Get<Navigation>() is { IsReady: true } ground && !ground.NearestPoint(Transform.Position, out _) && Avatar.Own(World) is { } player)
        {
            Transform.Position = Acts.FreeSpot(World, player.Transform.Position, SpacingMetres * 4f);
        }
    }
}
