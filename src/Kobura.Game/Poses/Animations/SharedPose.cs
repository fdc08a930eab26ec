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
    private const float Pause = 0.4f;

    private const int FramesForWorker = 60;

    private const int Envelope = 100;

    private KeptAnimation? _playing;
    private (KeptAnimation Animation, Task<byte[]> Bytes)? _packed;
    private byte[] _told = [];
    private float _wait;

    protected override void OnFrame(float seconds)
    {
        _wait -= seconds;
        if (_wait > 0f || World.Room is null)
        {
            return;
        }

        _wait = Pause;
        var playing = Object.Get<AnimationPlayer>()?.Playing;
        if (playing is not null && playing == _playing)
        {
            return;
        }

        if (Now(playing) is { } now && (now.AsSpan().SequenceEqual(_told) || World.Do(new ShowPose(now))))
        {
            (_told, _playing, _packed) = (now, playing, null);
        }
    }

    /// <returns>Null while a long animation is still being packed; empty without a pose or an animation.</returns>
    private byte[]? Now(KeptAnimation? playing)
    {
        if (playing is null)
        {
            return Object.Get<PoseEditor>() is { IsStill: true } editor ? new KeptAnimation { Frames = [new KeyFrame { Pose = KeptPose.Of(editor) }] }.Pack() : [];
        }

        if (playing.Frames.Count < FramesForWorker)
        {
            return playing.Pack(RoomLimits.CallBytes - Envelope);
        }

        if (_packed?.Animation != playing)
        {
            _packed = (playing, Task.Run(() => playing.Pack(RoomLimits.CallBytes - Envelope)));
        }

        return _packed.Value.Bytes is { IsCompletedSuccessfully: true, Result: var bytes } ? bytes : null;
    }
}
