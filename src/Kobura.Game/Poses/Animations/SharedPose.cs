using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Poses;

/// <summary>Lets the room see the poses and animations of the own avatar, also while the player still shapes them.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class SharedPose : AvatarPart
{
    private const float Pause = 0.4f;

    private KeptAnimation? _playing;
    private byte[] _told = [];
    private float _wait;

    protected override void OnFrame(float seconds)
    {
        _wait -= seconds;
        if (_wait > 0f || World.Get<RoomDeeds>().Client?.Room is null)
        {
            return;
        }

        _wait = Pause;
        var playing = Object.Get<AnimationPlayer>()?.Playing;
        if (playing is not null && playing == _playing)
        {
            return;
        }

        byte[] now = Object.Get<PoseEditor>() is { IsStill: true } editor ? (playing ?? new KeptAnimation { Frames = [new KeyFrame { Pose = KeptPose.Of(editor) }] }).Pack() : [];
        if (now.AsSpan().SequenceEqual(_told) || World.Do(new ShowPose(now)))
        {
            (_told, _playing) = (now, playing);
        }
    }
}
