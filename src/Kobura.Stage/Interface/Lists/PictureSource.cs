namespace Kobura.Stage.Interface;

/// <summary>A picture that must be fetched before it can be shown.</summary>
/// <param name="Key">Its name in caches, as a file can have it. Another picture has another one.</param>
/// <param name="Fetch">Gives the picture's file, or null if it can't be had.</param>
public sealed record PictureSource(string Key, Func<Task<byte[]?>> Fetch)
{
    /// <summary>It comes from this disk anyway: no copy is kept beside it.</summary>
    public bool IsLocal { get; init; }

    /// <summary>Its maker or a moderator can take it back: it is asked for each time, and no copy is kept here.</summary>
    public bool CanGo { get; init; }

    /// <summary>Fetching it only waits, perhaps for long, until another game has made it: other pictures are fetched meanwhile.</summary>
    public bool IsMadeElsewhere { get; init; }

    /// <summary>
    /// Most pixels that are kept on the longer side of pictures from other players. The usual value is more than any game shows. Many pictures
    /// of the largest size that the server takes would fill the memory.
    /// </summary>
    public int LongestSide { get; init; } = 1024;

    /// <summary>Players can hang up ever new pictures, so these are fetched after everything else in view.</summary>
    public bool CanWait { get; init; }
}
