using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Nodes;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Stage.Saves;

/// <summary>Owns the player's save game document. Callers change it in memory and then call <see cref="autoSaveReturn"/>.</summary>
public sealed partial class SaveGame : Manager<SaveGame>
{
    /// <summary>KOBURA_SAVE_KEY can name another key, so that files with that key stay readable.</summary>
    public static readonly string FileKey =
        Environment.GetEnvironmentVariable("KOBURA_SAVE_KEY") is { Length: 16 or 24 or 32 } own ? own : "58206417395028461739502846173950";

    private const float RetrySeconds = 20f;

    /// <summary>Only back-ups have these fields. Older ones hold the player's other files as plain texts, newer ones packed.</summary>
    private const string PlainFilesField = "otherFiles", PackedFilesField = "packedFiles";

    private const string ReplacedMark = ".replaced";

    private const int MostReplacedFiles = 4;

    private const int MostBackUpFiles = 50_000, MostUnpackedBackUpBytes = 500_000_000;

    /// <summary>Null until a document is loaded, so that nothing overwrites a file that can't be read now.</summary>
    private SaveFile? _file;

    private float _secondsSinceWriteError;
    private bool _wasUnsaved;
    private string _fileName = "";

    /// <summary>Raised when the player's look may have changed. Looks are changed in place, so each save raises it.</summary>
    public event Action? LookChanged;

    public JSON newJSON { get; private set; } = null!;

    /// <summary>Whether the look comes from another edition. Other clothes may be free there, so prices are still to be checked.</summary>
    public bool IsLookBrought { get; set; }

    public string? WriteError => _file?.WriteError;

    public bool IsUnsaved => GameState.Storage.HasWriteFailed || WriteError is not null;

    private const string HeroesFile = "SaveGameQuessaQEV.json";

    public const string FirstHeroOutfit = OutfitKeys.HeroPrefix + "70_";

    public static string getSaveGameFile() => FileOf(AllStaticMemberVariable.GAME);

    private static string FileOf(AllStaticMemberVariable.GAME_SET edition) => edition switch
    {
        AllStaticMemberVariable.GAME_SET.QEV or AllStaticMemberVariable.GAME_SET.QEV_AMAZON => HeroesFile,
        AllStaticMemberVariable.GAME_SET.QVR or AllStaticMemberVariable.GAME_SET.QVR_AMAZON => "SaveGameQuessaQVR.json",
        AllStaticMemberVariable.GAME_SET.QZ or AllStaticMemberVariable.GAME_SET.QZ_AMAZON => "SaveGameQuessaQZ.json",
        _ => "SaveGameQuessaMarvost.json",
    };

    /// <param name="isChosen">False before the player has chosen an edition. Only a chosen edition gets the photos that no edition lists.</param>
    public void Load(bool isChosen = true)
    {
        string name = getSaveGameFile();
        var file = _file;
        if (file is null || name != _fileName)
        {
            file?.Flush();
            file = new SaveFile(GameState.Storage, World.Log, name, FileKey);
        }

        var document = file.Load();
        (_file, _fileName) = (file, name);
        if (document is not null)
        {
            newJSON = document;
            doSpecialBecauseOfBug();
        }
        else
        {
            createNewSaveGame();
        }

        if (isChosen)
        {
            FindPhotos();
        }
    }

    /// <summary>The player's look in another edition. Null without a save game there, and for heroes, whose suits fit nowhere else.</summary>
    public JSONMiyaneKoburaCustomization? LookIn(AllStaticMemberVariable.GAME_SET edition) =>
        FileOf(edition) is var name && name == HeroesFile
            ? null
            : new SaveFile(GameState.Storage, World.Log, name, FileKey).Load()?.jsonMiyaneKoburaCustomization;

