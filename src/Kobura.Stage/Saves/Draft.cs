using Kobura.Engine;

namespace Kobura.Stage.Saves;

/// <summary>
/// A record that the game keeps by itself, such as unfinished work. It is read at first use and written on a worker after each change, or once after
/// several quick ones. Never change the record itself: put a new one in its place.
/// </summary>
/// <param name="place">Path of the record's file. If the path depends on the account, each account has a record of its own.</param>
/// <param name="read">Makes the record from the file's text; null if the text is the record as JSON.</param>
public sealed class Draft<T>(Func<string> place, Func<string?, T?>? read = null)
    where T : class
{
    // Static, because the next map's draft reads the same file and has to wait for this write.
    private static Task _lastWrite = Task.CompletedTask;

    private string? _file;
    private T? _value;
    private bool _isUnreadable;

    public Draft(string file, Func<string?, T?>? read = null)
        : this(() => file, read)
    {
    }

    /// <summary>Null for none. Setting null deletes the file.</summary>
    public T? Value
    {
        get
        {
            string file = place();
            if (file != _file)
            {
                (_file, _value) = (file, Read(file));
            }

            return _value;
        }

        set
        {
            if (Equals(Value, value))
            {
                return;
            }

            _value = value;
            if (!_isUnreadable)
            {
                var (storage, file) = (GameState.Storage, _file!);
                _lastWrite = _lastWrite.ContinueWith(_ => Write(storage, file, value), TaskScheduler.Default);
                Errands.Add(_lastWrite);
            }
        }
    }

    /// <summary>A file that can't be read isn't overwritten.</summary>
    private T? Read(string file)
    {
        _lastWrite.Wait();
        try
        {
            _isUnreadable = false;
            string? text = GameState.Storage.ReadText(file);
            return read is null ? Records.TryFromJson<T>(text) : read(text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            GameState.World.Log.Error($"{file} can't be read", e);
            _isUnreadable = true;
            return null;
        }
    }

    private void Write(PrivateStorage storage, string file, T? value)
    {
        if (file == _file && !Equals(value, _value))
        {
            return;
        }

        try
        {
            if (value is null)
            {
                storage.Delete(file);
            }
            else
            {
                storage.TryWriteText(file, value as string ?? Records.ToJson(value));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // The next change tries again. After the game's end nothing is written.
        }
    }
}
