namespace Kobura.Protocol.Building;

/// <param name="IsDefault">Whether the player has chosen this land for new rooms.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
