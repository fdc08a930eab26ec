/*
 * Checks every 0.4 seconds what the own avatar shows and sends it to the room when it has changed.
 * An animation, a still pose and neither of them all become one byte array, which is compared with
 * the last one sent. Short animations are packed at once, while long ones are packed by a task
 * whose result a later check picks up.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Protocol.Rooms;
using Kobura.Stage;

namespace Kobura.Game.Poses;

/// <summary>Sends the poses and animations of the player's avatar to the room, even while the player changes them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class SharedPose : AvatarPart
{
    private const float SendPauseSeconds = 0.4f;

    private const int LeastFramesForBackgroundPacking = 60;

    private const int EnvelopeBytes = 100;

    private KeptAnimation? _sentAnimation;
    private (KeptAnimation Animation, Task<byte[]> Bytes)? _packed;
    private byte[] _sentBytes = [];
    private float _secondsUntilSend;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilSend -= seconds;
        if (_secondsUntilSend > 0f || World.Room is null)
        {
            return;
        }

        _secondsUntilSend = SendPauseSeconds;
        var playing = Object.Get<AnimationPlayer>()?.Playing;
        // Spares an animation that was already sent from being packed again. Still poses have no
        // such shortcut and are compared by their bytes.
        if (playing is not null && playing == _sentAnimation)
        {
            return;
        }

        // What was sent is remembered only if the deed went through, so a refused one is tried
        // again after the pause.
        if (DataToSend(playing) is { } now && (now.AsSpan().SequenceEqual(_sentBytes) || World.Do(new ShowPose(now))))
        {
            (_sentBytes, _sentAnimation, _packed) = (now, playing, null);
        }
    }

    /// <returns>Null while a long animation is still being packed; empty without a pose or an animation.</returns>
    private byte[]? DataToSend(KeptAnimation? playing)
    {
        if (playing is null)
        {
            return Object.Get<PoseEditor>() is { IsStill: true } editor ? new KeptAnimation { Frames = [new KeyFrame { Pose = KeptPose.Of(editor) }] }.Pack() : [];
        }

        if (playing.Frames.Count < LeastFramesForBackgroundPacking)
        {
            return playing.Pack(RoomLimits.MostPayloadBytes - EnvelopeBytes);
        }

        if (_packed?.Animation != playing)
        {
            _packed = (playing, Task.Run(() => playing.Pack(RoomLimits.MostPayloadBytes - EnvelopeBytes)));
        }

        return _packed.Value.Bytes is { IsCompletedSuccessfully: true, Result: var bytes } ? bytes : null;
    }
}
