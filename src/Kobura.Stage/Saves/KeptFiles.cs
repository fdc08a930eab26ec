namespace Kobura.Stage.Saves;

/// <summary>
/// A folder or a file of the private storage that belongs to the player's account. Mark it with [Listed]. It is deleted with the account,
/// and texts can be part of back-ups.
/// </summary>
/// <param name="Name">Name of the folder or file, also in back-ups.</param>
/// <param name="IsInBackUps">Whether back-ups contain the folder. Only texts are small enough.</param>
/// <param name="Place"><see cref="ServerFiles.Own"/> or <see cref="ServerFiles.Shared"/>; null for files that are the same on all servers.</param>
public sealed record KeptFiles(string Name, bool IsInBackUps = false, Func<string, string>? Place = null)
{
    /// <summary>
    /// Ending of the files that note what the server has of the texts beside them. These files are in no back-up. They are deleted when a back-up is
    /// restored, because its texts differ from the server's, which must not replace them.
    /// </summary>
    public const string Sent = ".sent";

    /// <summary>Present path of the folder or file.</summary>
    public string Path => Place?.Invoke(Name) ?? Name;
}
