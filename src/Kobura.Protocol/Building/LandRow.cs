namespace Kobura.Protocol.Building;

/// <summary>A land of cubes that the server keeps for a player, as a row of the player's list.</summary>
/// <param name="IsDefault">Whether the player chose this land last as the start of their rooms.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
