namespace Kobura.Protocol.Creations;

public sealed class CreationPage
{
    /// <summary>Number of creations on all pages. The server counts them up to a limit.</summary>
    public int Total { get; set; }

    public List<ListedCreation> Rows { get; set; } = [];

    /// <summary>Number of creations of this kind that the player keeps.</summary>
    public int Taken { get; set; }

    /// <summary>Most creations of this kind that the player can keep.</summary>
    public int Places { get; set; }
}
