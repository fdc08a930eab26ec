namespace Kobura.Protocol.Creations;

/// <summary>Something that a player made, as lists show it. Its picture and the thing itself come on request.</summary>
public sealed class ListedCreation
{
    /// <summary>The <see cref="Text"/> of what comes with the game: its data is a movement as the game writes them, and it has no picture.</summary>
    public const string ReadyMade = "ready-made";

    /// <summary>Start of the refusal for a creation that is gone or hidden from the player. Other refusals don't mean that.</summary>
    public const string Missing = "There is no such ";

    public long Id { get; set; }

    /// <summary>Counts a player's creations of a kind from 1.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Name of its maker.</summary>
    public string Owner { get; set; } = "";

    /// <summary>The player who asked made it.</summary>
    public bool IsOwn { get; set; }

    /// <summary>The category by which lists of this kind are divided, if they are.</summary>
    public string Category { get; set; } = "";

    /// <summary>What lists tell besides, in the kind's own words.</summary>
    public string Text { get; set; } = "";

    public CreationState State { get; set; }

    /// <summary>State of the maker's changes since it became public, which others don't see yet. Sent to its maker only.</summary>
    public CreationState? NewVersion { get; set; }

    /// <summary>Players who have reported it; only told to moderators.</summary>
    public int Reports { get; set; }

    /// <summary>How much of it there is, for kinds that have limits for that.</summary>
    public int Weight { get; set; }

    public CreationTraits Traits { get; set; }

    /// <summary>What it says of itself, each as "time=night".</summary>
    public List<string> Facets { get; set; } = [];

    /// <summary>Friends can see it by a code. Only told to its maker.</summary>
    public bool HasCode { get; set; }

    /// <summary>When it got its present content, in universal time.</summary>
    public DateTime Saved { get; set; }

    /// <summary>Counts from 1 how often its maker has put something new into its place.</summary>
    public int Version { get; set; }

    public int Likes { get; set; }

    /// <summary>Stars that a moderator gave, 1 to 5; 0 for none.</summary>
    public int Rating { get; set; }

    /// <summary>Players who have downloaded it.</summary>
    public int Downloads { get; set; }

    /// <summary>The player who asked likes it.</summary>
    public bool IsLiked { get; set; }

    /// <summary>The player who asked has it among the favourites.</summary>
    public bool IsFavourite { get; set; }
}
