using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Places;

[PartOf(Home.OwnAvatar)]
public sealed class Footsteps : Component, IClipEvents
{
    private const float Heard = 12f;

    private const int Steps = 8;

    private const int Strokes = 4;

    private const float Runs = 2.6f;

    private const float Walking = 0.63f;

    private int _last;
    private bool _isLeft;
    private Vector3 _place;
    private double _time;

    public float Volume { get; set; } = 1f;

    public void OnClipEvent(string name, string argument)
    {
        if (name is not ("DoFootStepsSound" or "DoSwimmingSoundEffect") || !IsHeard())
        {
            return;
        }

        bool swims = name == "DoSwimmingSoundEffect";
        string kind = swims ? "swimSound" : "step_" + FloorKind.At(World, Transform.Position);
        int count = swims ? Strokes : Steps;
        _last = (_last + 1 + World.Random.Next(count - 1)) % count;
        _isLeft = !_isLeft;
        float volume = Volume * (0.7f + (0.3f * World.Random.NextSingle())) * (swims || Runs < Pace() ? 1f : Walking) * (_isLeft ? 0.8f : 1f);

        // Small feet have lighter steps.
        float treble = Object.Get<Avatar>() is null ? 1f : AvatarStyle.Played.Treble;
        World.Get<Speaker>().PlayAt(Transform.Position, AudioManagerArchive.Instance.Sounds[$"{kind}_{_last + 1}"], volume / (treble * treble), treble * (_isLeft ? 0.96f : 1f));
    }

    private float Pace()
    {
        float pace = Vector3.Distance(Transform.Position, _place) / (float)Math.Max(0.05, World.Time.Now - _time);
        (_place, _time) = (Transform.Position, World.Time.Now);
        return pace;
    }

    private bool IsHeard() =>
        World.First<Camera>() is { } camera && Vector3.DistanceSquared(camera.Transform.Position, Transform.Position) < Heard * Heard;
}
