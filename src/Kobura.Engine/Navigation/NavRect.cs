namespace Kobura.Engine;

/// <summary>Connected cells of one area. Every straight line within the rectangle is walkable. X1 and Z1 are the last cells inside it.</summary>
internal readonly record struct NavRect(int X0, int Z0, int X1, int Z1, byte Area, float Height);
