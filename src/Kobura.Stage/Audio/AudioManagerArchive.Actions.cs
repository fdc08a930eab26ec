/*
 * Plays the sounds of things that happen in the world, mostly at the place where they happen.
 * Variants are picked at random by adding a number to a common name, so the numbered sounds must
 * exist under those names.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Audio;

public sealed partial class AudioManagerArchive
{
    public void playOuchRandom(Vector3 place)
    {
        // Silent mode is checked here for this sound alone; the other methods beside it leave it
        // to the code they call.
        if (!AllStaticMemberVariable.SILENT_MODE)
        {
            PlayAt("m_Ouch_" + AllStaticMemberVariable.getRandomValueFromTo(1, 10), place);
        }
    }

    public void playAttackAhRandom(Vector3 place) => PlayAt("attackAh" + AllStaticMemberVariable.getRandomValueFromTo(1, 9), place);

    public void playFastWalking() => Play("FAST_RUNNING");

    public void playRandomPaintSoundAt(Vector3 place) => PlayAt("PaintFX" + AllStaticMemberVariable.getRandomValueFromTo(1, 10), place);

    public void playCorrectAudioSound(SceneObject curObject)
    {
        // An object whose name has no door sound stays silent.
        if (DoorSounds.Of(curObject.Name) is { } sound)
        {
            PlayAt(sound, curObject.Transform.Position);
        }
    }
}
