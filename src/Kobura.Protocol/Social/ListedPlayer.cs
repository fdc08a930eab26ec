namespace Kobura.Protocol.Social;

public sealed class ListedPlayer
{
    /// <summary>Shown instead of a blocked player's name, and instead of that player's names for clans and trades.</summary>
    public const string Nameless = "—";

    /// <summary>Frames of an animated picture, side by side.</summary>
    public const int AnimationFrames = 12;

    /// <summary>Number of the account. A name can pass to another account, the number can't.</summary>
    public long Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Icon of the sign beside the name; empty for none.</summary>
    public string Sign { get; set; } = "";

    /// <summary>The name's colours: <see cref="NameColors"/> as a text; empty for the usual ones.</summary>
    public string Colors { get; set; } = "";

    /// <summary>Short name of the clan; empty for none.</summary>
    public string Clan { get; set; } = "";

    public string ClanName { get; set; } = "";

    public int ClanRank { get; set; }

    public bool IsVerified { get; set; }

    public string Status { get; set; } = "";

    /// <summary>Version of the player's picture. It grows with each new picture; 0 for none.</summary>
    public long Picture { get; set; }

    /// <summary>Number of the ornamental frame around the picture; 0 for none.</summary>
    public int Frame { get; set; }

    public Ties Ties { get; set; }
}
