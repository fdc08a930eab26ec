/*
 * Plays a party game's sound by key, once or in a loop. The key leads to a record whose path picks
 * both the loaded sound and its group; an unknown key plays nothing and gives null.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Minigames;

internal static class PartySounds
{
    private const string VoicePathPart = "MiniGamesSound";

    public static void Play(string key) => Start(key, loops: false);

    public static Voice? Loop(string key) => Start(key, loops: true);

    private static Voice? Start(string key, bool loops)
    {
        var audio = AudioManagerArchive.Instance;
        return ResourceContainer.Instance.Find("PartySounds", key) is { } sound
            ? audio.World.Get<Speaker>().Play(audio.Sounds[sound.Path], loops: loops, group: sound.Path.Contains(VoicePathPart, StringComparison.Ordinal) ? SoundGroup.Voices : "effects")
            : null;
    }
}
