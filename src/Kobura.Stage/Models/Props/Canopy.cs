using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Marks an object overhead that isn't solid but can block a camera, such as the crown of a tree.</summary>
public sealed class Canopy : Component
{
    private const float UnderCrownHeightShare = 0.25f;

    private const float OpaqueSizeShare = 0.9f;

    private MeshRenderer _widest = null!;

    /// <summary>Whether the canopy surrounds <paramref name="from"/> or is on the way to <paramref name="to"/>. False from below the crown.</summary>
    /// <param name="size">Factor for the size of the crown; 1 for its real size.</param>
    public bool IsBetween(Vector3 from, Vector3 to, float size)
    {
        var box = _widest.WorldBounds;
        var half = box.Size / 2f * size;
        var (a, b) = ((from - box.Center) / half, (to - box.Center) / half);
        if (Vector3.Abs(a) is { X: < 1f, Y: < 1f, Z: < 1f })
        {
            return true;
        }

        if (from.Y < box.Min.Y + (box.Size.Y * UnderCrownHeightShare))
        {
            return false;
        }

        return MeetsUnitBall(a, b);
    }

    /// <summary>Whether the canopy hides a target from a camera. False if the camera or the target is inside the canopy.</summary>
    public bool Hides(Vector3 eye, Vector3 sight)
    {
        var box = _widest.WorldBounds;
        var half = box.Size / 2f * OpaqueSizeShare;
        var (a, b) = ((eye - box.Center) / half, (sight - box.Center) / half);
        return a.LengthSquared() > 1f && !box.Contains(sight) && MeetsUnitBall(a, b);
    }

    private static bool MeetsUnitBall(Vector3 a, Vector3 b)
    {
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    protected override void OnWake() => _widest = Object.AllBelow<MeshRenderer>().MaxBy(static p => p.ModelledBounds.Size.LengthSquared())!;
}
