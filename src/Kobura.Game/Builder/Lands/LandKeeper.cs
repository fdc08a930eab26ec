using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Builder;

/// <summary>
/// Has the player's land of cubes stand in their next room on any machine: the creator's game sends it to the server while the room
/// builds, and a machine on which nothing was built since takes what the server has.
/// </summary>
[PartOf(Home.Map)]
public sealed class LandKeeper : Component
{
    private const float Pause = 45f;

    private CubeGround? _ground;
    private string _sent = "";
    private float _until = Pause;
    private bool _isBusy, _failed;

    /// <summary>Until it is known what the server has, nothing is stored over it.</summary>
    private bool _isKnown;

    /// <summary>Tells the creator of a room how the land is kept; empty for all others.</summary>
    public string State => _ground is not { IsAlone: false, IsCreators: true } ? ""
        : _isBusy ? "Updating . . ."
        : _failed ? "Not kept online yet"
        : $"Kept online every {Pause:0} s";

    // What the server had when the two last agreed.
    private string File => $"{_ground!.Folder}/{Object.Scene.Name}.sent";

    private bool IsOwn => _ground is { IsAlone: true } or { IsCreators: true };

    protected override void OnStart()
    {
        _ground = World.First<CubeGround>();
        if (_ground is null || !GameState.IsRunning)
        {
            Object.Destroy();
            return;
        }

        _sent = GameState.Storage.ReadText(File) ?? "";
        Compare();
    }

    protected override void OnFrame(float seconds)
    {
        _until -= seconds;
        if (_until > 0f || _isBusy || _ground is null)
        {
            return;
        }

        _until = Pause;
        if (!_isKnown)
        {
            Compare();
        }
        else if (_ground is { IsAlone: false, IsCreators: true })
        {
            StartRoutine(Send(_ground.Copy()));
        }
    }

    /// <summary>Takes what the server has if nothing was built here since the two agreed; else keeps that under a name, so that neither is lost.</summary>
    private void Compare()
    {
        if (_ground is not { } ground || !IsOwn)
        {
            return;
        }

        int version = ground.Version;
        bool isUnchanged = ground.Cubes.Count == 0 || _sent.EndsWith(' ' + Digest(ground.Text), StringComparison.Ordinal);
        _isBusy = true;
        WebApi.Ask(this, "downloadVoxelMap", [new("voxel_map_id", "0")], reply =>
        {
            _isBusy = false;
            _isKnown = reply.IsOk || reply.Status == "NONE";
            if (!reply.IsOk || _sent.StartsWith(reply[1] + ' ', StringComparison.Ordinal))
            {
                return;
            }

            if (!isUnchanged || ground.Version != version)
            {
                string name = string.Create(CultureInfo.InvariantCulture, $"{DateTime.Now:yyyy-MM-dd HH:mm}");
                WebApi.Ask(this, "uploadNewVoxelMap", [new("voxel_map_name", name), new("voxel_overwrite", "False"), new("content", reply[2])], static _ => { });
            }
            else if (ground.Load(reply[2]))
            {
                Remember(reply[1], reply[2]);
            }
        });
    }

    /// <summary>Thousands of cubes become a text beside the game.</summary>
    private IEnumerable<Wait> Send(Func<string> write)
    {
        _isBusy = true;
        var written = Task.Run(() => write() is var text ? (Text: text, Digest: Digest(text)) : default);
        yield return Wait.For(written);
        var (text, digest) = written.Result;
        if (_sent.EndsWith(' ' + digest, StringComparison.Ordinal))
        {
            _isBusy = false;
            yield break;
        }

        WebApi.Ask(this, "updateDefaultMapIfPossible", [new("content", text)], reply =>
        {
            (_isBusy, _failed) = (false, !reply.IsOk);
            if (reply.IsOk)
            {
                Remember(reply[1], text);
            }
        });
    }

    private void Remember(string stamp, string text) => GameState.Storage.TryWriteText(File, _sent = $"{stamp} {Digest(text)}");

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
