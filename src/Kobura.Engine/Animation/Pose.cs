namespace Kobura.Engine;

/// <summary><see cref="Cover"/> is a weight for each bone: at 0 the layers below decide how the bone moves, at 1 this pose does.</summary>
internal sealed class Pose
{
    public BonePose[] Bones = [];
    public float[] Cover = [];

    public void Reset(PoseTargets targets)
    {
        Fit(targets.Count);
        targets.RestPose.CopyTo(Bones);
        Array.Clear(Cover);
    }

    public void CopyFrom(Pose other)
    {
        Fit(other.Bones.Length);
        other.Bones.CopyTo(Bones, 0);
        other.Cover.CopyTo(Cover, 0);
    }

    /// <summary>Where only one of the two poses covers a bone, that pose counts alone.</summary>
    public void MixIn(Pose other, float t)
    {
        for (int i = 0; i < Bones.Length; i++)
        {
            // The other pose may have fewer bones, because a clip that plays for the first time can add some.
            float theirs = i < other.Cover.Length ? other.Cover[i] * t : 0f;
            float sum = (Cover[i] * (1f - t)) + theirs;
            if (theirs > 0f)
            {
                Bones[i] = BonePose.Mix(Bones[i], other.Bones[i], theirs / sum);
            }

            Cover[i] = sum;
        }
    }

    public void Overlay(Pose layer, float weight, float[]? mask)
    {
        for (int i = 0; i < layer.Bones.Length; i++)
        {
            float t = layer.Cover[i] * weight * (mask is null ? 1f : mask[i]);
            if (t > 0f)
            {
                Bones[i] = t >= 1f ? layer.Bones[i] : BonePose.Mix(Bones[i], layer.Bones[i], t);
            }
        }
    }

    private void Fit(int count)
    {
        if (Bones.Length != count)
        {
            Array.Resize(ref Bones, count);
            Array.Resize(ref Cover, count);
        }
    }
}
