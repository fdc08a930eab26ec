using Kobura.Engine;
using Kobura.Stage.Audio;

namespace Kobura.Game.Mysteries;

/// <summary>
/// The music of a day: its song once, then only a quiet bed, so that one can think. All falls silent for a moment before something
/// is found out, and then the song comes again. What is found out rings in a minor key, until the whole case is solved.
/// </summary>
public sealed class MysteryMusic : Component
{
    internal const string Clue = "mysteries/clue", Solved = "mysteries/solved";

    private const string Bed = "mysteries/bed";

    // Seconds: how fast it falls silent, how long that lasts in all, and how long the clue rings.
    private const float Hush = 0.35f, Silence = 0.9f, Ringing = 4f, RingingOut = 8f;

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
        // The song's last chord rings on into the bed.
        if (Audio.Song == _song && Audio.Music is { } music && music.Time > music.Sound.Seconds)
        {
            Audio.ChooseMusic(Bed, play: true);
        }
    }

    private IEnumerable<Wait> Steps(bool isSolved)
    {
        Audio.stopBackgroundMusic(Hush);
        yield return Wait.RealSeconds(Silence);
        Audio.Play(isSolved ? Solved : Clue);
        yield return Wait.RealSeconds(isSolved ? RingingOut : Ringing);
        Audio.ChooseMusic(_song, play: true);
    }
}
