namespace Kobura.Engine;

/// <summary>A part of a skeleton: the bones of the given names and all bones below them.</summary>
public sealed class BoneMask(params string[] tops)
{
    /// <summary>Whether the mask also includes the numbers that clips animate, such as how wide a mouth smiles.</summary>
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
