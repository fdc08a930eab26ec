namespace Kobura.Protocol.Building;

/// <summary>A land of cubes that the server keeps for a player, as the player's list shows it.</summary>
/// <param name="Cubes">How many it has.</param>
/// <param name="IsDefault">Whether the player's rooms began with it when it was last chosen.</param>
public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
