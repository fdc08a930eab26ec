/*
 * Gives the moments of the card game their sounds, so that callers name the moment and not the
 * sound. The methods hand a fixed name to Play, which passes it to the audio manager.
 */
using Kobura.Stage.Audio;

namespace Kobura.Game.Cards;

public sealed partial class TCG_Manager
{
    /// <summary>
    /// The start is the one moment with two sounds, asked for directly one after the other.
    /// </summary>
    public static void doInitGameSound()
    {
        Play("cards_shuffle");
        Play("TCG_GameStart_Cosmic_Reveal");
    }

    public static void doTickSound() => Play("cards_tick");

    public static void doVictorySound() => Play("TCG_Game_Victory");

    public static void doVictoryJingleSound() => Play("TCG_Game_VictorySound");

    public static void doDrawSound() => Play("TCG_Game_Draw");

    public static void doLoseSound() => Play("TCG_Game_Lose");

    public static void doCardPutSound() => Play("TCG_CardFlipSound_01");

    public static void doCarFlippedPositiveSound() => Play("TCG_CardFlipPos_Coin_Bag_Reward");

    public static void doCarFlippedNegativeSound() => Play("TCG_CardNegative_Sci_Fi_Stinger_4");

    public static void doCollectExpSound() => Play("TCG_CollectExp_Magic_Chimes_02");

    public static void doUnlocksCardExpSounde() => Play("TCG_CardUnlocks_Unlocked_Secret");

    /// <summary>
    /// The names must match those the audio manager knows, as nothing is checked here.
    /// </summary>
    private static void Play(string sound) => AudioManagerArchive.Instance.Play(sound);
}