    public void BringLook(JSONMiyaneKoburaCustomization? look)
    {
        if (look is not null && newJSON.jsonMiyaneKoburaCustomization.HasFirstLook())
        {
            if (AllStaticMemberVariable.BUILD_QEV)
            {
                newJSON.jsonMiyaneKoburaCustomization.equippedKobura.TakeHead(look.equippedKobura);
            }
            else
            {
                newJSON.jsonMiyaneKoburaCustomization = Records.FromJson<JSONMiyaneKoburaCustomization>(Records.ToJson(look));
            }

            IsLookBrought = true;
            autoSaveReturn();
        }
    }

    public void createNewSaveGame()
    {
        newJSON = new JSON();
        if (AllStaticMemberVariable.BUILD_QUESSA_QZ)
        {
            newJSON.jsonMiyaneKoburaCustomization = JSONMiyaneKoburaCustomization.createDefaultOutfit();
        }
        else if (AllStaticMemberVariable.BUILD_QEV)
        {
            newJSON.jsonMiyaneKoburaCustomization = JSONMiyaneKoburaCustomization.createDefaultOutfit();
            newJSON.jsonMiyaneKoburaCustomization.equippedKobura.uniform_KEY = FirstHeroOutfit;
        }
        else if (AllStaticMemberVariable.BUILD_YH)
        {
            addDefaultOutfitCustomization();
        }

        autoSaveReturn();
    }

    public bool autoSaveReturn()
    {
        _file?.Save(newJSON);
        LookChanged?.Invoke();
        return true;
    }

    public void Flush() => _file?.Flush();

    /// <summary>Deletes the player's files in all editions and begins an empty document, as after the deletion of the account.</summary>
    public void resetJSON()
    {
        Flush();
        PlayerFiles.Delete();
        newJSON = new JSON();
        autoSaveReturn();
    }

    public string giveMeJSONasStringEncrypted()
    {
        var all = JsonNode.Parse(Records.ToJson(newJSON))!.AsObject();
        all[PackedFilesField] = Pack(PlayerFiles.Read());
        return Ciphers.EncryptText(all.ToJsonString(), FileKey);
    }

    /// <summary>Files with what restored back-ups have replaced, the latest first.</summary>
    public static IReadOnlyList<string> ReplacedFiles =>
        [.. GameState.Storage.Files("", getSaveGameFile() + ReplacedMark + "*").OrderByDescending(TimeOf)];

    /// <summary>Whether a back-up would change or remove what the player made for all editions.</summary>
    public static bool HasOtherSharedFiles(string backup) => SaveFile.Parse(backup, FileKey) is { } document && TakeFiles(document) is { } files && PlayerFiles.HasOtherSharedFiles(files);

    /// <summary>Restores one of <see cref="ReplacedFiles"/>.</summary>
    public bool GoBackTo(string file, bool keepsShared = false)
    {
        bool isBack = replaceJSON(GameState.Storage.TryReadText(file) ?? "", keepsShared, file);
        if (isBack && !keepsShared)
        {
            // With shared files kept, the old file may still hold things that are nowhere else.
            PlayerFiles.TryDelete(file);
        }

        return isBack;
    }

    /// <summary>Restores a back-up. Returns false, and changes nothing, if it can't be read or the disk refuses it.</summary>
    /// <param name="keepsShared">Whether things for all editions stay as they are, and only missing ones are added.</param>
    /// <param name="from">The one of <see cref="ReplacedFiles"/> that holds this back-up; null for other back-ups.</param>
    public bool replaceJSON(string enciphered, bool keepsShared = false, string? from = null)
    {
        string replaced = $"{getSaveGameFile()}{ReplacedMark}-{Guid.NewGuid():N}";
        if (SaveFile.Parse(enciphered, FileKey) is not { } document || !GameState.Storage.TryWriteText(replaced, giveMeJSONasStringEncrypted()))
        {
            return false;
        }

        if (TakeFiles(document) is { } files && !PlayerFiles.Replace(files, keepsShared))
        {
            PlayerFiles.TryDelete(replaced);
            return false;
        }

        // Photos are in no back-up: those on this machine stay.
        document.jsonPossession.AddMissingPhotos(newJSON.jsonPossession);
        newJSON = document;

        // The oldest and the newest file stay. Of the others the one goes whose neighbours are closest to each other in time.
        for (var kept = ReplacedFiles.Where(f => f != from).ToList(); kept.Count > MostReplacedFiles;)
        {
            int least = Enumerable.Range(1, kept.Count - 2).MinBy(i => TimeOf(kept[i - 1]) - TimeOf(kept[i + 1]));
            PlayerFiles.TryDelete(kept[least]);
            kept.RemoveAt(least);
        }

        return autoSaveReturn();
    }

