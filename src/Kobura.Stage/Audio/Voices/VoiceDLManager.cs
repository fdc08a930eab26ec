using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Audio;

/// <summary>
/// Speaks voice lines. The server has them; each is fetched when it is first said and kept on this machine. One that can't
/// be had is left out, and asked for again the next time. The player may switch voices off in the settings.
/// </summary>
public sealed class VoiceDLManager : Manager<VoiceDLManager>
{
    /// <summary>Volume of a line, from 0 to 1.</summary>
    private const float Loudness = 0.3f;

    private static readonly DownloadStore Lines = new("assets"), DubbedLines = new("assets_voices");
    private readonly Dictionary<(string Id, bool IsDubbed), Task<Sound?>> _known = [];
    private Voice? _dialogue;

    public void playVoice(string voiceID) => Say(voiceID, isDubbed: false);

    /// <summary>Speaks a line of a dialogue; it cuts off the one before.</summary>
    public void playDubbedVoice(string voiceID) => Say(voiceID, isDubbed: true);

    /// <summary>One of the takes of a line, by what it expresses.</summary>
    public void playRole(string role) => playVoice(AssetDLMapper.Id(role, World.Random.Next(AssetDLMapper.TakesOf(role)) + 1));

    public void playWelcomeVoice() => playRole("welcome");

    private void Say(string id, bool isDubbed)
    {
        if (SaveGame.Instance.newJSON.jsonConfig.audioDub && id.Length is > 0 and < 10 && id.All(char.IsAsciiDigit))
        {
            StartRoutine(Steps(id, isDubbed));
        }
    }

    private IEnumerable<Wait> Steps(string id, bool isDubbed)
    {
        if (!_known.TryGetValue((id, isDubbed), out var line))
        {
            // A line that is on the disk is made into sound at once: beside the game.
            _known[(id, isDubbed)] = line = Task.Run(() => Get(id, isDubbed));
        }

        yield return Wait.For(line);
        if (line is not { IsCompletedSuccessfully: true, Result: { } sound })
        {
            _known.Remove((id, isDubbed));
            yield break;
        }

        if (isDubbed)
        {
            _dialogue?.Stop();
        }

        var voice = World.Get<Speaker>().Play(sound, Loudness, group: SoundGroup.Voices);
        _dialogue = isDubbed ? voice : _dialogue;
    }

    private static async Task<Sound?> Get(string id, bool isDubbed)
    {
        var store = isDubbed ? DubbedLines : Lines;
        Sound? line = null;
        store.Read(id, Holds);
        if (line is not null)
        {
            return line;
        }

        string address = isDubbed ? AllStaticMemberVariable.CALL_URL() : AllStaticMemberVariable.CALL_URL_QZ();
        var reply = await WebApi.Ask(isDubbed ? "ddlAssetVoice" : "ddlAsset", null, $"{address}?assetId={id}").ConfigureAwait(false);
        if (BundleText.Read(reply.Text) is { } file && Holds(file))
        {
            try
            {
                store.Write(id, file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // It can be heard all the same; next time it is fetched again.
            }
        }

        return line;

        bool Holds(byte[] file) => (line = VoiceBundle.Read(id, file)) is not null;
    }
}
