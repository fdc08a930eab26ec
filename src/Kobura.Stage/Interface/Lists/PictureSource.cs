namespace Kobura.Stage.Interface;

/// <summary>A picture that must be fetched before it can be shown.</summary>
/// <param name="Key">Name of the picture in caches and as a file. A changed picture needs a new name.</param>
/// <param name="Fetch">Returns the picture's file, or null if it isn't available.</param>
public sealed record PictureSource(string Key, Func<Task<byte[]?>> Fetch)
{
    /// <summary>Whether the picture is shown in full size, and no copy of it is stored on the disk.</summary>
    public bool IsLocal { get; init; }

    /// <summary>Whether its maker or a moderator can withdraw the picture. Such a picture isn't stored on the disk.</summary>
    public bool CanGo { get; init; }

    /// <summary>Whether the picture may take long, as one of a place does. Other pictures are fetched in the meantime.</summary>
    public bool IsMadeElsewhere { get; init; }

    /// <summary>Most pixels on the picture's longer side; a larger picture is shrunk, so that it doesn't fill the memory.</summary>
    public int LongestSide { get; init; } = 1024;

    /// <summary>Whether all other pictures come first.</summary>
    public bool CanWait { get; init; }
}
