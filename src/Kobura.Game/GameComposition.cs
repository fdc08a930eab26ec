using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game;

public sealed class GameComposition : IDisposable
{
    private readonly PrivateStorage _storage;
    private readonly WebRequests _web = new();

    /// <param name="folder">From <see cref="FolderOf"/>.</param>
    public GameComposition(string folder)
    {
        _storage = PrivateStorage.Open(folder);
        IsAnotherPlayer = _storage.Root != folder;
        World = new World(Catalogue(), Environment.TickCount);
        GameState.Reset(World, _storage, _web);
        Task.Run(SaveFile.WarmUp);

        // Reads the recipes of all sounds now, not in the frame that plays the first one.
        _ = AudioManagerArchive.Instance;
    }

    /// <param name="named">Folder that the player chose; null for the default one.</param>
    public static string FolderOf(string? named)
    {
        const string Name = "Kobura";
        return Path.TrimEndingDirectorySeparator(Path.GetFullPath(named is null
            ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Name)
            : PrivateStorage.ChooseFolder(named, Name, SystemInfoDeviceUniqueIdentifier.File, "SaveGame*")));
    }

    public static string StartScene => AllStaticMemberVariable.SCENE_GENERIC_START;

    public World World { get; }

    /// <summary>Whether the folder was already in use, so that this window has another player.</summary>
    public bool IsAnotherPlayer { get; }

    public string Folder => _storage.Root;

    public static Catalogue Catalogue() => new([.. GameCode.Assemblies]);

    /// <summary>Waits until worker threads have finished all models, so that they show in a picture.</summary>
    public void FinishModels()
    {
        World.Get<PeopleWorkshop>().Finish();
        World.Get<PictureStudio>().Finish();
    }

    public void Save()
    {
        if (SaveGame.Exists)
        {
            SaveGame.Instance.autoSaveReturn();
            SaveGame.Instance.Flush();
        }
    }

    /// <summary>Makes the next start of the game wait until this run has ended, instead of using another folder.</summary>
    public void Leave()
    {
        Save();
        _storage.AnnounceEnd();
        Errands.Finish();
    }

    public void Dispose()
    {
        World.Dispose();
        _web.Dispose();

        // Parts of the world may have begun requests to the server while they ended.
        Errands.Finish();
        _storage.Dispose();
    }
}
