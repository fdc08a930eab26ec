using Kobura.Game.Foundation;

namespace Kobura.Game.Builder;

// What stands here stays: a file for each map.
public sealed partial class BuildingGround
{
    private const float SavePause = 1.5f;

    private Task _writing = Task.CompletedTask;
    private int _savedVersion;
    private float _unsaved;

    private string File => $"things/{Object.Scene.Name}.txt";

    private void Load()
    {
        if (!GameState.IsRunning)
        {
            return;
        }

        string? text = GameState.Storage.ReadText(File);
        var things = text is null ? new PlacedThings() : PlacedThings.Read(text);
        if (things is null)
        {
            World.Log.Warn($"What was placed here can't be read and is kept as {GameState.Storage.PutAside(File)}");
        }

        Take(things ?? new PlacedThings());
        _savedVersion = Version;
    }

    private void SaveSoon(float seconds)
    {
        _unsaved = Version == _savedVersion ? 0f : _unsaved + seconds;
        if (_unsaved > SavePause)
        {
            Save();
        }
    }

    /// <summary>For the end of the map: what comes next may read the file.</summary>
    private void SaveNow()
    {
        Save();
        _writing.Wait();
    }

    /// <summary>Guests don't keep what belongs to somebody else's room.</summary>
    private void Save()
    {
        if (Version != _savedVersion && _isHome && GameState.IsRunning)
        {
            var (storage, file, text) = (GameState.Storage, File, Things.ToText());
            _writing = _writing.ContinueWith(_ => storage.TryWriteText(file, text), TaskScheduler.Default);
        }

        _savedVersion = Version;
    }
}
