namespace Kobura.Protocol.Creations;

/// <summary>A player in the ranking of those who make things of one kind.</summary>
public sealed class MakerRow
{
    public int Rank { get; set; }

    public string Name { get; set; } = "";

    public int Likes { get; set; }

    public int Favourites { get; set; }

    public int Downloads { get; set; }

    /// <summary>How many of their things everybody can see.</summary>
    public int Made { get; set; }
}
