namespace Kobura.Protocol.Social;

/// <summary>A friend, an open request, or a blocked player.</summary>
public sealed class ListedFriend
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>They play now. Only friends are told.</summary>
    public bool IsOnline { get; set; }

    /// <summary>The room that they are in and where the player can follow them; empty for none.</summary>
    public string Room { get; set; } = "";

    /// <summary>When they played last, in universal time; null if they are no friend.</summary>
    public DateTime? Seen { get; set; }
}
