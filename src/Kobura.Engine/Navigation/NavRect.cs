namespace Kobura.Engine;

/// <summary>A rectangle of connected cells, all of one area. Every straight line within it is walkable. The last cells, X1 and Z1, belong to it.</summary>
internal readonly record struct NavRect(int X0, int Z0, int X1, int Z1, byte Area, float Height);
