using System.Numerics;

namespace Kobura.Game.Interactions;

/// <param name="Hand">"Left" or "Right".</param>
/// <param name="Bone">Bone of the other player.</param>
/// <param name="At">Position of the wrist, relative to that bone.</param>
/// <param name="Palm">Direction of the palm, relative to that bone.</param>
/// <param name="Elbow">Direction of the elbow, seen from the player's own chest. Its parts are outwards, up and forward.</param>
public sealed record Touch(string Hand, string Bone, Vector3 At, Vector3 Palm, Vector3 Elbow)
{
    public static Touch[] Both(string bone, Vector3 at, Vector3 palm, Vector3 elbow)
    {
        var mirror = new Vector3(-1f, 1f, 1f);
        return [new("Right", bone.Replace("Side", "Right"), at, palm, elbow), new("Left", bone.Replace("Side", "Left"), at * mirror, palm * mirror, elbow)];
    }
}
