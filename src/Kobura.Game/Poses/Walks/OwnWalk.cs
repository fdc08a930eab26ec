/*
 * Lays the kept parts of a pose over an avatar's walk. Hold turns a pose into target rotations for
 * single bones, and OnLateFrame blends the bones towards them, with a share that rises and falls
 * over time. Follow does the same for changes that must be slowed down, by waiting for the rate
 * limit first. The menu rows don't call Hold themselves but send a ShowWalk.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>Lets an avatar keep parts of a player's pose while it stands, walks and runs.</summary>
[PartOf(Home.Avatar)]
public sealed class OwnWalk : AvatarPart
{
    private const float FadeSeconds = 0.3f;

    private static readonly HashSet<string> WalkStates = [PersonController.MovingState, PersonController.GapState];

    private readonly RateLimit _changes = new(pauseSeconds: 5, atOnce: 3);

    private Routine? _changing;
    /// <summary>
    /// Kept after Hold(null), because the fade back to the usual walk still needs the old targets.
    /// </summary>
    private IReadOnlyList<(Transform Bone, Quaternion Turn)> _held = [];
    private FaceParts _heldFace;
    /// <summary>
    /// Progress of the fade from 0 to 1, before it is smoothed.
    /// </summary>
    private float _poseShare;

    public bool IsOn { get; private set; }

    /// <param name="pose">The pose, of which only the parts in <see cref="WalkPart"/> are kept; null for the usual walk.</param>
    public void Hold(KeptPose? pose)
    {
        IsOn = pose is not null;
        if (pose is not null && Object.Get<Skeleton>() is { } bones)
        {
            // A new pose fades in from the start, even if another was fully shown.
            _poseShare = 0f;
            var held = pose.Known().Where(static k => WalkPart.Of(k.Joint.Bone) is not null).ToList();
            _held = [.. held.Select(h => (bones[h.Joint.Bone]!, h.Joint.Rotation(h.Angles)))];
            _heldFace = held.Aggregate(FaceParts.None, static (all, h) => all | WalkPart.Of(h.Joint.Bone)!.Face);
        }
    }

    internal void Follow(KeptPose? pose)
    {
        // Stopping the waiting change means that only the latest pose is applied once the limit
        // allows it.
        _changing?.Stop();
        _changing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => _changes.TryTake(World.Time.RealNow));
            Hold(pose);
        }
    }

    [MenuRows("POSE", "V2", Order = 2)]
    private IReadOnlyList<ActionRow> Rows() =>
    [
        ActionRow.To("Own ways to walk", () =>
        [
            new ActionRow("Walk normally", () => World.Do(ShowWalk.Of(null)), "person"),
            .. ActionOption.Read("walks", "Arms").Select(o => new ActionRow(o.Text, () => World.Do(ShowWalk.Of(ArmsOf(o.Key))), "run")),
            new ActionRow("Kept and shared ones", () => SideMenu.Open(World, WalkMenu.Entrance), "folder"),
        ], "run"),
    ];

    private static KeptPose ArmsOf(string movement) => KeptPose.Of(Movements.Get(movement)!, 0f).Only(static part => part.IsArm);

    protected override void OnLateFrame(float seconds)
    {
        if (_held.Count == 0 || Object.Get<Animator>() is not { Enabled: true } animator)
        {
            return;
        }

        // The pose shows only while the body is in a walk state and the arms layer is free, so
        // other movements fade it out and it returns after them.
        bool isGoing = IsOn && WalkStates.Contains(animator.StateName()) && animator.StateName(PersonController.ArmsLayer) == PersonController.FreeArmsState;
        _poseShare = Math.Clamp(_poseShare + (isGoing ? seconds / FadeSeconds : -seconds / FadeSeconds), 0f, 1f);
        // The face can't be blended by share, so its parts change hands at half the fade.
        Object.Get<Face>()?.BoneControlledParts = _poseShare > 0.5f ? _heldFace : FaceParts.None;
        if (_poseShare == 0f)
        {
            return;
        }

        // Smooths the start and end of the fade: a share of 0.25 gives 0.0625 * 2.5 = 0.156, and
        // 0.5 stays 0.5.
        float part = _poseShare * _poseShare * (3f - (2f * _poseShare));
        foreach (var (bone, turn) in _held)
        {
            bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, turn, part);
        }

        NaturalPose.KeepFingersTogether(Object.Get<Skeleton>()!);
    }
}
