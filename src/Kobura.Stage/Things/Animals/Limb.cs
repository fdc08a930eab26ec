using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Things;

/// <summary>A pair of limbs or wings. The places are those of the right one, relative to the middle of the body.</summary>
internal readonly record struct Limb(Vector3 From, Vector3 To, float Radius, Color Color)
{
    public bool IsWing { get; init; }
}
