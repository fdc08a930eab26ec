namespace Kobura.Server.Data;

/// <summary>The last copy of a player's save game in one edition, enciphered by the game.</summary>
public sealed class Backup
{
    public long PlayerId { get; set; }

    public required string Edition { get; set; }

    public required string Payload { get; set; }

    public DateTime Saved { get; set; }
}
