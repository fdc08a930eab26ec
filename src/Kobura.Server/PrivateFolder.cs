namespace Kobura.Server;

/// <summary>Creates folders that other users of the machine can't read. On Windows, the parent folder decides about that.</summary>
internal static class PrivateFolder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <param name="isOurs">Whether only the server uses the folder. An existing folder is closed to other users only then.</param>
    public static void Make(string folder, bool isOurs)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder);
        }
        else if (!Directory.Exists(folder))
        {
            Directory.CreateDirectory(folder, OwnerOnly);
        }
        else if (isOurs && File.GetUnixFileMode(folder) != OwnerOnly)
        {
            if (File.GetUnixFileMode(folder).HasFlag(UnixFileMode.StickyBit))
            {
                // For example /tmp: hardly any other program could run if that were closed.
                throw new IOException($"{folder} is for all users of this machine. Name a folder in it");
            }

            File.SetUnixFileMode(folder, OwnerOnly);
        }
    }
}
