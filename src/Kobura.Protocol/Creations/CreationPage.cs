namespace Kobura.Protocol.Creations;

/// <summary>One page of a list of creations.</summary>
public sealed class CreationPage
{
    /// <summary>How many there are on all pages.</summary>
    public int Total { get; set; }

    public List<ListedCreation> Rows { get; set; } = [];

    /// <summary>How many creations of this kind the player keeps.</summary>
    public int Taken { get; set; }

    /// <summary>How many the player can keep.</summary>
    public int Places { get; set; }
}
