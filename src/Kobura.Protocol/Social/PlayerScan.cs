namespace Kobura.Protocol.Social;

/// <summary>What a scan finds out about a player, from the server's own counts.</summary>
public sealed class PlayerScan
{
    public string Name { get; set; } = "";

    /// <summary>"female" or "male".</summary>
    public string Gender { get; set; } = "";

    /// <summary>When the account was made, in universal time.</summary>
    public DateTime Since { get; set; }

    public string Personality { get; set; } = "";

    /// <summary>Says what it comes from.</summary>
    public string Hint { get; set; } = "";

    /// <summary>From 0 for hugs alone to 100 for fights alone.</summary>
    public int Hostility { get; set; }

    /// <summary>Fights won and lost.</summary>
    public long Won { get; set; }

    public long Lost { get; set; }

    /// <summary>Different players that the asker has scanned.</summary>
    public int UniqueScans { get; set; }

    /// <summary>Null if the player keeps it to themselves.</summary>
    public PlayCounts? Play { get; set; }
}
