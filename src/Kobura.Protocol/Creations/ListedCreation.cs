namespace Kobura.Protocol.Creations;

/// <summary>A creation in a list. The game asks for its picture and data separately.</summary>
public sealed class ListedCreation
{
    /// <summary>The <see cref="Text"/> of creations that come with the game. They have no picture.</summary>
    public const string ReadyMade = "ready-made";

    /// <summary>Beginning of the refusal for a creation that is gone or hidden from the player.</summary>
    public const string Missing = "There is no such ";

    public long Id { get; set; }

    /// <summary>Number among the maker's creations of a kind, from 1. Negative for a new version that others don't use yet.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    public string Owner { get; set; } = "";

    public bool IsOwn { get; set; }

    public string Category { get; set; } = "";

    /// <summary>Additional text for lists, in the kind's own format.</summary>
    public string Text { get; set; } = "";

    public CreationState State { get; set; }

    /// <summary>
    /// State of the maker's changes since the creation became public. Other players don't see these changes yet. Sent to the maker only.
    /// </summary>
    public CreationState? NewVersion { get; set; }

    /// <summary>Number of reports. Only moderators get it.</summary>
    public int Reports { get; set; }

    public int Weight { get; set; }

    public CreationTraits Traits { get; set; }

    /// <summary>Properties for filters, such as "time=night".</summary>
    public List<string> Facets { get; set; } = [];

    /// <summary>Whether friends can open the creation by a code. Only the maker gets this.</summary>
    public bool HasCode { get; set; }

    /// <summary>Time of the last change, in universal time.</summary>
    public DateTime Saved { get; set; }

    /// <summary>Number of the version, from 1. It grows with each replacement by the maker.</summary>
    public int Version { get; set; }

    public int Likes { get; set; }

    /// <summary>Stars from a moderator, 1 to 5; 0 for none.</summary>
    public int Rating { get; set; }

    public int Downloads { get; set; }

    public bool IsLiked { get; set; }

    public bool IsFavourite { get; set; }
}
