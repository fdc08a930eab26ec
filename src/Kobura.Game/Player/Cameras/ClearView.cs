using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>
/// Hides people who stand so close before the camera that one would see nothing but their hair, or right before the avatar, and animals in which it would be.
/// </summary>
[PartOf(Home.View)]
public sealed class ClearView : Component
{
    // Metres to the eyes of the avatar, and to a camera behind it; how much further somebody has to go to be seen again; and how much nearer than the avatar they are.
    private const float BeforeEyes = 0.55f, BehindAvatar = 1.4f;
    private const float More = 0.2f, Beside = 0.5f;
    private const float Height = 1.35f;

    // How far to the side of the line to the avatar somebody still hides them.
    private const float Slim = 0.3f;

    // Metres around an animal to ride, and up to its back and neck.
    private const float AroundRide = 0.35f, Back = 2.2f;

    private readonly List<SceneObject> _hidden = [];

    /// <summary>Whether somebody can't be seen now because they stand too close.</summary>
    public bool Hides(SceneObject who) => _hidden.Contains(who);

    /// <summary>Who stands beside the avatar stays in sight, however near the camera has to be.</summary>
    private float Close => Avatar.Own(World)?.Object is { } player ? Math.Clamp(Distance(player) - Beside, BeforeEyes, BehindAvatar) : BeforeEyes;

    protected override void OnLateFrame(float seconds)
    {
        // A talk is seen from elsewhere.
        bool looks = World.First<ConversationCamera>() is null;
        float close = Close;
        for (int i = _hidden.Count - 1; i >= 0; i--)
        {
            if (_hidden[i].IsDestroyed || !looks
                || (_hidden[i].Get<Ride>() is { } ride ? !IsInside(ride, AroundRide + More) : Distance(_hidden[i]) > close + More && !HidesAvatar(_hidden[i], Slim + More)))
            {
                Visibility.Show(_hidden[i], true);
                _hidden.RemoveAt(i);
            }
        }

        if (!looks)
        {
            return;
        }

        var people = World.Live<Person>();
        SceneObject? nearest = null;
        for (int i = 0; i < people.Count; i++)
        {
            var who = people[i].Object;
            if ((Distance(who) < close || HidesAvatar(who, Slim)) && who != Avatar.Own(World)?.Object && !_hidden.Contains(who))
            {
                nearest = who;
            }
        }

        foreach (var ride in World.Live<Ride>())
        {
            if (IsInside((Ride)ride, AroundRide) && !_hidden.Contains(ride.Object))
            {
                nearest = ride.Object;
            }
        }

        if (nearest is not null)
        {
            Visibility.Show(nearest, false);
            _hidden.Add(nearest);
        }
    }

    protected override void OnDestroy() => _hidden.ForEach(static who => Visibility.Show(who, true));

    /// <summary>Whether somebody stands between the lens and the avatar, whoever is carried or embraced aside.</summary>
    private bool HidesAvatar(SceneObject who, float width)
    {
        if (Avatar.Own(World)?.Object is not { } player || World.First<FollowCamera>() is not { View: CameraView.Shoulder })
        {
            return false;
        }

        var eye = (Object.Get<Camera>()?.Eye ?? Transform.Position) with { Y = 0f };
        var (way, to) = ((player.Transform.Position with { Y = 0f }) - eye, (who.Transform.Position with { Y = 0f }) - eye);
        float far = way.Length();
        float along = Vector3.Dot(way, to) / MathF.Max(far, 0.01f);
        return along > 0f && along < far - (Beside + width) && MathF.Abs(who.Transform.Position.Y - player.Transform.Position.Y) < Height
            && MathF.Sqrt(MathF.Max(0f, to.LengthSquared() - (along * along))) < width;
    }

    /// <summary>Whether the lens is in an animal on which nobody sits, or nearly so.</summary>
    private bool IsInside(Ride ride, float around)
    {
        var at = Vector3.Transform((Object.Get<Camera>()?.Eye ?? Transform.Position) - ride.Transform.Position, Quaternion.Inverse(ride.Transform.Rotation));
        return MathF.Abs(at.X) < ride.HalfWidth + around && MathF.Abs(at.Z) < ride.HalfLength + around && at.Y > 0f && at.Y < Back && ride.Saddles.All(static s => s.Seat.IsFree);
    }

    private float Distance(SceneObject who)
    {
        var from = (Object.Get<Camera>()?.Eye ?? Transform.Position) - who.Transform.Position;
        from.Y -= Math.Clamp(from.Y, 0f, Height);
        return from.Length();
    }
}
