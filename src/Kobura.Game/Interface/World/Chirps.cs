using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Interface;

/// <summary>
/// A person's voice: short chirps instead of words, in a pitch of their own, while the mouth moves. The player may switch
/// voices off in the settings.
/// </summary>
public sealed class Chirps : Component
{
    private const int Sounds = 8;
    private const int LettersEach = 3;
    private const float Between = 0.13f;
    private const float Heard = 12f;

    /// <summary>1 is a middle voice.</summary>
    public float Pitch { get; set; } = 1f;

    /// <summary>Speaks a text; a new one cuts off the one before.</summary>
    public void Say(string text)
    {
        StopRoutines();
        int syllables = Math.Max(1, text.Count(char.IsLetterOrDigit) / LettersEach);
        Object.Get<Face>()?.Speak(syllables * Between);
        if (SaveGame.Instance.newJSON.jsonConfig.audioDub)
        {
            StartRoutine(Speak(text, syllables));
        }
    }

    private IEnumerable<Wait> Speak(string text, int syllables)
    {
        for (int i = 0; i < syllables; i++)
        {
            // The letters choose the sounds, so that a text always sounds the same.
            int letter = text[i * text.Length / syllables];
            var sound = AudioManagerArchive.Instance.Sounds[$"chirp_{(letter % Sounds) + 1}"];
            World.Get<Speaker>().PlayAt(Transform.Position, sound, 1f, Pitch, range: Heard, group: SoundGroup.Voices);
            yield return Wait.Seconds(Between);
        }
    }
}
