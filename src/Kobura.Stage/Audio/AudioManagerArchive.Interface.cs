/*
 * Gives the sounds of menus, messages and devices a method each, which passes a fixed name to
 * Play, so that callers needn't know the names. Some also pass a number from 0.3 to 0.65, and the
 * others leave it at Play's default. The methods keep no state and return nothing, so a caller
 * can't stop a sound through them.
 */
namespace Kobura.Stage.Audio;

public sealed partial class AudioManagerArchive
{
    public void playAudioClick() => Play("audioClickSound");

    public void playAudioClickVW() => Play("audioClickSoundVW");

    public void playAudioClick2() => Play("audioClickSound_2");

    public void playAudioClick3() => Play("audioClickSound_3");

    /// <summary>
    /// The sound's name has an underscore inside the last word. It is a key for finding the sound
    /// and must stay as it is.
    /// </summary>
    public void playAudioClick4Cute() => Play("audioClickSound_4C_ute", 0.6f);

    /// <summary>
    /// The method and its sound are spelled differently, so a search for one misses the other.
    /// </summary>
    public void playAudioSucess() => Play("audioSuccess1", 0.3f);

    public void playAudioCashSound() => Play("audioCashSound", 0.3f);

    public void playAudioFail() => Play("audioFail", 0.3f);

    public void playEffectError() => Play("effect_Error", 0.3f);

    public void playAudioLightHighPitch() => Play("effect_LightHighPitch");

    public void playAudioScouterOn() => Play("effect_ScouterTurnOn");

    public void playAudioScouterOn2() => Play("effect_ScouterTurnOn_2");

    public void playAudioScouterOff() => Play("effect_ScouterTurnOff");

    public void playAudioScanPlayersData() => Play("effect_scanData");

    public void playImpactReputationGained() => Play("ReputationGained");

    public void playImpactReputationLost() => Play("ReputationLost");

    public void playAudioNewGCMessages() => Play("newGCmessages");

    public void playPlayerHasChatted() => Play("PlayerHasChatted", 0.55f);

    public void playPlayerHasLeft() => Play("PlayerHasLeft", 0.65f);

    public void playCameraShutter() => Play("cameraShutter");

    public void playLockUnlockSound() => Play("audioLockUnlock");

    public void playAudioDoorIsLocked1() => Play("audioDoorIsLocked");

    public void playAudioDoorSliding1() => Play("audioSlidingDoor1");

    /// <summary>
    /// Goes through Play like the short sounds, not through ChooseMusic, which selects a song and
    /// loops it.
    /// </summary>
    public void playCinematic() => Play("music/CINEMATICS");
}
