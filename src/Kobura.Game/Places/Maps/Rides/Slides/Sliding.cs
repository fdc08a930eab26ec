/*
 * Lets an avatar ride down a slide. Begin starts an engagement that stores the slide and resets
 * the ride; each frame then updates speed, lean and distance, in that order, and places the avatar
 * by them. The ride ends at the bottom or when the engagement is ended sooner, and End gives
 * control back to the body. A stored slide is the sign that a ride is on, while the ring, its
 * sound and its water effects can also be switched by a received byte.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

[PartOf(Home.Avatar)]
public sealed class Sliding : AvatarPart, IShown
{
    private const Bars UsedAbilities = Bars.Walking | Bars.Posture | Bars.Hands;

    private static readonly Engagement Kind = new("slides", UsedAbilities, UsedAbilities | Bars.Travelling) { EndButton = "CANCEL", Refusal = "You are on the slide" };

    private static readonly (string, string)[] Keys = [("WalkLeft", "Lean left"), ("WalkRight", "Lean right"), ("MenuCANCEL", "Get off")];

    // The water pushes slow riders on, even when they brake.
    private const float StartMetresPerSecond = 1.6f, SlowMetresPerSecond = 3f, MostMetresPerSecond = 9f;

    private const float MostLeanRadians = 1.05f;

    [Listed]
    private static readonly KeyHints Hints = new(static avatar => avatar.Get<Sliding>() is { _slide: not null } ? Keys : null);

    private SlideTop? _slide;
    private SceneObject? _ring;
    private float _metresFromTop, _metresPerSecond, _leanRadians, _leanRadiansPerSecond;

    int IShown.Length => 1;

    void IShown.Note(Span<byte> into) => into[0] = (byte)(_slide is null ? 0 : 1);

    /// <summary>
    /// Switches just the ring and its effects; _slide stays null here, so the movement in OnFrame
    /// does not run.
    /// </summary>
    void IShown.Show(ReadOnlySpan<byte> told) => ShowRing(told[0] > 0);

    internal void Begin(SlideTop slide) => Engagements.Begin(Kind with
    {
        With = slide.Object,
        Begins = () =>
        {
            (_slide, _metresFromTop, _metresPerSecond, _leanRadians, _leanRadiansPerSecond) = (slide, 0f, StartMetresPerSecond, 0f, 0f);
            // The ride sets the position itself, so the capsule stays off until End enables it
            // again.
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

        var (_, way) = slide.Chute.At(_metresFromTop);
        var push = Object.Get<ThirdPersonUserControl>()?.PlayerWish ?? Vector2.Zero;
        // Slope speeds the rider up, walking input adds or brakes, and drag grows with speed. On a
        // slope with way.Y = -0.5 and no input, 3 m/s changes by 3.25 - 0.6 = 2.65 m/s in a
        // second.
        _metresPerSecond += ((-way.Y * 6.5f) + (push.Y * 1.5f) - (_metresPerSecond * 0.2f)) * seconds;
        // Below 3 m/s, three times the shortfall is added per second, so at 1.6 m/s the water
        // gives 4.2. The result stays within 1.6 and 9.
        _metresPerSecond = Math.Clamp(_metresPerSecond + (MathF.Max(0f, SlowMetresPerSecond - _metresPerSecond) * seconds * 3f), StartMetresPerSecond, MostMetresPerSecond);
        Lean(slide, push.X, seconds);
        _metresFromTop += _metresPerSecond * seconds;
        // The distance is left at or past the length, which is how End can tell an arrival from
        // getting off early.
        if (_metresFromTop >= slide.Chute.Length)
        {
            Engagements.End(Kind);
            return;
        }

        var (at, turn, ahead) = slide.Rider(_metresFromTop, _leanRadians);
        Transform.SetPositionAndRotation(at, turn);
        LookAhead(ahead, seconds);
    }

    private static void LookAhead(Vector3 way, float seconds)
    {
        if (UIOptions.Instance.mainCamera1?.Object.Get<FollowCamera>() is { } view)
        {
            float heading = MathF.Atan2(way.X, way.Z) * 180f / MathF.PI;
            // The exponential closes the same share of the gap over a given time at any frame
            // rate, about 26% in 0.1 seconds.
            view.Turn(Angles.Difference(view.Transform.WorldAngles.Y, heading) * (1f - MathF.Exp(-seconds * 3f)));
        }
    }

    /// <summary>Bends carry the rider outwards, and gravity pulls them back to the middle of the trough.</summary>
    private void Lean(SlideTop slide, float push, float seconds)
    {
        var (now, next) = (slide.Chute.At(_metresFromTop).Way, slide.Chute.At(_metresFromTop + 0.5f).Way);
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, now));
        // Compares the direction half a metre ahead with the present one, giving the turn per
        // metre; it is positive for a bend to the right.
        float bend = Vector3.Dot(next - now, right) / 0.5f;
        // A right bend pushes to the left, with the square of the speed. A bend of 0.1 at 5 m/s
        // gives 0.1 * 25 / 0.62 * 0.7, about 2.8, which gravity balances at a lean of roughly 0.2
        // radians.
        _leanRadiansPerSecond += ((push * 9f) - (bend * _metresPerSecond * _metresPerSecond / Chute.Radius * 0.7f) - (MathF.Sin(_leanRadians) * 14f) - (_leanRadiansPerSecond * 1.8f)) * seconds;
        _leanRadians += _leanRadiansPerSecond * seconds;
        // At the rim the sideways speed is dropped too, so the rider can come back down at once.
        if (MathF.Abs(_leanRadians) > MostLeanRadians)
        {
            (_leanRadians, _leanRadiansPerSecond) = (Math.Clamp(_leanRadians, -MostLeanRadians, MostLeanRadians), 0f);
        }
    }

    private void End()
    {
        if (_slide is not { } slide)
        {
            return;
        }

        // The direction has to be read before _slide is cleared.
        var way = slide.Rider(_metresFromTop, 0f).Way;
        bool isDown = _metresFromTop >= slide.Chute.Length;
        _slide = null;
        Body.setAnimationBool("action/Slide", false);
        // Height is taken out so the avatar stands upright again.
        Transform.Rotation = Angles.Look(way with { Y = 0f });
        if (Body.m_Capsule is { } body)
        {
            body.Enabled = true;
            // Arriving riders are thrown forward at 4 m/s at most with a small hop; those who get
            // off early start from rest.
            body.ExtraVelocity = isDown ? (way * MathF.Min(_metresPerSecond, 4f)) + (Vector3.UnitY * 1.2f) : Vector3.Zero;
        }

        ShowRing(false);
    }

    private void ShowRing(bool isOn)
    {
        // The ring's presence is compared with the wish, so repeated calls do not spawn a second
        // ring or announce the same thing twice.
        if (isOn && _ring is null)
        {
            _ring = World.Spawn(SwimRing.Name, parent: Transform);
            _ring.Add<SoundSource>(static s => s.Sound = AudioManagerArchive.Instance.Sounds["waterSlide"]);
            ResourceContainer.Instance.Make("AIStrokes", "getStrokeSlide", parent: _ring.Transform);
            Onlookers.Tell(Object.Get<Avatar>(), "is on the slide");
        }
        else if (!isOn && _ring is not null)
        {
            _ring.Destroy();
            _ring = null;
            Onlookers.Tell(Object.Get<Avatar>(), "has left the slide");
            ResourceContainer.Instance.Make("AISplatterItem", "getWaterSplatter", Transform.Position + (Vector3.UnitY * 0.2f));
            AudioManagerArchive.Instance.PlayAt("intoWater", Transform.Position, 0.8f);
        }
    }
}
