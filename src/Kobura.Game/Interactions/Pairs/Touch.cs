using System.Numerics;

namespace Kobura.Game.Interactions;

/// <summary>Where one of two lays a hand on the other one, at any size.</summary>
/// <param name="Hand">"Left" or "Right".</param>
/// <param name="Bone">The other one's.</param>
/// <param name="At">Where the wrist is in that bone's space.</param>
/// <param name="Palm">Which way the palm looks, in the same space.</param>
/// <param name="Elbow">Which way the elbow points: outwards, up and forward from the own chest.</param>
public sealed record Touch(string Hand, string Bone, Vector3 At, Vector3 Palm, Vector3 Elbow)
{
    /// <summary>For both hands: the other one is the mirror image of the right one.</summary>
    public static Touch[] Both(string bone, Vector3 at, Vector3 palm, Vector3 elbow)
    {
        var mirror = new Vector3(-1f, 1f, 1f);
        return [new("Right", bone.Replace("Side", "Right"), at, palm, elbow), new("Left", bone.Replace("Side", "Left"), at * mirror, palm * mirror, elbow)];
    }
}
