using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>The player's own photos in frames. They stay on this machine, so other players see empty frames.</summary>
public sealed class OwnFrames : WorldSystem
{
    private static string File => ServerFiles.Own("things/own-photos.txt");

    private readonly Dictionary<string, string> _photos = [];

    public OwnFrames() => Read();

    /// <summary>Name of the photo in a frame; null for none, and for a deleted photo.</summary>
    public string? this[string frame] => _photos.TryGetValue(frame, out string? photo) && PhotoAlbum.All.Contains(photo) ? photo : null;

    public void Hang(string frame, string photo)
    {
        // A back-up with other photos may have been restored since the start.
        Read();
        _photos[frame] = photo;
        GameState.Storage.TryWriteText(File, string.Join('\n', _photos.Select(static p => $"{p.Key} {p.Value}")));
    }

    private void Read()
    {
        foreach (string[] pair in (GameState.IsRunning ? GameState.Storage.TryReadText(File) ?? "" : "").Split('\n').Select(static l => l.Split(' ', 2)))
        {
            if (pair.Length == 2)
            {
                _photos[pair[0]] = pair[1];
            }
        }
    }
}
