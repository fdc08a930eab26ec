using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Builder;

/// <summary>
/// Has the player's land of cubes stand in their next room on any machine: the creator's game sends it to the server while the room
/// builds, and a machine on which nothing was built since takes what the server has.
/// </summary>
[PartOf(Home.Map)]
public sealed class LandKeeper : Component
{
    private const float Pause = 45f;

    /// <summary>Stands in the file as long as the player has changed nothing in what the server sent.</summary>
    private const string Given = " given";

    private CubeGround? _ground;
    private string _sent = "";

    private float _until;
    private bool _isBusy, _failed;

    /// <summary>Until it is known what the server has, nothing is stored over it.</summary>
    private bool _isKnown;

    // What only a later game can read stays as it is.
    private bool _isUnreadable;

    /// <summary>Tells the creator of a room how the land is kept; empty for all others.</summary>
    public string State => _ground is not { IsAlone: false, IsCreators: true } ? ""
        : _isBusy ? "Updating . . ."
        : _failed ? "Not kept online yet"
        : $"Kept online every {Pause:0} s";

    // What the server had when the two last agreed: when it was kept there, and a digest.
    private string File => ServerFiles.Own($"{_ground!.Folder}/{Object.Scene.Name}{KeptFiles.Sent}");

    // The host first hears what friends have built or taken away in the room meanwhile.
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
        _until -= seconds;
        if (_until > 0f || _isBusy || _isUnreadable || _ground is null)
        {
            return;
        }

        _until = Pause;
        if (!_isKnown)
        {
            Compare();
        }
        else if (_ground is { IsAlone: false, IsCreators: true, IsToKeep: true, IsStored: true })
        {
            StartRoutine(Send(_ground.Copy()));
        }
    }

    /// <summary>
    /// Takes what the server has if nothing was built here since the two agreed, or if what was built is gone; else keeps that under a
    /// name, so that neither is lost.
    /// </summary>
    private void Compare()
    {
        if (_ground is not { } ground || !IsOwn)
        {
            return;
        }

        bool isLost = !ground.IsStored && GameState.Storage.ReadText(File) is { Length: > 0 };
        if (isLost)
        {
            // Whatever is built from now on isn't what became of the land on which they agreed.
            GameState.Storage.TryWriteText(File, "");
        }

        _sent = GameState.Storage.ReadText(File) ?? "";
        int version = ground.Version;
        var memory = World.Get<BuilderMemory>();
        string? here = ground.Cubes.Count == 0 ? null : ground.Text;
        bool isUnchanged = here is null || IsSent(Digest(here));
        _isBusy = true;
        WebApi.Ask(this, "downloadVoxelMap", [new("voxel_map_id", "0")], reply =>
        {
            _isBusy = false;
            if (here is not null && reply[2] != here && (reply.Status == "NONE" || IsOlder(reply[1])))
            {
                // The server was begun anew with an earlier copy of its data. What stands here is newer, and goes there again.
                (_sent, isUnchanged) = ("", false);
            }

            if (!reply.IsOk || _sent.StartsWith(reply[1] + ' ', StringComparison.Ordinal))
            {
                _isKnown = reply.IsOk || reply.Status == "NONE";
            }
            else if (reply[2] == ground.Text)
            {
                _isKnown = true;

                // The server could send the same once more.
                Remember(reply[1], reply[2], isUnchanged && _sent.Contains(Given, StringComparison.Ordinal) ? Given : "");
            }
            else if (!isUnchanged || ground.Version != version)
            {
                KeepBeside(reply[2]);
            }
            else if (ground.Load(reply[2]))
            {
                _isKnown = true;
                bool wasGiven = _sent.Contains(Given, StringComparison.Ordinal);

                // As it stands here: what came in another order would seem to be changed by the player.
                Remember(reply[1], ground.Text, Given);

                // Somebody who runs a server could send one land after the other until nothing is left of the player's own.
                memory.LandBefore = wasGiven ? memory.LandBefore ?? here : here ?? memory.LandBefore;
                if (isLost)
                {
                    World.Interface.Notice("Your land is back, as it was kept online", Roles.Success);
                }
                else if (here is not null && !wasGiven && ground.Has(here) < 0.5f)
                {
                    // With two machines there is only more of the same land.
                    World.Interface.Notice("This is your land as it was kept online. What stood here before waits under \"Lands\"");
                }
            }
            else
            {
                (_isUnreadable, _failed) = (true, true);
                World.Interface.TellUnasked("Your land online can't be read", "It stays as it is. What you build now is kept on this machine only.");
            }
        });
    }

    /// <summary>Keeps it online as a copy, which takes no place from the lands that the player has named.</summary>
    private void KeepBeside(string land)
    {
        _isBusy = true;
        string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm:ss}");
        WebApi.Ask(this, "uploadNewVoxelMap", [new("voxel_map_name", name), new("voxel_overwrite", "False"), new("voxel_copy", "True"), new("content", land)], reply =>
        {
            (_isBusy, _isKnown, _failed) = (false, reply.IsOk, !reply.IsOk);
            World.Interface.Notice(
                reply.IsOk ? $"Another land of yours was online. It is kept as \"{name}\"" : reply.Message, reply.IsOk ? Roles.Notice : Roles.Failure);
        });
    }

    /// <summary>Thousands of cubes become a text beside the game.</summary>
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

        string known = _sent.Length > 0 ? _sent.Split(' ')[0] : "0";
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
        GameState.Storage.TryWriteText(File, _sent = $"{stamp} {Digest(text)}{given}");

    /// <summary>Whether it was kept before what the two had when they last agreed.</summary>
    private bool IsOlder(string stamp) =>
        long.TryParse(stamp, CultureInfo.InvariantCulture, out long kept) && long.TryParse(_sent.Split(' ')[0], CultureInfo.InvariantCulture, out long known) && kept < known;

    private bool IsSent(string digest) => _sent.Contains(' ' + digest, StringComparison.Ordinal);

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
