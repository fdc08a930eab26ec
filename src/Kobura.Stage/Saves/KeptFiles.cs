namespace Kobura.Stage.Saves;

/// <summary>
/// A folder or a file of the private storage that belongs to the player's account. Mark it with [Listed]: it goes when the account is
/// deleted, and texts can come along in back-ups.
/// </summary>
/// <param name="Name">A folder, or a file; so back-ups call it.</param>
/// <param name="IsInBackUps">For folders of texts; pictures are too large.</param>
/// <param name="Place"><see cref="ServerFiles.Own"/> or <see cref="ServerFiles.Shared"/>; null for what is the same on all servers.</param>
public sealed record KeptFiles(string Name, bool IsInBackUps = false, Func<string, string>? Place = null)
{
    /// <summary>
    /// Ending of the files that note what the server has of the texts beside them. These files are in no back-up. They are deleted when a back-up is restored,
    /// because its texts differ from the server's, which must not replace them.
    /// </summary>
    public const string Sent = ".sent";

    /// <summary>Where it lies now.</summary>
    public string Path => Place?.Invoke(Name) ?? Name;
}
