namespace Kobura.Protocol.Social;

/// <summary>What a player's page shows to others.</summary>
public sealed class PlayerProfile
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>When the account was made, in universal time.</summary>
    public DateTime Since { get; set; }

    /// <summary>What the player says about themselves.</summary>
    public string AboutMe { get; set; } = "";

    /// <summary>Number of what the avatar stands on; 0 for nothing.</summary>
    public int Pedestal { get; set; }

    /// <summary>What the player was called before, the latest first.</summary>
    public List<DatedText> OldNames { get; set; } = [];

    /// <summary>What else there is to tell, the latest first.</summary>
    public List<DatedText> News { get; set; } = [];

    /// <summary>What the player keeps on hangers, by their numbers.</summary>
    public List<KeptLook> Looks { get; set; } = [];

    /// <summary>Only the player and their friends see them.</summary>
    public List<OldFriend> Friends { get; set; } = [];
}
