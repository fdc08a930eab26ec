/*
 * Works out which clips a state plays and with what share. Gather passes a share down: BlendMotion
 * divides it among its points, whose motions may be blends themselves, and ClipMotion ends the
 * descent by adding its clip to the list.
 */
using System.Numerics;

namespace Kobura.Engine;

public abstract class AnimatorMotion
{
    public static implicit operator AnimatorMotion(Clip clip) => new ClipMotion(clip.Name, () => clip);

    internal abstract void Gather(Animator animator, float share, List<(Clip Clip, float Share)> into);
}

/// <param name="slot">The name under which <see cref="Animator.Override"/> replaces the clip.</param>
public sealed class ClipMotion(string slot, Func<Clip?> make) : AnimatorMotion
{
    /// <summary>
    /// The clip is made when first needed without an override, and then kept.
    /// </summary>
    private readonly Lazy<Clip?> _clip = new(make);

    public string Slot { get; } = slot;

    internal override void Gather(Animator animator, float share, List<(Clip Clip, float Share)> into)
    {
        // An override wins over the own clip. If there is neither, nothing is added and the
        // gathered shares sum to less than the given one.
        if ((animator.OverrideOf(Slot) ?? _clip.Value) is { } clip)
        {
            into.Add((clip, share));
        }
    }
}

/// <summary>Blends motions by one or two float parameters. At its own point each motion plays alone.</summary>
public sealed class BlendMotion(string x, string? y = null) : AnimatorMotion
{
    private readonly List<(Vector2 At, AnimatorMotion Motion)> _points = [];

    public bool PlaysNearestOnly { get; init; }

    public BlendMotion Add(float atX, AnimatorMotion motion) => Add(atX, 0f, motion);

    public BlendMotion Add(float atX, float atY, AnimatorMotion motion)
    {
        _points.Add((new Vector2(atX, atY), motion));
        return this;
    }

    internal override void Gather(Animator animator, float share, List<(Clip Clip, float Share)> into)
    {
        var at = new Vector2(animator.GetFloat(x), y is null ? 0f : animator.GetFloat(y));
        if (PlaysNearestOnly)
        {
            int nearest = 0;
            for (int i = 1; i < _points.Count; i++)
            {
                // On a tie the earlier point stays. At least one point must have been added,
                // because the nearest is read in any case.
                nearest = Vector2.DistanceSquared(_points[i].At, at) < Vector2.DistanceSquared(_points[nearest].At, at) ? i : nearest;
            }

            _points[nearest].Motion.Gather(animator, share, into);
            return;
        }

        Span<float> weights = stackalloc float[_points.Count];
        float sum = 0f;
        for (int i = 0; i < weights.Length; i++)
        {
            sum += weights[i] = Weight(i, at);
        }

        for (int i = 0; i < weights.Length; i++)
        {
            // Motions with less than a thousandth of the total are left out. Dividing by the sum
            // makes the shares add up, as the raw weights of points in a plane need not sum to 1.
            if (weights[i] > 0.001f * sum)
            {
                _points[i].Motion.Gather(animator, share * weights[i] / sum, into);
            }
        }
    }

    /// <summary>Weight of a point's motion: 1 at the point itself, 0 at the next point and beyond.</summary>
    private float Weight(int i, Vector2 at)
    {
        float weight = 1f;
        for (int j = 0; j < _points.Count; j++)
        {
            var way = _points[j].At - _points[i].At;
            // Skips the point itself and others at the same place, which would divide by zero.
            if (way.LengthSquared() > 0f)
            {
                // Measures how far the value has gone towards the other point; the strictest
                // neighbour decides. With points at 0, 1 and 3 and the value 2, the point at 0
                // gets 0 and the other two get 0.5 each. Beyond the last point, at 5, that point
                // keeps 1 and the rest get 0.
                weight = MathF.Min(weight, 1f - (Vector2.Dot(at - _points[i].At, way) / way.LengthSquared()));
            }
        }

        return MathF.Max(0f, weight);
    }
}
