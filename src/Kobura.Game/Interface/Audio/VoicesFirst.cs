using Kobura.Engine;
using Kobura.Game.Story;

namespace Kobura.Game.Interface;

/// <summary>While people talk with the player or near them, music, the land and the bell step back.</summary>
internal sealed class VoicesFirst : Component
{
    private const float Near = 0.5f;
    private const float Away = 0.25f;
    private const float Back = 1.5f;

    // Nobody wants the music to swell between two sentences.
    private const float Breath = 1f;
    private static readonly (string Group, float Volume)[] Others = [(SoundGroup.Songs, 0.45f), (SoundGroup.Beds, 0.7f), (SoundGroup.Bells, 0.5f)];
    private float _silence = Breath;
    private float _back;

    protected override void OnFrame(float seconds)
    {
        float time = World.Time.RealDelta;
        var speaker = World.Get<Speaker>();
        bool talks = speaker.Loudest(SoundGroup.Voices) > Near || World.Interface.Screen<ConversationScreen>() is not null;
        _silence = talks ? 0f : _silence + time;
        float back = Math.Clamp(_back + (_silence < Breath ? time / Away : -time / Back), 0f, 1f);
        if (back == _back)
        {
            return;
        }

        _back = back;
        foreach (var (group, volume) in Others)
        {
            speaker.SetVolume(group, 1f + ((volume - 1f) * back));
        }
    }
}
