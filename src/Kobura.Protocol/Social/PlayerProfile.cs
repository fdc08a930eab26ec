namespace Kobura.Protocol.Social;

public sealed class PlayerProfile
{
    public ListedPlayer Player { get; set; } = new();

    /// <summary>Time at which the account was created, in universal time.</summary>
    public DateTime Since { get; set; }

    public string AboutMe { get; set; } = "";

    /// <summary>Number of the avatar's pedestal; 0 for none.</summary>
    public int Pedestal { get; set; }

    public List<DatedText> OldNames { get; set; } = [];

    public List<DatedText> News { get; set; } = [];

    public List<KeptLook> Looks { get; set; } = [];

    /// <summary>Only the player and these friends get this list.</summary>
    public List<OldFriend> Friends { get; set; } = [];
}
