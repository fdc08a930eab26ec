/*
 * Ties a mesh corner to bones by number and weight, and mixes such ties while keeping to four
 * bones.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>Up to four bones that a corner of a mesh follows, with weights that add up to 1.</summary>
public readonly record struct BoneShare(byte A, byte B, byte C, byte D, Vector4 Share)
{
    public IEnumerable<byte> Indices => [A, B, C, D];

    public IEnumerable<float> Weights => [Share.X, Share.Y, Share.Z, Share.W];

    /// <summary>
    /// The number must fit a byte, 0 to 255. Unused places name bone 0 with weight 0, which adds
    /// nothing.
    /// </summary>
    public static BoneShare Of(int bone) => new((byte)bone, 0, 0, 0, Vector4.UnitX);

    public static BoneShare Between(int from, int to, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return new BoneShare((byte)from, (byte)to, 0, 0, new Vector4(1f - t, t, 0f, 0f));
    }

    public static BoneShare Lerp(BoneShare a, BoneShare b, float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        Span<(byte Bone, float Weight)> all =
        [
            (a.A, a.Share.X * (1f - t)), (a.B, a.Share.Y * (1f - t)), (a.C, a.Share.Z * (1f - t)), (a.D, a.Share.W * (1f - t)),
            (b.A, b.Share.X * t), (b.B, b.Share.Y * t), (b.C, b.Share.Z * t), (b.D, b.Share.W * t),
        ];
        // Merges equal bones into their first entry. Halfway between all of bone 3 and an even
        // split of 3 and 5, bone 3 gets 0.5 + 0.25 and bone 5 gets 0.25.
        for (int i = 0; i < all.Length; i++)
        {
            for (int k = i + 1; k < all.Length; k++)
            {
                if (all[k].Bone == all[i].Bone)
                {
                    all[i].Weight += all[k].Weight;
                    all[k].Weight = 0f;
                }
            }
        }

        // Up to eight bones can remain, so the four heaviest are kept and divided by their sum to
        // add up to 1 again.
        all.Sort(static (x, y) => y.Weight.CompareTo(x.Weight));
        float sum = all[0].Weight + all[1].Weight + all[2].Weight + all[3].Weight;
        return new BoneShare(
            all[0].Bone, all[1].Bone, all[2].Bone, all[3].Bone,
            new Vector4(all[0].Weight, all[1].Weight, all[2].Weight, all[3].Weight) / sum);
    }
}
