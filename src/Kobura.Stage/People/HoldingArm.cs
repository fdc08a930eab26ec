/*
 * Shows a person's right arm on another object, which gets its own skeleton and the person's mesh,
 * with the other bones shrunk away. Of builds this; then Hold sets the wanted grip, OnLateFrame
 * moves the shown grip towards it, and Show turns the shown grip into the place of the arm and the
 * bends of its fingers. Thin goes from 0 for carrying on the palm to 1 for pinching, and blends
 * the two poses.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The player's own right arm in the first-person view while it holds something.</summary>
public sealed class HoldingArm : Component
{
    private const float FollowPerSecond = 14f;

    // Where a thing touches the hand, in metres from the wrist.
    private static readonly Vector3 PinchPoint = new(0.052f, -0.0115f, 0.004f);
    private static readonly Vector3 PalmPoint = new(0.045f, -0.0135f, 0.002f);

    private static readonly Quaternion PinchingHand = HandRotation(new(-0.3f, 0.95f, 0.06f), Vector3.UnitZ);
    private static readonly Quaternion CarryingHand = HandRotation(new(-0.62f, 0.3f, 0.72f), -Vector3.UnitY);

    private static readonly Quaternion[] PinchingThumb = ThumbTurnsTowards(new(0.5f, -0.84f, 0.2f), new(0.97f, -0.05f, -0.24f), new(0.99f, 0.1f, -0.1f));
    private static readonly Quaternion[] CarryingThumb = [Quaternion.Identity, Quaternion.Identity, Quaternion.Identity];

    private Skeleton _bones = null!;
    private Vector3 _wrist;
    /// <summary>
    /// Null until the first Hold; before that OnLateFrame leaves the arm alone.
    /// </summary>
    private (Vector3 Foot, float Thin)? _shownGrip;
    private (Vector3 Foot, float Thin) _wantedGrip;

    /// <summary>Gives an object the right arm of a person; null if nothing of the person is visible yet.</summary>
    public static HoldingArm? Of(Person person, SceneObject it)
    {
        if (person.Body.Mesh is not { } body)
        {
            return null;
        }

        var bones = HumanSkeleton.Build(it);
        foreach (var bone in bones.Bones)
        {
            if (!bone.Name.StartsWith("RightArm", StringComparison.Ordinal) && !bone.Name.StartsWith("RightForeArm", StringComparison.Ordinal)
                && !bone.Name.StartsWith("RightHand", StringComparison.Ordinal))
            {
                // Everything else of the body shrinks to points, far below what the player sees.
                bones.Thicken(bone.Name, Vector3.Zero);
            }
        }

        // Build lowers the arm by 62 degrees. Without that turn the hand lies straight along x, as
        // HandRotation expects, so this must come before the wrist is measured.
        bones["RightArm"]!.LocalRotation = Quaternion.Identity;
        it.AddChild("Arm").Add<SkinnedMeshRenderer>(r => (r.Skeleton, r.Mesh, r.Materials, r.ReachMetres) = (bones, body, person.Body.Materials, 2f));
        return it.Add<HoldingArm>(a => (a._bones, a._wrist) = (bones, it.Transform.InversePoint(bones["RightHand"]!.Position)));
    }

    /// <param name="foot">The place in the world at which the hand touches the thing.</param>
    /// <param name="isThin">Whether the thing, turned as it is now, fits between thumb and fingers.</param>
    public void Hold(Vector3 foot, bool isThin)
    {
        _wantedGrip = (foot, isThin ? 1f : 0f);
        // The first grip is shown at once, since there is no earlier one to move from.
        _shownGrip ??= _wantedGrip;
        Show();
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_shownGrip is { } now && now != _wantedGrip)
        {
            // The share of the remaining way depends on the elapsed time, so the speed is the same
            // at any frame rate: about 0.21 for a sixtieth of a second.
            float part = 1f - MathF.Exp(-FollowPerSecond * seconds);
            _shownGrip = (Vector3.Lerp(now.Foot, _wantedGrip.Foot, part), now.Thin + ((_wantedGrip.Thin - now.Thin) * part));
            Show();
        }
    }

    private void Show()
    {
        var (foot, thin) = _shownGrip!.Value;
        var turn = Quaternion.Slerp(CarryingHand, PinchingHand, thin);
        // Puts the object where its touching point, scaled and turned, falls on foot.
        Transform.SetPositionAndRotation(foot - Vector3.Transform((_wrist + Vector3.Lerp(PalmPoint, PinchPoint, thin)) * Transform.WorldScale, turn), turn);
        for (int i = 0; i < PinchingThumb.Length; i++)
        {
            _bones[$"RightHandThumb{i + 1}"]!.LocalRotation = Quaternion.Slerp(CarryingThumb[i], PinchingThumb[i], thin);
        }

        for (int i = 0; i < Fingers.Names.Length; i++)
        {
            // The first finger bends 8 degrees at each joint when carrying and 2.4 when pinching;
            // the next one 12 and 3.6.
            float bend = (8f + (4f * i)) * (1f - (0.7f * thin));
            for (int joint = 1; joint <= 3; joint++)
            {
                _bones[$"RightHand{Fingers.Names[i]}{joint}"]!.LocalRotation = Angles.ToRotation(0f, 0f, -bend);
            }
        }
    }

    private static Quaternion HandRotation(Vector3 fingers, Vector3 back)
    {
        var x = Vector3.Normalize(fingers);
        // Takes from back its part along the fingers, so that the axes are at right angles. The
        // two must not be parallel, or nothing is left to normalize.
        var y = Vector3.Normalize(back - (x * Vector3.Dot(x, back)));
        var z = Vector3.Cross(x, y);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    private static Quaternion[] ThumbTurnsTowards(params Vector3[] ways)
    {
        var turns = new Quaternion[ways.Length];
        var all = Quaternion.Identity;
        for (int i = 0; i < turns.Length; i++)
        {
            var was = Vector3.Normalize(Fingers.Thumb[i + 1] - Fingers.Thumb[i]);
            // A joint's turn is relative to its parent, so the wanted direction is first brought
            // back through the turns of the joints before it.
            turns[i] = Angles.Between(was, Vector3.Transform(Vector3.Normalize(ways[i]), Quaternion.Inverse(all)));
            all = Quaternion.Normalize(all * turns[i]);
        }

        return turns;
    }
}
