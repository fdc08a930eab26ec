/*
 * Puts an AnimalPose onto a real skeleton, so that its rotations can be read off. The constructor
 * builds the bones in a world of its own and remembers where hips and feet rest; Take can then be
 * called again and again, and Dispose ends the world together with the skeleton. Joints that a
 * body lacks are passed over, so one pose serves animals with and without wings, ears or front
 * legs.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

internal sealed class AnimalRig : IDisposable
{
    private static readonly string[] Limbs = ["HindRight", "HindLeft", "FrontRight", "FrontLeft"];

    private readonly World _world = new();
    private readonly Vector3 _hips;
    private readonly Vector3[] _feet;
    private readonly bool _isUpright;

    public AnimalRig(AnimalBones bones)
    {
        Skeleton = bones.Build(_world.Create("rig"));
        _hips = bones.At("Hips");
        _feet = [.. Limbs.Select(l => Skeleton[Name(l, 3)] is null ? default : bones.At(Name(l, 3)))];
        // Told from the bones alone: the chest is further above the hips than it is in front of or
        // behind them.
        _isUpright = bones.At("Chest").Y - _hips.Y > MathF.Abs(bones.At("Chest").Z - _hips.Z);
    }

    public Skeleton Skeleton { get; }

    /// <summary>
    /// The height of the resting hips, which is the unit for the places in a pose.
    /// </summary>
    public float LegLength => _hips.Y;

    /// <summary>"HindRight" and 2 make "Hind2Right", the knee.</summary>
    public static string Name(string limb, int joint) => limb.Replace("Right", $"{joint}Right").Replace("Left", $"{joint}Left");

    public void Take(AnimalPose pose)
    {
        // Starts from the resting place each time, so poses do not add up over the key frames.
        Skeleton["Hips"]!.LocalPosition = _hips + (pose.Hips * LegLength);
        Turn("Hips", pose.HipsTurn);
        Turn("Chest", pose.ChestTurn);
        Turn("Neck", pose.NeckTurn);
        Turn("Head", pose.HeadTurn);
        for (int i = 1; i <= 3; i++)
        {
            Turn("Tail" + i, pose.TailTurn);
        }

        TurnPair("Ear", pose.EarTurn);
        TurnPair("Wing", pose.WingTurn);
        // The limbs come after the hips and chest they hang from. Their targets start from the
        // resting places of the feet, not from the body, so a foot stays on the ground while the
        // body sinks or tips.
        for (int i = 0; i < 4; i++)
        {
            if (Skeleton[Name(Limbs[i], 3)] is not { } foot)
            {
                continue;
            }

            // Knees point forward, elbows back; an upright animal's elbows point down.
            var joint = i < 2 ? Vector3.UnitZ : _isUpright ? new Vector3(_feet[i].X * 4f, -1f, -0.4f) : -Vector3.UnitZ;
            LimbSolver.Reach(
                Skeleton[Name(Limbs[i], 1)]!, Skeleton[Name(Limbs[i], 2)]!, foot, _feet[i] + (pose.Feet[i] * LegLength), joint, i < 2 ? Vector3.UnitZ : -Vector3.UnitZ);
            if (i < 2 || !_isUpright)
            {
                // Keeps the sole level however the leg is turned. The hands of an upright animal
                // are left out and follow the forearm.
                foot.Rotation = Quaternion.Identity;
            }
        }

        // Comes last, so a turn given by name wins over one set above. A bone that a later pose
        // does not name keeps its last turn.
        foreach (var (bone, angles) in pose.Turns)
        {
            Turn(bone, angles);
        }
    }

    public void Dispose() => _world.Dispose();

    private void Turn(string bone, Vector3 angles)
    {
        if (Skeleton[bone] is { } it)
        {
            it.LocalRotation = Angles.ToRotation(angles);
        }
    }

    private void TurnPair(string bone, Vector3 right)
    {
        Turn(bone + "Right", right);
        // The mirror image across the body's middle keeps the turn about X and reverses the other
        // two: (10, 20, 30) becomes (10, -20, -30).
        Turn(bone + "Left", right * new Vector3(1f, -1f, -1f));
    }
}
