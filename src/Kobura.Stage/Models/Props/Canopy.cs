using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>Marks what spreads overhead and stops nobody, such as the crown of a tree: a camera can get lost in it.</summary>
public sealed class Canopy : Component
{
    // Part of its height below which an eye is under it.
    private const float Low = 0.25f;

    private readonly List<MeshRenderer> _parts = [];
    private MeshRenderer _widest = null!;

    /// <summary>What carries it and stays in view without it; null if there is no such thing.</summary>
    public MeshRenderer? Trunk { get; set; }

    /// <summary>Hides it from view; its shadow stays.</summary>
    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>The same for what carries it: a trunk never goes alone.</summary>
    public bool IsTrunkHidden
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Whether the straight line down between two places goes through it. Who looks up sees it as it is, unless they are in it.</summary>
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

        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    private void Show()
    {
        float prominence = IsHidden || IsTrunkHidden ? 0f : 1f;
        if (_widest.Prominence != prominence)
        {
            _parts.ForEach(p => p.Prominence = prominence);
        }

        Trunk?.Prominence = IsTrunkHidden ? 0f : 1f;
    }

    protected override void OnWake()
    {
        _parts.AddRange(Object.AllBelow<MeshRenderer>().Where(p => p != Trunk));
        _widest = _parts.MaxBy(static p => p.ModelledBounds.Size.LengthSquared())!;
    }
}
