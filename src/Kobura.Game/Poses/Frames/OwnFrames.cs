using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Poses;

/// <summary>
/// Which of the player's own photos hang in which of the frames for them. It stays on this machine, and so do the photos: others see
/// an empty frame.
/// </summary>
public sealed class OwnFrames : WorldSystem
{
    private const string File = "things/own-photos.txt";

    private readonly Dictionary<string, string> _photos;

    public OwnFrames() => _photos = (GameState.IsRunning ? GameState.Storage.ReadText(File) ?? "" : "").Split('\n')
        .Select(static l => l.Split(' ', 2)).Where(static p => p.Length == 2).DistinctBy(static p => p[0]).ToDictionary(static p => p[0], static p => p[1]);

    /// <summary>Name of the photo in a frame; null for none, or for one that the player has deleted.</summary>
    public string? this[string frame] => _photos.TryGetValue(frame, out string? photo) && PhotoAlbum.All.Contains(photo) ? photo : null;

    public void Hang(string frame, string photo)
    {
        _photos[frame] = photo;
        GameState.Storage.TryWriteText(File, string.Join('\n', _photos.Select(static p => $"{p.Key} {p.Value}")));
    }
}
