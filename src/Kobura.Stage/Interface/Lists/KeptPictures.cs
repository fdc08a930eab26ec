/*
 * Keeps fetched picture files in a shared folder, named by their keys. PathOf guards each access:
 * if no game is running or the name isn't safe it gives null, and then Has is false, Read returns
 * null and Write does nothing. Read also turns storage errors into null, so the caller can fetch
 * the picture instead.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

internal sealed class KeptPictures
{
    private const string Folder = "fetched-pictures";

    private const int MostFilesAfterCleanUp = 2000, NewFilesPerCleanUp = 200;

    private int _newFiles;

    public static bool Has(string key) => PathOf(key) is { } path && GameState.Storage.Exists(path);

    public byte[]? Read(string key)
    {
        try
        {
            return PathOf(key) is { } path ? GameState.Storage.ReadBytes(path) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Write(string key, byte[] file)
    {
        try
        {
            if (PathOf(key) is { } path)
            {
                GameState.Storage.WriteBytes(path, file);
                // Cleans up after write 1, 201, 401 and so on, so even a short session does it
                // once. The count is atomic because PictureCache writes from parallel tasks.
                if (Interlocked.Increment(ref _newFiles) % NewFilesPerCleanUp == 1)
                {
                    GameState.Storage.KeepNewest(ServerFiles.Shared(Folder), MostFilesAfterCleanUp);
                }
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // A picture that can't be stored is fetched again next time.
        }
    }

    private static string? PathOf(string key) => GameState.IsRunning && PrivateStorage.IsSafeName(key) ? ServerFiles.Shared($"{Folder}/{key}") : null;
}
