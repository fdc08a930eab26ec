/*
 * An exclusively opened lock file marks the folder as taken, and a second file holds the address
 * and a build mark. TryTake opens the lock and removes a stale address, Publish writes the new
 * one, and Find reads it without touching the lock.
 */
using Kobura.Protocol.Rooms;

namespace Kobura.Server;

/// <summary>Locks a data folder for one server, until the server ends or is killed, and tells other programs of this machine its address.</summary>
internal sealed class DataHold : IDisposable
{
    private const string LockFile = "in-use", AddressFile = "address";

    private readonly string _folder;
    private readonly FileStream _lock;

    private DataHold(string folder, FileStream hold) => (_folder, _lock) = (folder, hold);

    /// <summary>
    /// Joins the version ids of the modules that hold DataHold and IRoomsHub, so Find can tell
    /// whether the running server comes from the same build.
    /// </summary>
    private static string BuildId { get; } = $"{typeof(DataHold).Module.ModuleVersionId:N}{typeof(IRoomsHub).Module.ModuleVersionId:N}";

    public static DataHold? TryTake(string folder)
    {
        FileStream hold;
        try
        {
            // FileShare.None makes a second opening fail with an IOException, which becomes null.
            hold = new FileStream(Path.Combine(folder, LockFile), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }

        try
        {
            // A killed server leaves its address behind. Another program may listen there now.
            Retry.Try(() => File.Delete(Path.Combine(folder, AddressFile)));
            return new DataHold(folder, hold);
        }
        catch
        {
            hold.Dispose();
            throw;
        }
    }

    public void Publish(string address)
    {
        string file = Path.Combine(_folder, AddressFile);
        // Written beside and then moved, so that Find doesn't meet a half-written file.
        Retry.Try(() => File.WriteAllLines(file + ".new", [address, BuildId]));
        Retry.Try(() => File.Move(file + ".new", file, overwrite: true));
    }

    public static (string Address, bool IsSameBuild)? Find(string folder)
    {
        try
        {
            return File.ReadAllLines(Path.Combine(folder, AddressFile)) is [var address, var build] ? (address, build == BuildId) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Dispose()
    {
        try
        {
            // Goes before the lock's release; afterwards it could delete the address of the next
            // server.
            Retry.Try(() => File.Delete(Path.Combine(_folder, AddressFile)));
        }
        finally
        {
            _lock.Dispose();
        }
    }
}
