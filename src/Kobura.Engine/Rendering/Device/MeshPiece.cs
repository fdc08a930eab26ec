namespace Kobura.Engine;

/// <summary>A range of indices in a vertex array.</summary>
internal readonly record struct MeshPiece(uint Array, int First, int Count);
