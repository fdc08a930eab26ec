namespace Kobura.Stage.Interface;

/// <summary>A picture that must be fetched before it can be shown.</summary>
/// <param name="Key">Name of the picture in caches and as a file. A changed picture needs a new name.</param>
/// <param name="Fetch">Returns the picture's file, or null if it isn't available.</param>
public sealed record PictureSource(string Key, Func<Task<byte[]?>> Fetch)
{
    /// <summary>Whether the picture is shown in full size and not stored on the disk.</summary>
    public bool IsLocal { get; init; }

    /// <summary>By its maker or a moderator. Such a picture isn't stored on the disk.</summary>
    public bool CanBeWithdrawn { get; init; }

    /// <summary>Whether the picture takes long, such as one of a place. Other pictures are fetched in the meantime.</summary>
    public bool IsSlow { get; init; }

    /// <summary>A larger picture is shrunk, so that it doesn't fill the memory.</summary>
    public int MostSidePixels { get; init; } = 1024;

    public bool HasLowPriority { get; init; }
}
