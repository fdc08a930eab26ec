using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>
/// Lets people fade who stand so close before the camera that one would see little but their hair, right before the avatar, or
/// large at the edge of the picture, and animals in which it would be.
/// </summary>
[PartOf(Home.View)]
public sealed class ClearView : Component
{
    // Metres to the eyes of the avatar, and to a camera behind it, from which on one sees somebody whole; and how much nearer than the avatar they are.
    private const float BeforeEyes = 0.7f, BehindAvatar = 1.9f, Beside = 0.5f;

    // The part of that at which nothing of them is left.
    private const float Gone = 0.65f;

    // Metres before the avatar from which on somebody stands in front of it.
    private const float Touch = 0.35f;
    private const float Height = 1.35f;

    // How far to the side of the line to the avatar somebody still hides them, how much further they are seen again, and what is left of them.
    private const float Slim = 0.35f, More = 0.2f, Seen = 0.2f;

    // Metres to the lens beyond which whom the player could talk with stays whole.
    private const float Met = 0.9f;

    // The part of the picture that somebody may take before they fade, and the metres from which on nobody takes that much.
    private const float Share = 0.05f, Small = 4f;

    // How wide a body is with arms and hair, how far its hair is above the bone of the head, and in how many slices it is measured.
    private const float Wide = 0.42f, Crown = 0.2f;
    private const int Slices = 6;

    // Metres around an animal to ride, and up to its back and neck.
    private const float AroundRide = 0.35f, Back = 2.2f;

    private readonly Dictionary<SceneObject, float> _faded = [];
    private readonly List<SceneObject> _back = [];

    /// <summary>Whether somebody can hardly be seen now because they stand too close.</summary>
    public bool Hides(SceneObject who) => _faded.GetValueOrDefault(who, 1f) < 0.5f;

    /// <summary>Who stands beside the avatar stays in sight, however near the camera has to be.</summary>
    private float Close => Avatar.Own(World)?.Object is { } player ? Math.Clamp(Distance(player) - Beside, BeforeEyes, BehindAvatar) : BeforeEyes;

    protected override void OnLateFrame(float seconds)
    {
        // A talk is seen from elsewhere.
        bool looks = World.First<ConversationCamera>() is null;
        float close = Close;
        var own = Avatar.Own(World)?.Object;
        var people = World.Live<Person>();
        for (int i = 0; i < people.Count; i++)
        {
            if (people[i].Object is var who && who != own)
            {
                Fade(who, looks ? OpacityOf(who, close) : 1f);
            }
        }

        foreach (Ride ride in World.Live<Ride>())
        {
            Fade(ride.Object, looks && IsInside(ride, AroundRide + (Hides(ride.Object) ? More : 0f)) ? 0f : 1f);
        }

        _back.AddRange(_faded.Keys.Where(static who => who.IsDestroyed));
        _back.ForEach(who => _faded.Remove(who));
        _back.Clear();
    }

    private void Fade(SceneObject who, float opacity)
    {
        if (opacity != _faded.GetValueOrDefault(who, 1f))
        {
            Fading.Ask(who, this, opacity);
            _faded[who] = opacity;
        }
    }

    private float OpacityOf(SceneObject who, float close)
    {
        float near = Math.Clamp(((Distance(who) / close) - Gone) / (1f - Gone), 0f, 1f);
        return Object.Get<DialogueReader>()?.Target == who && Distance(who) > Met ? 1f
            : !MayBeInTheWay(who) ? near
            : HidesAvatar(who, Slim + (Hides(who) ? More : 0f)) ? MathF.Min(near, Seen)
            : MathF.Min(near, Slight(ShareOf(who)));
    }

    /// <summary>What is left of somebody who takes that part of the picture: the larger they are, the less one sees of them.</summary>
    private static float Slight(float share) => share > Share ? Share * Share / (share * share) : 1f;

    /// <summary>Who is carried, embraced or danced with belongs into the picture, and so does anybody whom the player's own eyes look at.</summary>
    private bool MayBeInTheWay(SceneObject who) =>
        Avatar.Own(World)?.Object is { } player && World.First<FollowCamera>() is { View: CameraView.Shoulder } && !Engagements.Of(player).IsWith(who);

    /// <summary>The part of the picture that somebody takes, wherever in it they are.</summary>
    private float ShareOf(SceneObject who)
    {
        if (Object.Get<Camera>() is not { } camera || Distance(who) > Small)
        {
            return 0f;
        }

        var feet = who.Transform.Position;
        var top = (who.Get<Skeleton>()?["Head"]?.Position ?? (feet + (Vector3.UnitY * Height))) + (Vector3.UnitY * Crown);
        var size = World.Interface.Size;
        float aspect = size.X / size.Y;
        float tall = Vector3.Distance(feet, top) / Slices;
        float share = 0f;
        for (int i = 0; i < Slices; i++)
        {
            var at = camera.ToView(Vector3.Lerp(feet, top, (i + 0.5f) / Slices), aspect);
            if (at.Z > camera.Near)
            {
                float scale = 1f / (at.Z * 2f * MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2f)));
                share += Within(at.X, Wide * scale / aspect) * Within(at.Y, tall * scale);
            }
        }

        return share;
    }

    /// <summary>How much of something that wide around a point lies between 0 and 1.</summary>
    private static float Within(float middle, float width) =>
        MathF.Max(0f, MathF.Min(1f, middle + (width / 2f)) - MathF.Max(0f, middle - (width / 2f)));

    /// <summary>Whether somebody stands between the lens and the avatar.</summary>
    private bool HidesAvatar(SceneObject who, float width)
    {
        var player = Avatar.Own(World)!.Object;
        var eye = (Object.Get<Camera>()?.Eye ?? Transform.Position) with { Y = 0f };
        var (way, to) = ((player.Transform.Position with { Y = 0f }) - eye, (who.Transform.Position with { Y = 0f }) - eye);
        float far = way.Length();
        float along = Vector3.Dot(way, to) / MathF.Max(far, 0.01f);
        return along > 0f && along < far - Touch && MathF.Abs(who.Transform.Position.Y - player.Transform.Position.Y) < Height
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
