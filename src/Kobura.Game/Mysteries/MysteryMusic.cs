using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Mysteries;

/// <summary>
/// The music of a day: first its song, and then only quiet background sounds. A clue or the
/// solved case interrupts the music with a short melody, after which the song begins again.
/// </summary>
public sealed class MysteryMusic : Component
{
    internal const string ClueSound = "mysteries/clue", SolvedSound = "mysteries/solved";

    private const string BackgroundSounds = "mysteries/bed";

    private const float FadeSeconds = 0.35f;

    // Includes the fade-out.
    private const float SilenceSeconds = 0.9f;

    private const float ClueSeconds = 4f;

    private const float SolvedSeconds = 8f;

    private Routine? _discovery;
    private string _song = "";

    private static AudioManagerArchive Audio => AudioManagerArchive.Instance;

    public void Begin(string song)
    {
        _discovery?.Stop();
        _song = song;
        Audio.ChooseMusic(song, play: true);
    }

    public void Discover(bool isSolved = false)
    {
        _discovery?.Stop();
        _discovery = StartRoutine(Steps(isSolved));
    }

    protected override void OnFrame(float seconds)
    {
        if (Audio.Song == _song && Audio.Music is { } music && music.Time > music.Sound.Seconds)
        {
            Audio.ChooseMusic(BackgroundSounds, play: true);
        }
    }

    private IEnumerable<Wait> Steps(bool isSolved)
    {
        Audio.stopBackgroundMusic(FadeSeconds);
        yield return Wait.RealSeconds(SilenceSeconds);
        Audio.Play(isSolved ? SolvedSound : ClueSound);
        yield return Wait.RealSeconds(isSolved ? SolvedSeconds : ClueSeconds);
        Audio.ChooseMusic(_song, play: true);
    }
}
