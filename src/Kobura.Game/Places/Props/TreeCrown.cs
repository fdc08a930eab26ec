using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Places.Props;

/// <summary>Marks a tree with a crown in which a camera behind a tall rider can get lost.</summary>
public sealed class TreeCrown : Component
{
    private readonly List<MeshRenderer> _parts = [];
    private bool _isHidden;

    /// <summary>Hides the tree from view; its shadow stays.</summary>
    public bool IsHidden
    {
        get => _isHidden;
        set
        {
            if (value != _isHidden)
            {
                _isHidden = value;
                _parts.ForEach(p => p.Prominence = value ? 0f : 1f);
            }
        }
    }

    /// <summary>Whether the straight line between two places goes through the crown.</summary>
    /// <param name="size">1 for the crown as it is.</param>
    public bool IsBetween(Vector3 from, Vector3 to, float size)
    {
        var crown = _parts[^1].WorldBounds;
        var half = crown.Size / 2f * size;
        var (a, b) = ((from - crown.Center) / half, (to - crown.Center) / half);
        float along = Math.Clamp(Vector3.Dot(-a, b - a) / MathF.Max((b - a).LengthSquared(), 1e-6f), 0f, 1f);
        return Vector3.Lerp(a, b, along).LengthSquared() < 1f;
    }

    protected override void OnWake() => _parts.AddRange(Object.AllBelow<MeshRenderer>());
}
