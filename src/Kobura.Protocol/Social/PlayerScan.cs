namespace Kobura.Protocol.Social;

public sealed class PlayerScan
{
    public string Name { get; set; } = "";

    /// <summary>"female" or "male".</summary>
    public string Gender { get; set; } = "";

    /// <summary>When the account was created, in universal time.</summary>
    public DateTime Since { get; set; }

    public string Personality { get; set; } = "";

    public string Hint { get; set; } = "";

    /// <summary>Hostility from 0 to 100.</summary>
    public int Hostility { get; set; }

    public long Won { get; set; }

    public long Lost { get; set; }

    /// <summary>Number of different players that the asking player has scanned.</summary>
    public int UniqueScans { get; set; }

    /// <summary>Null if the player hides the statistics.</summary>
    public PlayCounts? Play { get; set; }
}
