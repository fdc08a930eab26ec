using System.Numerics;
using Kobura.Protocol.Texts;

namespace Kobura.Stage.People;

/// <summary>
/// A bone that can be turned in a pose, with its natural limits. Its three angles mean the same on both sides of a body:
/// forward or back, twisted, and away from the body.
/// </summary>
public sealed record BodyJoint(string Bone, string Text, IReadOnlyList<JointTurn> Turns)
{
    private const float ToRadians = MathF.PI / 180f;

    // An arm's angles count from hanging down, though the unposed skeleton spreads its arms.
    private static readonly Quaternion Hanging = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f);

    private static readonly Lazy<IReadOnlyList<(string Name, BodyJoint[] Joints)>> All = new(static () =>
        [.. TextTable.Read("bones").Blocks.Select(static b => (b.Name, b.Lines.Select(static l => Read(l.Field, l.Value)).ToArray()))]);

    private static readonly Lazy<Dictionary<string, BodyJoint>> ByBone = new(static () => Groups.SelectMany(static g => g.Joints).ToDictionary(static j => j.Bone));

    // Fingers bend further than a right angle. Only a turn about X or Y can express that.
    private static readonly Quaternion Across = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2f);

    private readonly bool _isLeft = Bone.StartsWith("Left", StringComparison.Ordinal) || Bone.EndsWith("_Left", StringComparison.Ordinal);
    private readonly bool _isFinger = Bone.Contains("Hand", StringComparison.Ordinal) && char.IsDigit(Bone[^1]);
    private readonly bool _isArm = Bone.EndsWith("tArm", StringComparison.Ordinal);

    public bool IsFace => char.IsLower(Bone[0]);

    /// <summary>Whether the joint turns far enough about an axis to reach an angle in two directions.</summary>
    public bool HasTwoWays(int axis) => Turns[axis].Most - Turns[axis].Least > 180f;

    public static IReadOnlyList<(string Name, BodyJoint[] Joints)> Groups => All.Value;

    public static BodyJoint? Find(string bone) => ByBone.Value.GetValueOrDefault(bone);

    /// <summary>The three angles in degrees, as players read them, of a turned bone.</summary>
    public Vector3 Angles(Quaternion turned)
    {
        var q = _isLeft ? Mirrored(turned) : turned;
        q = _isArm ? q * Hanging : _isFinger ? Across * q * Quaternion.Conjugate(Across) : q;
        var up = Vector3.Transform(Vector3.UnitY, q);
        float z = MathF.Asin(Math.Clamp(-up.X, -1f, 1f));
        float x = MathF.Abs(up.X) > 0.999999f ? 0f : MathF.Atan2(up.Z, up.Y);
        var twist = Quaternion.Inverse(Tilt(x, z)) * q;
        float y = 2f * MathF.Atan2(twist.Y, twist.W);
        var angles = new Vector3(x * Turns[0].Sign, y * Turns[1].Sign, z * Turns[2].Sign) / ToRadians;
        return new Vector3(Turns[0].Nearest(angles.X), Turns[1].Nearest(angles.Y), Turns[2].Nearest(angles.Z));
    }

    public Quaternion Rotation(Vector3 angles)
    {
        float At(int axis, float degrees) => Turns[axis].ClampToRange(degrees) * Turns[axis].Sign * ToRadians;
        var q = Tilt(At(0, angles.X), At(2, angles.Z)) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, At(1, angles.Y));
        q = _isArm ? q * Quaternion.Inverse(Hanging) : _isFinger ? Quaternion.Conjugate(Across) * q * Across : q;
        return _isLeft ? Mirrored(q) : q;
    }

    private static BodyJoint Read(string bone, string value)
    {
        string[] parts = value.Split(';', StringSplitOptions.TrimEntries);
        return new BodyJoint(bone, parts[0], [.. parts.Skip(1).Select(JointTurn.Read)]);
    }

    private static Quaternion Tilt(float x, float z) =>
        Quaternion.CreateFromAxisAngle(Vector3.UnitX, x) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, z);

    private static Quaternion Mirrored(Quaternion q) => new(q.X, -q.Y, -q.Z, q.W);
}
