using Kobura.Server.Data;
using Microsoft.Extensions.Caching.Memory;

namespace Kobura.Server.Social;

/// <summary>
/// Has players show pictures of themselves, and knows for a while what they showed before: others still see that, and complain about it. Who
/// shows something bad and then something harmless would get away with it.
/// </summary>
public sealed class ShownPictures : IDisposable
{
    /// <summary>Letters of all of them together; a usual picture has some ten thousand.</summary>
    private const int Most = 50_000_000;

    private static readonly TimeSpan Kept = TimeSpan.FromHours(1);

    private readonly MemoryCache _former = new(new MemoryCacheOptions { SizeLimit = Most });

    public void Show(Avatar avatar, string picture)
    {
        if (avatar.Picture.Length > 0)
        {
            _former.Set((avatar.PlayerId, avatar.Version), avatar.Picture, new MemoryCacheEntryOptions { Size = avatar.Picture.Length, AbsoluteExpirationRelativeToNow = Kept });
        }

        (avatar.Picture, avatar.Version, avatar.Since) = (picture, avatar.Version + 1, DateTime.UtcNow);
    }

    /// <summary>The picture that somebody has seen; the one of today if that is forgotten.</summary>
    /// <param name="version">Its <see cref="Avatar.Version"/>.</param>
    public (int Version, string Picture) Find(Avatar avatar, int version) =>
        version != avatar.Version && _former.TryGetValue((avatar.PlayerId, version), out string? former) ? (version, former!) : (avatar.Version, avatar.Picture);

    public void Dispose() => _former.Dispose();
}
