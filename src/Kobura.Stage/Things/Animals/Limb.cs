using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A leg, arm, fin or wing of a <see cref="Critter"/>, on both sides. Its places are on the right, from the body's middle.</summary>
internal readonly record struct Limb(Vector3 From, Vector3 To, float Thick, Color Color)
{
    /// <summary>Whether the limb is as flat as a leaf and flaps instead of stepping.</summary>
    public bool IsWing { get; init; }
}
