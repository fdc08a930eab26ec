using System.Numerics;

namespace Kobura.Engine;

/// <summary>An animated number, such as how wide a mouth smiles, is kept in the position's X.</summary>
internal struct BonePose
{
    public Quaternion Rotation;
    public Vector3 Position;
    public Vector3 Scale;

    public static BonePose Mix(in BonePose a, in BonePose b, float t)
    {
        float sign = Quaternion.Dot(a.Rotation, b.Rotation) < 0f ? -t : t;
        return new BonePose
        {
            Rotation = Quaternion.Normalize((a.Rotation * (1f - t)) + (b.Rotation * sign)),
            Position = Vector3.Lerp(a.Position, b.Position, t),
            Scale = Vector3.Lerp(a.Scale, b.Scale, t),
        };
    }
}
