using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>Lands of cubes that the game saves on this machine by itself, each in a file.</summary>
public static class KeptLands
{
    public const string BeforeOthers = "As it was before others came", LastVisit = "Last visit", LastLoaded = "Back to what stood here before";

    private const string Folder = "lands";

    [Listed]
    private static readonly KeptFiles Kept = new(Folder, IsInBackUps: true, ServerFiles.Own);

    public static IReadOnlyList<string> Names => GameState.Storage.Files(ServerFiles.Own(Folder));

    /// <summary>The text of a land for <see cref="SharedGround.Load(string)"/>; null if the file can't be read.</summary>
    public static string? Read(string name) => GameState.Storage.TryReadText(ServerFiles.Own($"{Folder}/{name}"));

    /// <summary>Gives a function that saves the land under this name. It can run on any thread.</summary>
    public static Action Keep(string name, Func<string> land)
    {
        var (storage, file) = (GameState.Storage, ServerFiles.Own($"{Folder}/{name}"));
        return () => storage.TryWriteText(file, land());
    }
}
