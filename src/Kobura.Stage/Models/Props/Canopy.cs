using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Marks what spreads overhead without being solid, such as the crown of a tree: a camera can get lost in it.</summary>
public sealed class Canopy : Component
{
    // Part of its height below which an eye is under it.
    private const float Low = 0.25f;

    // Part of its size within which one sees nothing through it.
    private const float Dense = 0.9f;

    private MeshRenderer _widest = null!;

    /// <summary>Whether the straight line down between two places goes through it. From below it stays solid, unless the viewer is in it.</summary>
    /// <param name="size">1 for it as it is.</param>
    public bool IsBetween(Vector3 from, Vector3 to, float size)
    {
        var box = _widest.WorldBounds;
        var half = box.Size / 2f * size;
        var (a, b) = ((from - box.Center) / half, (to - box.Center) / half);
        if (Vector3.Abs(a) is { X: < 1f, Y: < 1f, Z: < 1f })
        {
            return true;
        }

        if (from.Y < box.Min.Y + (box.Size.Y * Low))
        {
            return false;
        }

        return Meets(a, b);
    }

    /// <summary>Whether its leaves are between an eye and what that looks at. Things in the leaves, and its own trunk, don't count as hidden.</summary>
    public bool Hides(Vector3 eye, Vector3 sight)
    {
        var box = _widest.WorldBounds;
        var half = box.Size / 2f * Dense;
        var (a, b) = ((eye - box.Center) / half, (sight - box.Center) / half);
        return a.LengthSquared() > 1f && !box.Contains(sight) && Meets(a, b);
    }

    /// <summary>Whether the straight line between two points comes within 1 of the middle.</summary>
    private static bool Meets(Vector3 a, Vector3 b)
    {
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    protected override void OnWake() => _widest = Object.AllBelow<MeshRenderer>().MaxBy(static p => p.ModelledBounds.Size.LengthSquared())!;
}
