using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>Turns down songs, ambience and the bell while people talk near the player, and songs while the bell rings.</summary>
internal sealed class VoicesFirst : Component
{
    // Loudness is the sum of the volumes on the left and on the right.
    private const float LeastVoiceLoudness = 0.5f;

    private const float LeastBellLoudness = 0.02f, SongVolumeUnderBell = 0.15f;

    private const float FadeDownSeconds = 0.25f;

    private const float FadeUpSeconds = 1.5f;

    // Other sounds must not become louder between two sentences.
    private const float SilenceSeconds = 1f;
    private static readonly (string Group, float Volume)[] VolumesUnderVoices = [(SoundGroup.Songs, 0.45f), (SoundGroup.Ambience, 0.7f), (SoundGroup.Bells, 0.5f)];
    private float _silentSeconds = SilenceSeconds;
    private float _voiceFadeShare, _bellFadeShare;

    protected override void OnFrame(float seconds)
    {
        float time = World.Time.RealDelta;
        var speaker = World.Get<Speaker>();
        bool talks = speaker.Loudest(SoundGroup.Voices) > LeastVoiceLoudness * speaker.GetVolume("effects")
            || World.Interface.Screens.OfType<ISpokenScreen>().Any();
        _silentSeconds = talks ? 0f : _silentSeconds + time;
        float forVoices = Math.Clamp(_voiceFadeShare + (_silentSeconds < SilenceSeconds ? time / FadeDownSeconds : -time / FadeUpSeconds), 0f, 1f);
        float forBell = Math.Clamp(_bellFadeShare + (speaker.Loudest(SoundGroup.Bells) > LeastBellLoudness ? time / FadeDownSeconds : -time / FadeUpSeconds), 0f, 1f);
        if (forVoices == _voiceFadeShare && forBell == _bellFadeShare)
        {
            return;
        }

        (_voiceFadeShare, _bellFadeShare) = (forVoices, forBell);
        foreach (var (group, volume) in VolumesUnderVoices)
        {
            float bell = group == SoundGroup.Songs ? 1f + ((SongVolumeUnderBell - 1f) * forBell) : 1f;
            speaker.SetVolume(group, MathF.Min(bell, 1f + ((volume - 1f) * forVoices)));
        }
    }
}