    private static DateTime TimeOf(string file) => File.GetLastWriteTimeUtc(GameState.Storage.FullPath(file));

    private static Dictionary<string, string>? TakeFiles(JSON backup) =>
        backup.UnknownFields?.Remove(PackedFilesField, out var packed) == true ? Unpack(packed.GetString() ?? "")
        : backup.UnknownFields?.Remove(PlainFilesField, out var plain) == true
            && Records.TryFromJson<Dictionary<string, string>>(plain.GetRawText()) is { Count: <= MostBackUpFiles } files ? files
        : null;

    private static string Pack(Dictionary<string, string> files)
    {
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Optimal))
        {
            JsonSerializer.Serialize(zip, files);
        }

        return Convert.ToBase64String(packed.ToArray());
    }

    private static Dictionary<string, string>? Unpack(string packed)
    {
        try
        {
            byte[] file = Convert.FromBase64String(packed);
            using var zip = new GZipStream(new MemoryStream(file), CompressionMode.Decompress);
            return CanBeUnpacked(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(zip) : null;
        }
        catch (Exception e) when (e is FormatException or InvalidDataException or JsonException)
        {
            return null;
        }
    }

    private static bool CanBeUnpacked(byte[] file)
    {
        using var zip = new GZipStream(new MemoryStream(file), CompressionMode.Decompress);
        byte[] part = new byte[80_000];
        long bytes = 0, marks = 0;
        while (bytes <= MostUnpackedBackUpBytes && marks <= 4 * MostBackUpFiles && zip.Read(part) is > 0 and var got)
        {
            // Each file has four quotation marks: two around its name and two around its text. Those inside a text are escaped as \u0022.
            (bytes, marks) = (bytes + got, marks + part.AsSpan(0, got).Count((byte)'"'));
        }

        return bytes <= MostUnpackedBackUpBytes && marks <= 4 * MostBackUpFiles;
    }

    protected override void OnWake()
    {
        base.OnWake();
        Load(isChosen: World.ActiveScene.Name != AllStaticMemberVariable.SCENE_GENERIC_START);
    }

    protected override void OnFrame(float seconds)
    {
        if (_file?.TakeMessage() is { } news)
        {
            World.Interface.Notice(news, Roles.Failure);
        }

        // The save file reports its own failures. This message is for other files, such as things that the player built.
        bool lacksRoom = IsUnsaved;
        if (lacksRoom && !_wasUnsaved && WriteError is null)
        {
            World.Interface.Notice(SaveFile.DiskRefusalMessage, Roles.Failure);
        }

        _wasUnsaved = lacksRoom;
        _secondsSinceWriteError = WriteError is null ? 0f : _secondsSinceWriteError + seconds;
        if (_secondsSinceWriteError > RetrySeconds)
        {
            _secondsSinceWriteError = 0f;
            autoSaveReturn();
        }
    }

    protected override void OnDestroy() => Flush();

    private void doSpecialBecauseOfBug()
    {
        newJSON.jsonStoryMode.fixDuplicatedEntries();
        if (newJSON.jsonAntiCheat.doThisOneForSixMonths)
        {
            newJSON.jsonAntiCheat.doThisOneForSixMonths = false;
            newJSON.jsonStoryMode.playerCanPostHighscore = newJSON.jsonAntiCheat.playerCanPostHighscore;
        }
    }
}
