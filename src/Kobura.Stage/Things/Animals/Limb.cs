using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A leg, arm, fin or wing of a <see cref="Critter"/>. It is drawn on both sides.</summary>
/// <param name="From">Root of the right limb, relative to the middle of the body.</param>
/// <param name="To">Tip of the right limb, relative to the middle of the body.</param>
internal readonly record struct Limb(Vector3 From, Vector3 To, float Radius, Color Color)
{
    /// <summary>Whether the limb is as flat as a leaf and flaps instead of stepping.</summary>
    public bool IsWing { get; init; }
}
