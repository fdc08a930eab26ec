namespace Kobura.Protocol.Building;

/// <param name="IsDefault">Whether this is the land that the player has chosen for new rooms.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
