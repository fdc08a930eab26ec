using Kobura.Engine;

namespace Kobura.Stage.Audio;

/// <summary>Turns down music, ambience and the bell while people talk near the player, and songs while the bell rings.</summary>
internal sealed class VoicesFirst : Component
{
    private const float Near = 0.5f;

    // The songs of maps have the bell's theme in another tempo.
    private const float Ringing = 0.02f, UnderBell = 0.15f;

    private const float Away = 0.25f;

    private const float Back = 1.5f;

    // Other sounds must not become louder between two sentences.
    private const float Breath = 1f;
    private static readonly (string Group, float Volume)[] Others = [(SoundGroup.Songs, 0.45f), (SoundGroup.Beds, 0.7f), (SoundGroup.Bells, 0.5f)];
    private float _silence = Breath;
    private float _forVoices, _forBell;

    protected override void OnFrame(float seconds)
    {
        float time = World.Time.RealDelta;
        var speaker = World.Get<Speaker>();
        bool talks = speaker.Loudest(SoundGroup.Voices) > Near || World.Interface.Screens.OfType<ISpokenScreen>().Any();
        _silence = talks ? 0f : _silence + time;
        float forVoices = Math.Clamp(_forVoices + (_silence < Breath ? time / Away : -time / Back), 0f, 1f);
        float forBell = Math.Clamp(_forBell + (speaker.Loudest(SoundGroup.Bells) > Ringing ? time / Away : -time / Back), 0f, 1f);
        if (forVoices == _forVoices && forBell == _forBell)
        {
            return;
        }

        (_forVoices, _forBell) = (forVoices, forBell);
        foreach (var (group, volume) in Others)
        {
            float bell = group == SoundGroup.Songs ? 1f + ((UnderBell - 1f) * forBell) : 1f;
            speaker.SetVolume(group, MathF.Min(bell, 1f + ((volume - 1f) * forVoices)));
        }
    }
}
