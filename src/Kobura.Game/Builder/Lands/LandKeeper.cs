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
    private bool _isBusy;

    // What the server had when the two last agreed.
    private string File => $"{_ground!.Folder}/{Object.Scene.Name}.sent";

    protected override void OnStart()
    {
        _ground = World.First<CubeGround>();
        if (_ground is null || !GameState.IsRunning)
        {
            Object.Destroy();
            return;
        }

        _sent = GameState.Storage.ReadText(File) ?? "";
        int version = _ground.Version;
        bool isUnchanged = _ground.Cubes.Count == 0 || _sent.EndsWith(' ' + Digest(_ground.Text), StringComparison.Ordinal);
        if (isUnchanged && (_ground.IsAlone || _ground.IsCreators))
        {
            _isBusy = true;
            WebApi.Ask(this, "downloadVoxelMap", [new("voxel_map_id", "0")], reply =>
            {
                _isBusy = false;
                if (reply.IsOk && !_sent.StartsWith(reply[1] + ' ', StringComparison.Ordinal) && _ground.Version == version && _ground.Load(reply[2]))
                {
                    Remember(reply[1], reply[2]);
                }
            });
        }
    }

    protected override void OnFrame(float seconds)
    {
        _until -= seconds;
        if (_until > 0f || _isBusy || _ground is not { IsAlone: false, IsCreators: true })
        {
            return;
        }

        _until = Pause;
        StartRoutine(Send(_ground.Copy()));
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
            _isBusy = false;
            if (reply.IsOk)
            {
                Remember(reply[1], text);
            }
        });
    }

    private void Remember(string stamp, string text) => GameState.Storage.TryWriteText(File, _sent = $"{stamp} {Digest(text)}");

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
