using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Audio;

public sealed partial class AudioManagerArchive
{
    private static readonly Dictionary<string, string> Options = new()
    {
        ["THROW"] = "throwSound",
        ["KATANA"] = "audioSwordSound",
        ["AX"] = "audioSwordAx",
        ["KNIFE_1"] = "audioKnife1",
        ["HIT_1"] = "m_hit_1",
        ["YES"] = "yes",
        ["YES2"] = "yes2",
    };

    /// <summary>Weapons, hits and calls by the word that the game's data uses; an unknown word is silent.</summary>
    public void playOption(string OPTION)
    {
        if (SoundOf(OPTION) is { } sound)
        {
            Play(sound);
        }
    }

    public void playOuchRandom(Vector3 place)
    {
        if (!AllStaticMemberVariable.SILENT_MODE)
        {
            PlayAt("m_Ouch_" + AllStaticMemberVariable.getRandomValueFromTo(1, 10), place);
        }
    }

    public void playAttackAhRandom(Vector3 place) => PlayAt("attackAh" + AllStaticMemberVariable.getRandomValueFromTo(1, 9), place);

    public void playFastWalking() => Play("FAST_RUNNING");

    /// <summary>A splash at a place, each time another one.</summary>
    public void playRandomPaintSoundAt(Vector3 place) => PlayAt("PaintFX" + AllStaticMemberVariable.getRandomValueFromTo(1, 10), place);

    /// <summary>The sound that a door, locker or drawer makes; its object's name decides.</summary>
    public void playCorrectAudioSound(SceneObject curObject)
    {
        if (DoorSounds.Of(curObject.Name) is { } sound)
        {
            PlayAt(sound, curObject.Transform.Position);
        }
    }

    private static string? SoundOf(string option) =>
        Options.TryGetValue(option, out string? sound) ? sound
        : option.StartsWith("OUCH_", StringComparison.Ordinal) ? "m_Ouch_" + option[5..]
        : option.StartsWith("DIE_", StringComparison.Ordinal) ? "m_Die_" + option[4..]
        : option.StartsWith("ATTACK_AH_", StringComparison.Ordinal) ? "attackAh" + option[10..]
        : option.StartsWith("ATTACK_", StringComparison.Ordinal) ? "audioAttackSound_" + option[7..]
        : null;
}
