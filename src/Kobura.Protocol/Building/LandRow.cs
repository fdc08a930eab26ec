namespace Kobura.Protocol.Building;

public sealed record LandRow(long Id, string Name, int Cubes, DateTime Saved, bool IsDefault);
