/*
 * Speaks a text as a row of vowel sounds, one per syllable, in a routine. Say stops the routine of
 * an earlier text first, so a person does not talk over themselves. The face gets the length of
 * all syllables, while the voice depends on a setting and ends after a fixed number of chirps.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Audio;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places;

/// <summary>A person's voice: short chirps while the mouth moves.</summary>
public sealed class Chirps : Component
{
    private const float HearingMetres = 12f;

    private const int MostChirpsPerText = 14;

    /// <summary>
    /// Hashes the name to 0..996 and maps it to a pitch from 0.85 to just under 1.35.
    /// string.GetHashCode would differ from run to run; this sum keeps a person's voice the same.
    /// </summary>
    private float Pitch => 0.85f + (Object.Name.Aggregate(7, static (sum, c) => ((sum * 31) + c) % 997) / 997f * 0.5f);

    /// <param name="after">Seconds before the voice starts.</param>
    public void Say(string text, float after = 0f)
    {
        StopRoutines();
        var syllables = Syllable.Of(text);
        Object.Get<Face>()?.Speak(syllables.Sum(static s => s.Seconds));
        if (SaveGame.Instance.newJSON.jsonConfig.audioDub)
        {
            StartRoutine(Speak(syllables, after));
        }
    }

    private IEnumerable<Wait> Speak(IEnumerable<Syllable> syllables, float after)
    {
        yield return Wait.Seconds(after);
        float treble = Object.Get<Avatar>() is null ? 1f : AvatarStyle.Current.Treble;
        foreach (var (vowel, pitch, seconds) in syllables.Take(MostChirpsPerText))
        {
            var sound = AudioManagerArchive.Instance.Sounds[$"chirp_{vowel}"];
            World.Get<Speaker>().PlayAt(Transform.Position, sound, 1f, Pitch * treble * pitch, range: HearingMetres, group: SoundGroup.Voices);
            // A higher voice also speaks faster.
            yield return Wait.Seconds(seconds / treble);
        }
    }
}
