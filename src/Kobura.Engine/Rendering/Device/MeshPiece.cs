namespace Kobura.Engine;

/// <param name="Array">Number of the vertex array.</param>
/// <param name="First">Position of the first index.</param>
/// <param name="Count">Number of indices.</param>
internal readonly record struct MeshPiece(uint Array, int First, int Count);
