namespace Kobura.Protocol.Building;

/// <param name="IsDefault">Whether the player chose this land last as the start of their rooms.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
