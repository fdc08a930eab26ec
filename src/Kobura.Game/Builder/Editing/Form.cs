using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Builder;

/// <summary>All that editing changes of something: where it is, how it is turned, how large and of what colour.</summary>
/// <param name="Size">Along its own axes; 1 is as it was made.</param>
/// <param name="Color">Null for its own colours.</param>
public readonly record struct Form(Vector3 Place, Quaternion Turn, Vector3 Size, Color? Color = null)
{
    /// <summary>What is laid on it; null for its own look.</summary>
    public Pattern? Pattern { get; init; }
}
