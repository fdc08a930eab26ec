using Kobura.Server.Data;
using Kobura.Server.Web;
using Microsoft.Extensions.Caching.Memory;

namespace Kobura.Server.Social;

/// <summary>
/// Has players show pictures of themselves, and knows for a while what they showed before: others still see that, and complain about it. Who
/// shows something bad and then something harmless would get away with it.
/// </summary>
public sealed class ShownPictures(RateLimits rates) : IDisposable
{
    /// <summary>
    /// Letters of the pictures that a player can show at once, and in an hour from then on: twenty films, or some hundred usual ones. With more of them a bad one
    /// would have to be forgotten.
    /// </summary>
    private const int AtOnce = 3_000_000, AnHour = 2_000_000;

    /// <summary>Bytes of all of them together: what a hundred players can show who do nothing else.</summary>
    private const int Most = 400_000_000;

    /// <summary>Remembered at a time: who was shown which picture.</summary>
    private const int MostSeen = 200_000;

    private static readonly TimeSpan Kept = TimeSpan.FromHours(1);

    private readonly MemoryCache _former = new(new MemoryCacheOptions { SizeLimit = Most }), _seen = new(new MemoryCacheOptions { SizeLimit = MostSeen });

    public void Show(Avatar avatar, string picture)
    {
        if (!rates.Allows($"pictures of {avatar.PlayerId}", AtOnce, AnHour, Kept, picture.Length))
        {
            throw new Refusal("Please wait a minute");
        }

        if (avatar.Picture.Length > 0)
        {
            byte[] file = Convert.FromBase64String(avatar.Picture);
            _former.Set((avatar.PlayerId, avatar.Version), file, new MemoryCacheEntryOptions { Size = file.Length, AbsoluteExpirationRelativeToNow = Kept });
        }

        (avatar.Picture, avatar.Version, avatar.Since) = (picture, avatar.Version + 1, DateTime.UtcNow);
    }

    /// <summary>The picture that somebody has seen; the one of today if that is forgotten.</summary>
    /// <param name="version">Its <see cref="Avatar.Version"/>.</param>
    public (int Version, string Picture) Find(Avatar avatar, int version) =>
        version != avatar.Version && _former.TryGetValue((avatar.PlayerId, version), out byte[]? former)
            ? (version, Convert.ToBase64String(former!)) : (avatar.Version, avatar.Picture);

    /// <summary>Remembers who was shown one. Whoever shows a friend something bad and strikes them off the list would have them complain in vain.</summary>
    public void NoteSeen(long viewer, long player, int version) =>
        _seen.Set((viewer, player, version), true, new MemoryCacheEntryOptions { Size = 1, AbsoluteExpirationRelativeToNow = Kept });

    public bool HasSeen(long viewer, long player, int version) => _seen.TryGetValue((viewer, player, version), out _);

    /// <summary>The last version that they were shown; that of today if there is none.</summary>
    public int LastSeen(long viewer, Avatar avatar)
    {
        int last = avatar.Version;
        while (last > 0 && !HasSeen(viewer, avatar.PlayerId, last))
        {
            last--;
        }

        return last > 0 ? last : avatar.Version;
    }

    public void Dispose()
    {
        _former.Dispose();
        _seen.Dispose();
    }
}
