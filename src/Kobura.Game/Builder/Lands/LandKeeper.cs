using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>Keeps a copy of the player's land of cubes on the server, and loads it on the player's other machines.</summary>
[PartOf(Home.Map)]
public sealed class LandKeeper : Component
{
    private const float SyncSeconds = 45f;

    // Marks a land that came from the server and that the player hasn't changed.
    private const string ServerLandMark = " given";

    private CubeGround? _ground;
    private string _syncRecord = "";

    private float _secondsToSync;
    private bool _isBusy, _failed;

    private bool _isCompared;

    private bool _isServerLandUnreadable;

    public string SyncState => _ground is not { IsAlone: false, IsCreators: true } ? ""
        : _isBusy ? "Updating . . ."
        : _failed ? "Not kept online yet"
        : $"Kept online every {SyncSeconds:0} s";

    // Holds the date and digest of the last land that this machine and the server had in common.
    private string SyncFile => ServerFiles.Own($"{_ground!.Folder}/{Object.Scene.Name}{KeptFiles.SentExtension}");

    // In a room this is known only after the room has sent its contents.
    private bool IsOwn => _ground is { IsAlone: true } or { IsCreators: true, IsToKeep: true } or { IsCreators: true, IsHome: true, IsStored: false };

    protected override void OnStart()
    {
        _ground = World.First<CubeGround>();
        if (_ground is null || !GameState.IsRunning)
        {
            Object.Destroy();
            return;
        }
    }

    protected override void OnFrame(float seconds)
    {
        _secondsToSync -= seconds;
        if (_secondsToSync > 0f || _isBusy || _isServerLandUnreadable || _ground is null)
        {
            return;
        }

        _secondsToSync = SyncSeconds;
        if (!_isCompared)
        {
            Compare();
        }
        else if (_ground is { IsAlone: false, IsCreators: true, IsToKeep: true, IsStored: true })
        {
            StartRoutine(Send(_ground.Copy()));
        }
    }

    /// <summary>
    /// Loads the server's land if it has changed and the local one hasn't, or if the local one is gone. If both have changed since they were last
    /// equal, the server's land is saved under a name, so that neither is lost.
    /// </summary>
    private void Compare()
    {
        if (_ground is not { } ground || !IsOwn)
        {
            return;
        }

        bool isLost = !ground.IsStored && GameState.Storage.ReadText(SyncFile) is { Length: > 0 };
        if (isLost)
        {
            // With the old record the lost land wouldn't be loaded, and what was built since would replace it on the server.
            GameState.Storage.TryWriteText(SyncFile, "");
        }

        _syncRecord = GameState.Storage.ReadText(SyncFile) ?? "";
        int version = ground.Version;
        var memory = World.Get<BuilderMemory>();
        string? here = ground.Cubes.Count == 0 ? null : ground.Text;
        bool isUnchanged = here is null || IsSent(Digest(here));
        _isBusy = true;
        WebApi.Ask(this, "downloadVoxelMap", [new("voxel_map_id", "0")], reply =>
        {
            (_isBusy, _failed) = (false, !reply.IsOk && reply.Status != "NONE");
            if (here is not null && reply[2] != here && (reply.Status == "NONE" || IsOlderThanKnown(reply[1])))
            {
                // The server has no land, or an older one than it had before. The local land is newer, and is sent.
                (_syncRecord, isUnchanged) = ("", false);
            }

            if (!reply.IsOk || _syncRecord.StartsWith(reply[1] + ' ', StringComparison.Ordinal))
            {
                _isCompared = !_failed;
            }
            else if (reply[2] == ground.Text)
            {
                _isCompared = true;

                // A land that came from the server stays marked when the server sends the same one with a new date.
                Remember(reply[1], reply[2], isUnchanged && _syncRecord.Contains(ServerLandMark, StringComparison.Ordinal) ? ServerLandMark : "");
            }
            else if (!isUnchanged || ground.Version != version)
            {
                KeepBeside(reply[2]);
            }
            else if (ground.Load(reply[2]))
            {
                _isCompared = true;
                bool wasGiven = _syncRecord.Contains(ServerLandMark, StringComparison.Ordinal);

                // Remembers the text as written here: another order of cubes would look like a change by the player.
                Remember(reply[1], ground.Text, ServerLandMark);

                // Keeps the player's own last land, however many others the server has sent since.
                memory.PreviousLand = wasGiven ? memory.PreviousLand ?? here : here ?? memory.PreviousLand;
                if (isLost)
                {
                    World.Interface.Notice("Your land is back, as it was kept online", Roles.Success);
                }
                else if (here is not null && !wasGiven && ground.StandingShare(here) < 0.5f)
                {
                    // The player may miss the old land: less than half of it stands in the new one.
                    World.Interface.Notice("This is your land as it was kept online. What stood here before waits under \"Lands\"");
                }
            }
            else
            {
                (_isServerLandUnreadable, _failed) = (true, true);
                World.Interface.TellUnasked("Your land online can't be read", "It stays as it is. What you build now is kept on this machine only.");
            }
        });
    }

    /// <summary>Saves the land online as a copy, which doesn't count towards the player's limit of named lands.</summary>
    private void KeepBeside(string land)
    {
        _isBusy = true;
        string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss}");
        WebApi.Ask(this, "uploadNewVoxelMap", [new("voxel_map_name", name), new("voxel_overwrite", "False"), new("voxel_copy", "True"), new("content", land)], reply =>
        {
            (_isBusy, _isCompared, _failed) = (false, reply.IsOk, !reply.IsOk);
            World.Interface.Notice(
                reply.IsOk ? $"Another land of yours was online. It is kept as \"{name}\"" : reply.Message, reply.IsOk ? Roles.Notice : Roles.Failure);
        });
    }

    private IEnumerable<Wait> Send(Func<string> write)
    {
        _isBusy = true;
        var written = Task.Run(() => write() is var text ? (Text: text, Digest: Digest(text)) : default);
        yield return Wait.For(written);
        var (text, digest) = written.Result;
        if (IsSent(digest))
        {
            _isBusy = false;
            yield break;
        }

        string known = _syncRecord.Length > 0 ? _syncRecord.Split(' ')[0] : "0";
        WebApi.Ask(this, "updateDefaultMapIfPossible", [new("content", text), new("known", known)], reply =>
        {
            (_isBusy, _failed) = (false, !reply.IsOk);
            if (reply.IsOk)
            {
                Remember(reply[1], text);
            }
        });
    }

    private void Remember(string stamp, string text, string given = "") =>
        GameState.Storage.TryWriteText(SyncFile, _syncRecord = $"{stamp} {Digest(text)}{given}");

    private bool IsOlderThanKnown(string stamp) =>
        long.TryParse(stamp, CultureInfo.InvariantCulture, out long kept) && long.TryParse(_syncRecord.Split(' ')[0], CultureInfo.InvariantCulture, out long known) && kept < known;

    private bool IsSent(string digest) => _syncRecord.Contains(' ' + digest, StringComparison.Ordinal);

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
