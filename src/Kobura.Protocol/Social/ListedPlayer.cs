namespace Kobura.Protocol.Social;

/// <summary>A player as lists show them to another one.</summary>
public sealed class ListedPlayer
{
    /// <summary>Stands in lists in place of a blocked player's name.</summary>
    public const string Nameless = "—";

    /// <summary>Frames of an animated picture, side by side.</summary>
    public const int FilmLength = 12;

    /// <summary>Number of the account. The name can change hands, the number never does.</summary>
    public long Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Icon of the sign beside the name; empty for none.</summary>
    public string Sign { get; set; } = "";

    /// <summary><see cref="NameColors"/> as a text; empty for the usual ones.</summary>
    public string Colors { get; set; } = "";

    /// <summary>Short name of their clan; empty for none.</summary>
    public string Clan { get; set; } = "";

    /// <summary>Full name of the clan; empty for none.</summary>
    public string ClanName { get; set; } = "";

    /// <summary>Their place in <see cref="ClanRanks"/>.</summary>
    public int ClanRank { get; set; }

    /// <summary>The account has proved that a person plays with it.</summary>
    public bool IsVerified { get; set; }

    /// <summary>What they say beside the name.</summary>
    public string Status { get; set; } = "";

    /// <summary>Grows with each new picture; 0 for none.</summary>
    public long Picture { get; set; }

    /// <summary>Number of the frame around it; 0 for none.</summary>
    public int Frame { get; set; }

    /// <summary>How the asker stands to them.</summary>
    public Ties Ties { get; set; }
}
