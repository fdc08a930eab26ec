namespace Kobura.Protocol.Social;

/// <summary>What a player's page shows to others.</summary>
public sealed class PlayerProfile
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>When the account was made, in universal time.</summary>
    public DateTime Since { get; set; }
}
