namespace Kobura.Engine;

/// <summary>A run of triangles in the graphics card.</summary>
/// <param name="Array">Its corners.</param>
/// <param name="First">Number of its first index.</param>
/// <param name="Count">How many indices.</param>
internal readonly record struct MeshPiece(uint Array, int First, int Count);
