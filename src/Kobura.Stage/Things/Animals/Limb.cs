using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A leg, arm, fin or wing of a <see cref="Critter"/>, on both sides; its places are those on the right, from the body's middle.</summary>
internal readonly record struct Limb(Vector3 From, Vector3 To, float Thick, Color Color)
{
    /// <summary>Flaps instead of stepping, and is as flat as a leaf.</summary>
    public bool IsWing { get; init; }
}
