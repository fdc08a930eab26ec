/*
 * Plays a step or swimming sound when an animation clip reports one. The event's name and the
 * floor choose the set of sounds; speed, side and the avatar's size shape volume and pitch. Events
 * beyond hearing distance of the camera are dropped before they change any state.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Places;

[PartOf(Home.OwnAvatar)]
public sealed class Footsteps : Component, IClipEvents
{
    private const float HearingMetres = 12f;

    private const int StepSoundCount = 8;

    private const int StrokeSoundCount = 4;

    private const float LeastRunMetresPerSecond = 2.6f;

    private const float WalkVolumeShare = 0.63f;

    private int _lastSound;
    private bool _isLeft;
    private Vector3 _lastPosition;
    private double _lastTime;

    public float Volume { get; set; } = 1f;

    public void OnClipEvent(string name, string argument)
    {
        if (name is not ("DoFootStepsSound" or "DoSwimmingSoundEffect") || !IsHeard())
        {
            return;
        }

        bool swims = name == "DoSwimmingSoundEffect";
        string kind = swims ? "swimSound" : "step_" + FloorKind.At(World, Transform.Position);
        int count = swims ? StrokeSoundCount : StepSoundCount;
        // Moves on by 1 to count - 1 places, so the same number does not come twice in a row:
        // after 3 of 8, any but 3 can follow.
        _lastSound = (_lastSound + 1 + World.Random.Next(count - 1)) % count;
        _isLeft = !_isLeft;
        // SpeedSinceLastStep also stores the position and time for the next step. Strokes skip
        // that call, because the swims test comes first.
        float volume = Volume * (0.7f + (0.3f * World.Random.NextSingle())) * (swims || LeastRunMetresPerSecond < SpeedSinceLastStep() ? 1f : WalkVolumeShare) * (_isLeft ? 0.8f : 1f);

        // Small feet have lighter steps.
        float treble = Object.Get<Avatar>() is null ? 1f : AvatarStyle.Current.Treble;
        World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[$"{kind}_{_lastSound + 1}"], volume / (treble * treble), treble * (_isLeft ? 0.96f : 1f));
    }

    private float SpeedSinceLastStep()
    {
        // The floor of 0.05 s prevents a division by zero when two events come at the same time.
        float pace = Vector3.Distance(Transform.Position, _lastPosition) / (float)Math.Max(0.05, World.Time.Now - _lastTime);
        (_lastPosition, _lastTime) = (Transform.Position, World.Time.Now);
        return pace;
    }

    private bool IsHeard() =>
        World.First<Camera>() is { } camera && Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < HearingMetres * HearingMetres;
}
