/*
 * Plays one sound from the place of its object. Play asks the world's Speaker for a voice and
 * keeps it; after that, each late frame copies position, range, volume and pitch to it, so changes
 * to these are heard while it plays. Sound, Loops and Group only count at the next Play.
 */
namespace Kobura.Engine;

public sealed class SoundSource : Component
{
    private Voice? _voice;

    public Sound? Sound { get; set; }

    public float Volume { get; set; } = 1f;

    public float Pitch { get; set; } = 1f;

    /// <summary>Metres from which the sound is inaudible.</summary>
    public float Range { get; set; } = 15f;

    public bool Loops { get; set; } = true;

    public bool PlaysAtStart { get; set; } = true;

    public string Group { get; set; } = "effects";

    public bool IsPlaying => _voice is { IsDone: false };

    public void Play()
    {
        Stop();
        var speaker = World.Get<Speaker>();
        lock (speaker.VoicesLock)
        {
            // Without this lock, the mixer could begin a distant sound at full loudness.
            _voice = speaker.Play(Sound, Volume, Pitch, Loops, Group);
            // The voice starts without a place, so it gets one here before its loudness is worked
            // out again.
            Follow();
            speaker.UpdateLoudness();
        }
    }

    public void Stop()
    {
        _voice?.Stop();
        _voice = null;
    }

    protected internal override void OnEnable()
    {
        if (PlaysAtStart)
        {
            Play();
        }
    }

    protected internal override void OnDisable() => Stop();

    protected internal override void OnLateFrame(float seconds) => Follow();

    private void Follow()
    {
        if (_voice is not null)
        {
            (_voice.Place, _voice.Range, _voice.Volume, _voice.Pitch) = (Transform.Position, Range, Volume, Pitch);
        }
    }
}
