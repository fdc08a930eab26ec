namespace Kobura.Protocol.Building;

/// <param name="IsDefault">Whether this is the last land that the player chose to begin rooms with.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
