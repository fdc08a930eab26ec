namespace Kobura.Stage.Saves;

/// <summary>
/// A folder or a file of the private storage that belongs to the player's account. It is deleted with the account, and texts can be part of back-ups.
/// Mark a static field with [Listed] to add it.
/// </summary>
/// <param name="Place"><see cref="ServerFiles.Own"/> or <see cref="ServerFiles.Shared"/>; null for files that are the same on all servers.</param>
public sealed record KeptFiles(string Name, bool IsInBackUps = false, Func<string, string>? Place = null)
{
    /// <summary>
    /// Ending of the files that note which version of a text the server has. Back-ups don't contain them, and a restored back-up deletes them.
    /// Otherwise the server's version could replace the restored text.
    /// </summary>
    public const string SentExtension = ".sent";

    public string Path => Place?.Invoke(Name) ?? Name;
}
