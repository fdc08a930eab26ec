/*
 * Holds a distance for each side of a rectangle; a single float converts to the same one on all
 * four.
 */
using System.Numerics;

namespace Kobura.Engine;

public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float across, float down)
        : this(across, down, across, down)
    {
    }

    public Vector2 Sum => new(Left + Right, Top + Bottom);

    public static implicit operator Edges(float all) => new(all, all, all, all);
}
