using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game;

/// <summary>Puts the game together: what it is made of, where it begins and what it keeps on this machine.</summary>
public sealed class GameComposition : IDisposable
{
    private readonly PrivateStorage _storage;
    private readonly WebRequests _web = new();

    /// <summary>Starts a fresh game that keeps its files in <paramref name="folder"/>, which <see cref="FolderOf"/> gives.</summary>
    public GameComposition(string folder)
    {
        _storage = PrivateStorage.Open(folder);
        IsAnotherPlayer = _storage.Root != folder;
        World = new World(Catalogue(), Environment.TickCount);
        GameState.Reset(World, _storage, _web);
        Task.Run(SaveFile.Prepare);

        // It reads its sounds beside the start, not in the frame that plays the first one.
        _ = AudioManagerArchive.Instance;
    }

    /// <summary>The folder for what somebody has named, or for the usual one.</summary>
    public static string FolderOf(string? named)
    {
        const string Name = "Kobura";
        return Path.TrimEndingDirectorySeparator(Path.GetFullPath(named is null
            ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Name)
            : PrivateStorage.In(named, Name, SystemInfoDeviceUniqueIdentifier.File, "SaveGame*")));
    }

    public static string StartScene => AllStaticMemberVariable.SCENE_GENERIC_START;

    public World World { get; }

    /// <summary>Whether the folder was taken, so that somebody else plays in this window.</summary>
    public bool IsAnotherPlayer { get; }

    /// <summary>The game's own folder, which nothing else uses at the same time.</summary>
    public string Folder => _storage.Root;

    /// <summary>Every scene, screen, template and asset of the game.</summary>
    public static Catalogue Catalogue() => new([.. GameCode.Assemblies]);

    /// <summary>Waits for all that is being made on worker threads, so that a picture shows it.</summary>
    public void FinishModels()
    {
        World.Get<PeopleWorkshop>().Finish();
        World.Get<PictureStudio>().Finish();
    }

    /// <summary>Waits until all that the player has done is on the disk.</summary>
    public void Save()
    {
        if (SaveGame.Exists)
        {
            // Much changes in place and waits for the next save.
            SaveGame.Instance.autoSaveReturn();
            SaveGame.Instance.Flush();
        }
    }

    /// <summary>Saves, has the next start wait for this game's folder, and ends what is on its way to the server.</summary>
    public void Leave()
    {
        Save();
        _storage.Leave();
        Errands.Finish();
    }

    public void Dispose()
    {
        World.Dispose();
        _web.Dispose();

        // What is left unfinished is written while the world ends.
        Errands.Finish();
        _storage.Dispose();
    }
}
