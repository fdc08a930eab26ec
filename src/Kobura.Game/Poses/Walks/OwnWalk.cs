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
    private const float Coming = 0.3f;

    private static readonly HashSet<string> Going = [PersonController.Moving, PersonController.Gap];

    private readonly RateLimit _changes = new(pauseSeconds: 5, atOnce: 3);

    private Routine? _changing;
    private IReadOnlyList<(Transform Bone, Quaternion Turn)> _held = [];
    private FaceParts _face;
    private float _part;

    public bool IsOn { get; private set; }

    /// <param name="pose">The pose, of which only the parts in <see cref="WalkPart"/> are kept; null for the usual walk.</param>
    public void Hold(KeptPose? pose)
    {
        IsOn = pose is not null;
        if (pose is not null && Object.Get<Skeleton>() is { } bones)
        {
            _part = 0f;
            var held = pose.Known().Where(static k => WalkPart.Of(k.Joint.Bone) is not null).ToList();
            _held = [.. held.Select(h => (bones[h.Joint.Bone]!, h.Joint.Rotation(h.Angles)))];
            _face = held.Aggregate(FaceParts.None, static (all, h) => all | WalkPart.Of(h.Joint.Bone)!.Face);
        }
    }

    /// <summary>Shows the walk of another player. Changes beyond the rate limit wait, and only the last of them is shown.</summary>
    internal void Follow(KeptPose? pose)
    {
        _changing?.Stop();
        _changing = StartRoutine(Steps());

        IEnumerable<Wait> Steps()
        {
            yield return Wait.Until(() => _changes.Take(World.Time.RealNow));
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
            new ActionRow("Kept and shared ones", () => SideMenu.Open(World, WalkMenu.Way), "folder"),
        ], "run"),
    ];

    private static KeptPose ArmsOf(string movement) => KeptPose.Of(Movements.Get(movement)!, 0f).Only(static part => part.IsArm);

    protected override void OnLateFrame(float seconds)
    {
        if (_held.Count == 0 || Object.Get<Animator>() is not { Enabled: true } animator)
        {
            return;
        }

        // The pose fades out while another action needs the arms, and returns afterwards.
        bool isGoing = IsOn && Going.Contains(animator.StateName()) && animator.StateName(PersonController.Arms) == PersonController.Free;
        _part = Math.Clamp(_part + (isGoing ? seconds / Coming : -seconds / Coming), 0f, 1f);
        Object.Get<Face>()?.Held = _part > 0.5f ? _face : FaceParts.None;
        if (_part == 0f)
        {
            return;
        }

        float part = _part * _part * (3f - (2f * _part));
        foreach (var (bone, turn) in _held)
        {
            bone.LocalRotation = Quaternion.Slerp(bone.LocalRotation, turn, part);
        }

        NaturalPose.KeepFingersTogether(Object.Get<Skeleton>()!);
    }
}
