/*
 * Connects the edit screen with the PoseEditor of the own avatar. Showing the screen freezes the
 * avatar and turns the camera to a side with a free view. Clicks reach a bone through Pick,
 * sliders through Turn, and both work on a PosedBone that Editing holds. Each frame first checks
 * that the avatar is still held, and closes the screen if not.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Player;
using Kobura.Stage.People;

namespace Kobura.Game.Poses;

/// <summary>Lets the player pose the avatar bone by bone. The pose stays after the screen closes, until the avatar walks.</summary>
[Screen("pose-editor")]
public sealed partial class PoseScreen : EditScreen
{
    // From the avatar's direction, the best first.
    private static readonly float[] CameraDegrees = [155f, -155f, 180f, 125f, -125f, 95f, -95f];

    private const float FreeViewMetres = 2.6f;

    /// <summary>
    /// The second value is a hundredth of the degrees: the step of 10° has 0.1, that of 0.25° has
    /// 0.0025.
    /// </summary>
    private static readonly IReadOnlyList<EditStep> Steps = [.. new[] { 10f, 4f, 1f, 0.25f }.Select(static d => new EditStep($"{d:0.##}°", d / 100f, d, 0f))];

    private PoseEditor? _editor;

    // Different slider values can give an equal rotation, so they can't be read back from the bone.
    private (BodyJoint? Joint, Vector3 Angles) _sliderAngles;

    protected override void OnBuilt()
    {
        Editing.Step = Steps[0];
        Editing.Use(EditTools.Turn);
        ShowChosen();
    }

    protected override void OnShown()
    {
        base.OnShown();
        _editor = Avatar.Own(World)?.Object.GetOrAdd<PoseEditor>();
        // This must be read before Freeze, which would make a newly held avatar look like one that
        // was already posed.
        bool isNew = _editor is { IsStill: false };
        _editor?.Freeze();
        if (isNew && _editor is { IsStill: true } editor && World.Get<LastPose>().Pose is { } last)
        {
            var now = KeptPose.Of(editor);
            // The way back is given first, so undoing right after opening brings the last pose,
            // and redoing returns to the present one.
            Editing.Note(() => last.Show(editor), () => now.Show(editor));
        }

        if (_editor is not null && World.First<FollowCamera>() is { } view)
        {
            (view.View, view.IsBesidePanel) = (CameraView.Shoulder, true);
            // Turn takes a difference: the wanted heading is the avatar's own plus the free side,
            // less the one the view has now.
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, _editor.Transform.WorldAngles.Y + FreeSide(_editor.Transform)));
        }
    }

    /// <summary>
    /// Casts a sphere from 1.2 m above the avatar's place along each direction in turn, and takes
    /// the first that meets nothing within 2.6 m. If 155° is blocked and -155° is free, the result
    /// is -155°. If all are blocked, FindIndex gives -1, which Max raises to 0, so 155° is used
    /// after all.
    /// </summary>
    private float FreeSide(Transform avatar)
    {
        var head = avatar.Position + (Vector3.UnitY * 1.2f);
        int free = Array.FindIndex(CameraDegrees, side => !World.Get<PhysicsWorld>()
            .SphereCast(head, 0.25f, Vector3.Transform(-Vector3.UnitZ, Angles.ToRotation(0f, avatar.WorldAngles.Y + side, 0f)), out _, FreeViewMetres));
        return CameraDegrees[Math.Max(0, free)];
    }

    protected override void OnHidden()
    {
        World.First<FollowCamera>()?.IsBesidePanel = false;
        base.OnHidden();
    }

    protected override void OnFrame(float seconds)
    {
        // The hold can end by a walk or another action while the screen is open. Returning here
        // keeps the rest of the frame from working on bones that the animator moves again.
        if (_editor is not { IsDestroyed: false, IsStill: true })
        {
            Close();
            return;
        }

        base.OnFrame(seconds);
        FollowFrames();
    }

    /// <summary>
    /// Distances are relative to each bone's thickness, so a thin finger can win over a thick limb
    /// near it. If no bone is within 1, the default tuple gives null.
    /// </summary>
    protected override IEditable? Pick(Vector3 from, Vector3 way) =>
        BodyJoint.Groups.SelectMany(static g => g.Joints).Select(j => new PosedBone(_editor!, j)).Select(b => (Bone: b, Beside: b.RayDistance(from, way)))
            .Where(static b => b.Beside < 1f).OrderBy(static b => b.Beside).FirstOrDefault().Bone;

    private void Choose(BodyJoint joint)
    {
        if (_editor is not null)
        {
            Editing.Choose(new PosedBone(_editor, joint));
            TakeInHand();
        }
    }

    private void Turn(int axis, float degrees)
    {
        if (Editing.Chosen is PosedBone { Exists: true } bone)
        {
            // The other two angles come from the sliders' own values where these still hold, so
            // they don't jump while one slider moves.
            var angles = AnglesOf(bone).WithElement(axis, degrees);
            Editing.Change(bone.FormWith(angles));
            _sliderAngles = (bone.Joint, angles);
        }
    }

    /// <summary>
    /// The remembered slider values count as long as they belong to this joint and still give the
    /// bone's rotation. After an undo or a turn by the rings they no longer match, and the angles
    /// are read from the bone. A quaternion and its negative are the same rotation, hence the
    /// smaller of difference and sum.
    /// </summary>
    private Vector3 AnglesOf(PosedBone bone)
    {
        var now = bone.Editor.TurnOf(bone.Joint);
        return _sliderAngles.Joint == bone.Joint && IsSame(bone.Joint.Rotation(_sliderAngles.Angles), bone.Joint.Rotation(now)) ? _sliderAngles.Angles : now;

        // The limit is about a tenth of a degree.
        static bool IsSame(Quaternion a, Quaternion b) => MathF.Min((a - b).Length(), (a + b).Length()) < 1e-3f;
    }

    private void Reset()
    {
        if (Editing.Chosen is PosedBone { Exists: true } bone)
        {
            // The first Settle ends a running change and the second one ends the reset, so the
            // reset can be undone by itself.
            Editing.Settle();
            Editing.Change(bone.Before);
            Editing.Settle();
        }
    }
}
