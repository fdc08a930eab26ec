namespace Kobura.Protocol.Social;

/// <summary>The content of a player's page.</summary>
public sealed class PlayerProfile
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Day on which the account was created, in universal time.</summary>
    public DateTime Since { get; set; }

    public string AboutMe { get; set; } = "";

    /// <summary>Number of the avatar's pedestal; 0 for none.</summary>
    public int Pedestal { get; set; }

    /// <summary>The player's former names, latest first.</summary>
    public List<DatedText> OldNames { get; set; } = [];

    /// <summary>Other news about the player, latest first.</summary>
    public List<DatedText> News { get; set; } = [];

    public List<KeptLook> Looks { get; set; } = [];

    /// <summary>The player's friends. Only the player and these friends get them.</summary>
    public List<OldFriend> Friends { get; set; } = [];
}
