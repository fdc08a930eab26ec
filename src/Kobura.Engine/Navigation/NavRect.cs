namespace Kobura.Engine;

/// <summary>A rectangle of connected cells, all of one area. Within it one walks straight. Both ends are included.</summary>
internal readonly record struct NavRect(int X0, int Z0, int X1, int Z1, byte Area, float Height);
