/*
 * Plays voice lines by identifier or by role. Say checks the identifier and starts the routine
 * Steps, which waits for a shared loading task and then plays its sound. Get does the loading on a
 * worker: first from the store on the device, then from the server. Dubbed and other lines have
 * separate stores, addresses and cache keys, so the same identifier can stand for two lines.
 */
using Kobura.Engine;
using Kobura.Protocol;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Audio;

/// <summary>Speaks voice lines, which are downloaded on first use and then stored. A missing line is skipped.</summary>
public sealed class VoiceDLManager : Manager<VoiceDLManager>
{
    private const float LineVolume = 0.3f;

    private static readonly DownloadStore Lines = new("assets"), DubbedLines = new("assets_voices");
    /// <summary>
    /// Holds tasks rather than sounds, so a line asked for again while it loads isn't fetched
    /// twice.
    /// </summary>
    private readonly Dictionary<(string Id, bool IsDubbed), Task<Sound?>> _sounds = [];
    private Voice? _dialogueVoice;

    public void playVoice(string voiceID) => Say(voiceID, isDubbed: false);

    public void playDubbedVoice(string voiceID) => Say(voiceID, isDubbed: true);

    /// <summary>
    /// Id counts takes from 1, hence the + 1 on the random number.
    /// </summary>
    public void playRole(string role) => playVoice(AssetDLMapper.Id(role, World.Random.Next(AssetDLMapper.TakesOf(role)) + 1));

    public void playWelcomeVoice() => playRole("welcome");

    private void Say(string id, bool isDubbed)
    {
        // The identifier becomes a key in the store and part of a web address, so only 1 to 9
        // ASCII digits pass. Nothing is loaded while the setting audioDub is off.
        if (SaveGame.Instance.newJSON.jsonConfig.audioDub && id.Length is > 0 and < 10 && id.All(char.IsAsciiDigit))
        {
            StartRoutine(Steps(id, isDubbed));
        }
    }

    private IEnumerable<Wait> Steps(string id, bool isDubbed)
    {
        if (!_sounds.TryGetValue((id, isDubbed), out var line))
        {
            _sounds[(id, isDubbed)] = line = Task.Run(() => Get(id, isDubbed));
        }

        yield return Wait.For(line);
        if (line is not { IsCompletedSuccessfully: true, Result: { } sound })
        {
            // Forgets a failed or empty result, so that the next call tries again.
            _sounds.Remove((id, isDubbed));
            yield break;
        }

        if (isDubbed)
        {
            // A new dubbed line cuts off the one before it, but only once it has loaded. Other
            // lines may overlap.
            _dialogueVoice?.Stop();
        }

        var voice = World.Get<Speaker>().Play(sound, LineVolume, group: SoundGroup.Voices);
        _dialogueVoice = isDubbed ? voice : _dialogueVoice;
    }

    private static async Task<Sound?> Get(string id, bool isDubbed)
    {
        var store = isDubbed ? DubbedLines : Lines;
        Sound? line = null;
        // Holds sets line as a side effect when the stored file can be read, so the result is in
        // line afterwards.
        store.Read(id, Holds);
        if (line is not null)
        {
            return line;
        }

        string address = isDubbed ? AllStaticMemberVariable.CALL_URL() : AllStaticMemberVariable.CALL_URL_QZ();
        var reply = await WebApi.Ask(isDubbed ? "ddlAssetVoice" : "ddlAsset", null, $"{address}?assetId={id}").ConfigureAwait(false);
        // Only a file that gives a sound is stored. If the reply is unusable, line stays null and
        // the caller skips it.
        if (BundleText.Read(reply.Text) is { } file && Holds(file))
        {
            try
            {
                store.Write(id, file);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The line plays even if it can't be stored.
            }
        }

        return line;

        bool Holds(byte[] file) => (line = VoiceBundle.Read(id, file)) is not null;
    }
}
