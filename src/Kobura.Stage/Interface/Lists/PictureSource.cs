namespace Kobura.Stage.Interface;

/// <param name="Key">Name of the picture in caches and as a file. A changed picture needs a new name.</param>
public sealed record PictureSource(string Key, Func<Task<byte[]?>> Fetch)
{
    /// <summary>Meant for pictures that are on this machine: they are shown in full size, and no copy is stored on the disk.</summary>
    public bool IsLocal { get; init; }

    /// <summary>Whether the maker or a moderator can withdraw the picture. Such a picture isn't stored on the disk.</summary>
    public bool CanBeWithdrawn { get; init; }

    /// <summary>
    /// Whether fetching takes long, such as for a picture of a place that must be drawn first. Other pictures are fetched in the meantime.
    /// </summary>
    public bool IsSlow { get; init; }

    public int MostSidePixels { get; init; } = 1024;

    public bool HasLowPriority { get; init; }
}
