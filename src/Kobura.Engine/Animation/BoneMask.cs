namespace Kobura.Engine;

/// <summary>A part of a skeleton: the named bones with all bones below them, and optionally the named numbers.</summary>
public sealed class BoneMask(params string[] tops)
{
    /// <summary>Whether named numbers, such as those of the face, belong to the mask.</summary>
    public bool HasValues { get; init; } = true;

    internal float[] For(PoseTargets targets)
    {
        float[] weights = new float[targets.Count];
        for (int i = 0; i < weights.Length; i++)
        {
            bool isIn = targets[i] is null && HasValues;
            for (var t = targets[i]; t is not null && !isIn; t = t.IsBone ? t.Parent : null)
            {
                isIn = tops.Contains(t.Name);
            }

            weights[i] = isIn ? 1f : 0f;
        }

        return weights;
    }
}
