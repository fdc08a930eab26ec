using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

/// <summary>Lets an avatar slide down in a swimming ring, visible to all players.</summary>
[PartOf(Home.Avatar)]
public sealed class Sliding : AvatarPart, IShown
{
    private const Bars Whole = Bars.Walking | Bars.Posture | Bars.Hands;

    private static readonly Engagement Kind = new("slides", Whole, Whole | Bars.Travelling) { WayOut = "CANCEL", Refusal = "You are on the slide" };

    private static readonly (string, string)[] Keys = [("WalkLeft", "Lean left"), ("WalkRight", "Lean right"), ("MenuCANCEL", "Get off")];

    // The water pushes slow riders on, even when they brake.
    private const float Start = 1.6f, Slowest = 3f, Fastest = 9f;

    private const float Highest = 1.05f;

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<Sliding>() is { _slide: not null } ? Keys : null);

    private SlideTop? _slide;
    private SceneObject? _ring;
    private float _far, _speed, _angle, _sway;

    int IShown.Length => 1;

    void IShown.Note(Span<byte> into) => into[0] = (byte)(_slide is null ? 0 : 1);

    void IShown.Show(ReadOnlySpan<byte> told) => ShowRing(told[0] > 0);

    internal void Begin(SlideTop slide) => Engagements.Begin(Kind with
    {
        With = slide.Object,
        Begins = () =>
        {
            (_slide, _far, _speed, _angle, _sway) = (slide, 0f, Start, 0f, 0f);
            Body.m_Capsule?.Enabled = false;
            Body.setAnimationBool("action/Slide", true);
            ShowRing(true);
            AudioManagerArchive.Instance.PlayAt("Whoosh1", Transform.Position);
        },
        Ends = End,
    });

    protected override void OnFrame(float seconds)
    {
        if (_slide is not { } slide)
        {
            return;
        }

        var (_, way) = slide.Chute.At(_far);
        var push = Object.Get<ThirdPersonUserControl>()?.Asked ?? Vector2.Zero;
        _speed += ((-way.Y * 6.5f) + (push.Y * 1.5f) - (_speed * 0.2f)) * seconds;
        _speed = Math.Clamp(_speed + (MathF.Max(0f, Slowest - _speed) * seconds * 3f), Start, Fastest);
        Lean(slide, push.X, seconds);
        _far += _speed * seconds;
        if (_far >= slide.Chute.Length)
        {
            Engagements.End(Kind);
            return;
        }

        var (at, turn, ahead) = slide.Rider(_far, _angle);
        Transform.SetPositionAndRotation(at, turn);
        LookAhead(ahead, seconds);
    }

    private static void LookAhead(Vector3 way, float seconds)
    {
        if (UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>() is { } view)
        {
            float heading = MathF.Atan2(way.X, way.Z) * 180f / MathF.PI;
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, heading) * (1f - MathF.Exp(-seconds * 3f)));
        }
    }

    /// <summary>Bends carry the rider outwards, and the trough leads back to its middle.</summary>
    private void Lean(SlideTop slide, float push, float seconds)
    {
        var (now, next) = (slide.Chute.At(_far).Way, slide.Chute.At(_far + 0.5f).Way);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, now));
        float bend = Vector3.Dot(next - now, right) / 0.5f;
        _sway += ((push * 9f) - (bend * _speed * _speed / Chute.Radius * 0.7f) - (MathF.Sin(_angle) * 14f) - (_sway * 1.8f)) * seconds;
        _angle += _sway * seconds;
        if (MathF.Abs(_angle) > Highest)
        {
            (_angle, _sway) = (Math.Clamp(_angle, -Highest, Highest), 0f);
        }
    }

    private void End()
    {
        if (_slide is not { } slide)
        {
            return;
        }

        var way = slide.Rider(_far, 0f).Way;
        bool isDown = _far >= slide.Chute.Length;
        _slide = null;
        Body.setAnimationBool("action/Slide", false);
        Transform.Rotation = Angles.Look(way with { Y = 0f });
        if (Body.m_Capsule is { } body)
        {
            body.Enabled = true;
            body.Momentum = isDown ? (way * MathF.Min(_speed, 4f)) + (Vector3.UnitY * 1.2f) : Vector3.Zero;
        }

        ShowRing(false);
    }

    private void ShowRing(bool isOn)
    {
        if (isOn && _ring is null)
        {
            _ring = World.Spawn(SwimRing.Name, parent: Transform);
            _ring.Add<SoundSource>(static s => s.Sound = AudioManagerArchive.Instance.Sounds["waterSlide"]);
            ResourceContainer.Instance.Make("AIStrokes", "getStrokeSlide", parent: _ring.Transform);
            Onlookers.Read(Object.Get<Avatar>(), "is on the slide");
        }
        else if (!isOn && _ring is not null)
        {
            _ring.Destroy();
            _ring = null;
            Onlookers.Read(Object.Get<Avatar>(), "has left the slide");
            ResourceContainer.Instance.Make("AISplatterItem", "getWaterSplatter", Transform.Position + (Vector3.UnitY * 0.2f));
            AudioManagerArchive.Instance.PlayAt("intoWater", Transform.Position, 0.8f);
        }
    }
}
