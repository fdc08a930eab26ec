/*
 * Turns dial values into bone rotations on a skeleton in a world of its own; a caller runs Pose
 * and then reads the bones. Pose works from the trunk outwards: pelvis and back, then the legs
 * with the height of the pelvis, and the arms last. Side 0 is right and 1 is left; values describe
 * the right side, and Sided mirrors them for the left. Dials give centimetres and degrees, while
 * the skeleton is in metres. The rig owns its world, so dispose of it after use.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>A bare skeleton that is posed by dials, to find out how its bones turn.</summary>
internal sealed class PersonRig : IDisposable
{
    /// <summary>The turn of bones that no dial sets, such as those of skirts.</summary>
    public static readonly Quaternion Unposed = new(0.5f, -0.5f, 0.5f, -0.5f);

    private static readonly string[] Sides = ["Right", "Left"];
    /// <summary>
    /// The shares add up to 1, so a chest turn of 30 degrees is spread as 6, 9, 9 and 6.
    /// </summary>
    private static readonly (string Bone, float Share)[] Back = [("Spine", 0.2f), ("Spine1", 0.3f), ("Spine2", 0.3f), ("Spine3", 0.2f)];

    private static readonly (string Bone, Vector3 Center, float Radius)[] SolidParts =
    [
        ("Head", new(0f, 0.17f, 0f), 0.17f), ("Spine3", Vector3.Zero, 0.08f), ("Hips", Vector3.Zero, 0.09f),
        ("RightLeg", Vector3.Zero, 0.045f), ("LeftLeg", Vector3.Zero, 0.045f),
    ];

    private const float MostStretchShare = 0.99f;

    private const float PalmHeightMetres = 0.024f;

    private const float LeastHandToShoulderCentimetres = 15f;

    // The pelvis starts higher and sinks until the feet reach the ground.
    private const float SpareHeightCentimetres = 0.6f;

    private readonly World _world = new();
    private readonly Vector3[] _ankles = new Vector3[2];
    private readonly Vector3 _pelvis;
    private readonly float _legLength;

    public PersonRig()
    {
        Skeleton = HumanSkeleton.Build(_world.Create("rig"));
        _pelvis = Skeleton["PelvisRoot"]!.Position;
        // Measured before the loop below turns the bones, which would move the ankles away from
        // where they stand at rest.
        for (int side = 0; side < 2; side++)
        {
            _ankles[side] = Bone(side, "Foot").Position;
        }

        // The thigh is as long as the shin's offset from it, and the shin as long as the foot's
        // offset. The right leg stands for both.
        _legLength = (Bone(0, "Leg").LocalPosition.Length() + Bone(0, "Foot").LocalPosition.Length()) * MostStretchShare;
        foreach (var bone in Skeleton.Bones)
        {
            bone.LocalRotation = Unposed;
        }
    }

    public Skeleton Skeleton { get; }

    /// <summary>
    /// The lower of ball and heel counts. The heel has to be at least a millimetre lower, so a flat
    /// foot reports its ball.
    /// </summary>
    public (Vector3 Place, bool OnHeel) Contact(int side)
    {
        var ball = Soles.Ball(Bone(side, "ToeBase"));
        var heel = Soles.Heel(Bone(side, "Foot"), Bone(side, "ToeBase"));
        return ball.Y < heel.Y + 0.001f ? (ball, false) : (heel, true);
    }

    /// <param name="reaches">How far the right hand (X) and the left hand (Y) follow <see cref="Dial.Reach"/>, from 0 to 1.</param>
    /// <param name="stands">How far the right foot (X) and the left foot (Y) are placed instead of swung, from 0 to 1.</param>
    public void Pose(Func<Dial, int, Vector3> at, Vector2 reaches, Vector2 stands)
    {
        var root = Skeleton["PelvisRoot"]!;
        root.LocalPosition = _pelvis + ((at(Dial.Body, 0) + new Vector3(0f, SpareHeightCentimetres, 0f)) / 100f);
        root.LocalRotation = Angles.ToRotation(at(Dial.Turn, 0));
        Skeleton["Hips"]!.LocalRotation = Angles.ToRotation(at(Dial.Hips, 0));
        foreach (var (bone, share) in Back)
        {
            Skeleton[bone]!.LocalRotation = Angles.ToRotation(at(Dial.Chest, 0) * share);
        }

        Skeleton["Neck"]!.LocalRotation = Angles.ToRotation(at(Dial.Head, 0) * 0.35f);
        Skeleton["Head"]!.LocalRotation = Angles.ToRotation(at(Dial.Head, 0) * 0.65f);
        // Reads where the hips are, so the pelvis and Hips must have their turns by now.
        LowerUntilFeetReach(root, at, stands);
        PoseLegs(at, stands);

        // A partly placed foot rises only partly with the pelvis, so this takes a few rounds.
        for (int i = 0; i < 4 && LowestPoint() is < -0.002f and var depth; i++)
        {
            // The depth is negative here, so subtracting it lifts the body: -0.01 raises the
            // pelvis by a centimetre.
            root.LocalPosition -= new Vector3(0f, depth, 0f);
            PoseLegs(at, stands);
        }

        // The arms come last, since their targets depend on the chest and the ground, and the
        // pelvis has now reached its final height.
        PoseArm(0, at, reaches.X);
        PoseArm(1, at, reaches.Y);
    }

    public void Dispose() => _world.Dispose();

    private static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(axis, degrees * MathF.PI / 180f);

    /// <summary>
    /// Mirrors a turn from right to left: the part about X stays the same, and the parts about Y
    /// and Z change direction.
    /// </summary>
    private static Quaternion Sided(int side, Quaternion right) =>
        side == 0 ? right : new Quaternion(right.X, -right.Y, -right.Z, right.W);

    private static Vector3 Sided(int side, Vector3 right) => side == 0 ? right : right with { X = -right.X };

    private Transform Bone(int side, string name) => Skeleton[Sides[side] + name]!;

    private void PoseArm(int side, Func<Dial, int, Vector3> at, float reaches)
    {
        var shoulder = at(Dial.Shoulder, side);
        Bone(side, "Shoulder").LocalRotation = Sided(side, Angles.ToRotation(0f, -shoulder.Y, shoulder.X));
        var (arm, elbow) = (at(Dial.Arm, side), at(Dial.Elbow, side).X);
        var (upper, lower, hand) = (Bone(side, "Arm"), Bone(side, "ForeArm"), Bone(side, "Hand"));
        // The rightmost turn applies first: the arm twists about its own length, then is raised
        // sideways, then swings forward or back.
        upper.LocalRotation = Sided(side,
            About(Vector3.UnitX, -arm.X) * About(Vector3.UnitZ, arm.Y - 90f) * About(Vector3.UnitX, arm.Z));
        lower.LocalRotation = Sided(side, About(Vector3.UnitY, -elbow));
        Bone(side, "ForeArmRoll").LocalRotation = Sided(side, About(Vector3.UnitX, at(Dial.Palm, side).X));
        if (reaches > 0f)
        {
            var chest = Skeleton["Spine3"]!;
            float flare = at(Dial.Flare, side).X;
            var joint = Vector3.Lerp(new Vector3(0.35f, -1f, -0.35f), new Vector3(1f, 0.15f, -0.2f), flare);
            var place = PastTheShoulder(at(Dial.Reach, side), upper, chest);
            LimbSolver.Reach(upper, lower, hand, chest.Point(Sided(side, place / 100f)),
                chest.Direction(Sided(side, joint)), -Vector3.UnitZ, reaches);
        }

        var wrist = at(Dial.Wrist, side);
        hand.LocalRotation = Sided(side, Angles.ToRotation(0f, -wrist.Y, -wrist.X));
        PutOnGround(side, at(Dial.Bear, side), upper, lower, hand);

        // Fingers flatten as the hand takes weight: with Bear at 0.25 they keep 0.75 of their
        // angles, and at 1 none.
        float free = 1f - Math.Clamp(at(Dial.Bear, side).X, 0f, 1f);
        foreach (var (bone, turn) in HandShape.Of(Sides[side], finger => at(finger, side) * free))
        {
            Skeleton[bone]!.LocalRotation = turn;
        }
    }

    /// <summary>
    /// Solves the arm as if the hand lay fully on the ground, straight below or above where it is
    /// now, then mixes that with the free pose by the share in bear.X. The free rotations must
    /// therefore be saved first.
    /// </summary>
    private void PutOnGround(int side, Vector3 bear, Transform upper, Transform lower, Transform hand)
    {
        if (bear.X <= 0f)
        {
            return;
        }

        var (upperFree, lowerFree, handFree) = (upper.LocalRotation, lower.LocalRotation, hand.LocalRotation);
        var elbow = Skeleton["Spine3"]!.Direction(Sided(side, new Vector3(0.5f, -1f, -0.35f)));
        LimbSolver.Reach(upper, lower, hand, hand.Position with { Y = PalmHeightMetres }, elbow, -Vector3.UnitZ);
        hand.Rotation = Sided(side, About(Vector3.UnitY, bear.Y - 90f));
        upper.LocalRotation = Quaternion.Slerp(upperFree, upper.LocalRotation, bear.X);
        lower.LocalRotation = Quaternion.Slerp(lowerFree, lower.LocalRotation, bear.X);
        hand.LocalRotation = Quaternion.Slerp(handFree, hand.LocalRotation, bear.X);
    }

    /// <summary>Without the hands, which are put on the ground separately.</summary>
    private float LowestPoint()
    {
        float lowest = float.MaxValue;
        foreach (var (bone, center, radius) in SolidParts)
        {
            lowest = MathF.Min(lowest, Skeleton[bone]!.Point(center).Y - radius);
        }

        // Feet get 2 millimetres more than the other parts. As Pose lifts the body below -0.002, a
        // foot may sink 4 millimetres before that happens, and a knee 2.
        return MathF.Min(lowest, MathF.Min(Contact(0).Place.Y, Contact(1).Place.Y) + 0.002f);
    }

    private void PoseLegs(Func<Dial, int, Vector3> at, Vector2 stands)
    {
        PoseLeg(0, at, stands.X);
        PoseLeg(1, at, stands.Y);
    }

    /// <summary>
    /// Keeps the hand 15 centimetres from the shoulder by moving it forward only. If it is 9 aside,
    /// seen from the front, it must be at least 12 in front, as 9² + 12² = 15². The shoulder's X is
    /// made positive because the place is given for the right side.
    /// </summary>
    private static Vector3 PastTheShoulder(Vector3 place, Transform arm, Transform chest)
    {
        var shoulder = chest.InversePoint(arm.Position) * 100f;
        var way = place - (shoulder with { X = MathF.Abs(shoulder.X) });
        float aside = (way.X * way.X) + (way.Y * way.Y);
        return aside >= LeastHandToShoulderCentimetres * LeastHandToShoulderCentimetres ? place
            : place with { Z = MathF.Max(place.Z, shoulder.Z + MathF.Sqrt((LeastHandToShoulderCentimetres * LeastHandToShoulderCentimetres) - aside)) };
    }

    private void PoseLeg(int side, Func<Dial, int, Vector3> at, float stands)
    {
        var (upper, lower, foot, toes) = (Bone(side, "UpLeg"), Bone(side, "Leg"), Bone(side, "Foot"), Bone(side, "ToeBase"));
        var (leg, sole, heel) = (at(Dial.Leg, side), at(Dial.Sole, side), at(Dial.Heel, side).X);
        upper.LocalRotation = Sided(side,
            About(Vector3.UnitX, -leg.X) * About(Vector3.UnitZ, leg.Y) * About(Vector3.UnitY, leg.Z));
        // Needs no mirroring, since a turn about X is the same on both sides.
        lower.LocalRotation = About(Vector3.UnitX, at(Dial.Knee, side).X);
        foot.LocalRotation = Sided(side, Angles.ToRotation(sole));
        toes.LocalRotation = About(Vector3.UnitX, -Math.Clamp(heel, 0f, 60f) * stands);
        if (stands <= 0f)
        {
            return;
        }

        var (upperSwung, lowerSwung, footSwung) = (upper.LocalRotation, lower.LocalRotation, foot.LocalRotation);
        var (ankle, turn) = Ankle(side, at);
        var knee = Vector3.Transform(Vector3.UnitZ, Sided(side, About(Vector3.UnitY, sole.Y + at(Dial.KneeOut, side).X)));
        LimbSolver.Reach(upper, lower, foot, WithinReach(upper.Position, ankle), knee, Vector3.UnitZ);
        // Set after the leg is solved, because moving the shin would turn the foot along with it.
        foot.Rotation = turn;
        upper.LocalRotation = Quaternion.Slerp(upperSwung, upper.LocalRotation, stands);
        lower.LocalRotation = Quaternion.Slerp(lowerSwung, lower.LocalRotation, stands);
        foot.LocalRotation = Quaternion.Slerp(footSwung, foot.LocalRotation, stands);
    }

    /// <summary>
    /// Rolls the foot without letting it slide: a raised heel pivots on the toe joint, otherwise
    /// the foot pivots on its heel. The ankle moves by the difference between the pivot's flat and
    /// rolled places, which is zero when heel is 0.
    /// </summary>
    private (Vector3 Ankle, Quaternion Turn) Ankle(int side, Func<Dial, int, Vector3> at)
    {
        var (sole, heel) = (at(Dial.Sole, side), at(Dial.Heel, side).X);
        var flat = Sided(side, Angles.ToRotation(sole));
        var rolled = flat * About(Vector3.UnitX, heel);
        var pivot = heel > 0f ? Bone(side, "ToeBase").LocalPosition : Soles.LocalHeel(Bone(side, "ToeBase"));
        var standing = _ankles[side] + Sided(side, at(Dial.Foot, side) / 100f);
        return (standing + Vector3.Transform(pivot, flat) - Vector3.Transform(pivot, rolled), rolled);
    }

    /// <summary>Near the limit of its reach the leg stretches gradually, without a jerk.</summary>
    private Vector3 WithinReach(Vector3 hip, Vector3 ankle)
    {
        var way = ankle - hip;
        // The excess approaches this room but never exceeds it. With a length of 0.8 the limit is
        // 0.8064, and a target 0.0064 too far gives about 0.804. As 0.99 × 1.008 is below 1, the
        // knee never straightens fully.
        float room = _legLength * 0.008f;
        float over = way.Length() - _legLength;
        return over <= 0f ? ankle : hip + (Vector3.Normalize(way) * (_legLength + (room * (1f - MathF.Exp(-over / room)))));
    }

    private void LowerUntilFeetReach(Transform root, Func<Dial, int, Vector3> at, Vector2 stands)
    {
        float sink = 0f;
        for (int side = 0; side < 2; side++)
        {
            // A foot in the air doesn't pull the body down.
            float share = (side == 0 ? stands.X : stands.Y) * Math.Clamp(1f - (at(Dial.Foot, side).Y / 4f), 0f, 1f);
            if (share > 0f)
            {
                var way = Bone(side, "UpLeg").Position - Ankle(side, at).Ankle;
                // The cap keeps the root below positive when the feet are very far apart.
                float aside = MathF.Min((way.X * way.X) + (way.Z * way.Z), _legLength * _legLength * 0.9f);
                // Pythagoras gives the greatest hip height at which the leg still reaches. With a
                // length of 0.8 and a foot 0.48 aside that is 0.64, so a hip at 0.7 sinks by 0.06.
                // The larger need of both feet counts, and the body is never raised.
                sink = MathF.Max(sink, (way.Y - MathF.Sqrt((_legLength * _legLength) - aside)) * share);
            }
        }

        root.LocalPosition -= new Vector3(0f, sink, 0f);
    }
}
