/*
 * Keeps the picture clear by fading what is too close to the lens, covers too much of it or stands
 * before the avatar. Each late frame notes the eye and the avatar, works out an opacity for
 * people, animals, umbrellas, balls, signs and rides, and hands it to Fade. Fade passes changes on
 * and remembers faded objects in _faded. The opacity methods read that memory to demand more space
 * before something returns, which prevents flicker. While another camera is shown, the wanted
 * opacity is 1.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Interactions;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Poses;
using Kobura.Game.Rides;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Models;
using Kobura.Stage.People;
using Kobura.Stage.Things;

namespace Kobura.Game.Player;

/// <summary>Fades people, animals and things that are in the camera's way.</summary>
[PartOf(Home.View)]
public sealed class ClearView : Component
{
    // A quest's person, and the ride that the key "Use" would act on, stay faintly visible in front of the avatar.
    private const float TargetOpacity = 0.35f;

    private const float TooCloseMetres = 0.6f;

    // Shares of the distance from the camera to the avatar. The nearer people are to the avatar, the more of the picture they may cover.
    private const float ForegroundWayShare = 0.64f, AvatarWayShare = 0.9f;

    /// <summary>
    /// A lower bound for the distance to the avatar, so that the shares of it stay meaningful when
    /// the lens is very close.
    /// </summary>
    private const float LeastAvatarDistanceMetres = 1.2f;

    private const float MostPictureShareInForeground = 0.015f, MostPictureShareNearAvatar = 0.1f;

    private const float LeastMetresBeforeAvatar = 0.35f, SightLineRadiusMetres = 0.35f;

    private const float ReappearSpaceFactor = 1.25f;

    private const float LeastHiddenSeconds = 0.5f;

    // Metres.
    private const float HeightWithoutHair = 1.35f, HairHeight = 0.2f, BodyWidth = 0.36f, HeadWidth = 0.5f;

    private const float MostAboveHeadPictureShare = 0.15f;

    private const float MostCheckedMetres = 4f;

    private const int HeightSlices = 6, HeadSlices = 2;

    private const float LeastMetresToRide = 0.35f, RideHeightMetres = 2.2f, ChestHeightMetres = 0.7f;

    private const float BenchLengthMetres = 1.3f, BenchDepthMetres = 0.4f;

    /// <summary>
    /// Holds only objects below full opacity; a missing key means fully visible. Since is the last
    /// time at which the opacity was confirmed.
    /// </summary>
    private readonly Dictionary<SceneObject, (float Opacity, double Since)> _faded = [];
    private readonly List<SceneObject> _destroyed = [];
    private Camera _camera = null!;
    private Vector3 _eye;
    private Vector3 _avatar;
    private float _avatarMetres;

    /// <summary>
    /// A target at 0.35 isn't hidden, as the comparison is strict.
    /// </summary>
    public bool Hides(SceneObject who) => _faded.TryGetValue(who, out var now) && now.Opacity < TargetOpacity;

    /// <summary>
    /// Someone faded for standing in the way still counts as shown. Only a hidden person within
    /// 0.75 m of the lens doesn't.
    /// </summary>
    public bool ShowsHeadOf(SceneObject who)
    {
        var size = World.Interface.Size;
        return _camera.ToView(Person.HeadPosition(who), size.X / size.Y) is { Z: > 0f, X: > 0f and < 1f, Y: > 0f and < 1f }
            && !(Hides(who) && LensDistanceTo(who.Transform.Position, HeightWithoutHair) < TooCloseMetres * ReappearSpaceFactor);
    }

    protected override void OnWake() => _camera = Object.GetOrAdd<Camera>();

    protected override void OnLateFrame(float seconds)
    {
        bool looks = World.ShownCamera() == _camera;
        var own = Avatar.Own(World)?.Object;
        _eye = _camera.Eye;
        // Without an avatar the eye takes its place, and the distance becomes the least one, 1.2
        // m.
        _avatar = own?.Transform.Position ?? _eye;
        _avatarMetres = MathF.Max(LeastAvatarDistanceMetres, LensDistanceTo(_avatar, HeightWithoutHair));
        bool isBehind = own is not null && World.First<FollowCamera>() is { View: CameraView.Shoulder };
        var carrier = own?.Get<Rider>()?.Carrier;
        var people = World.Live<Person>();
        for (int i = 0; i < people.Count; i++)
        {
            // People on a ride are left to the loop over the rides; two opacities for one person
            // would compete.
            if (people[i].Object is var who && who != own && who.Get<Rider>()?.Carrier is not Ride)
            {
                Fade(who, looks ? OpacityOf(who, isBehind && !IsCompanion(own!, who, carrier)) : 1f);
            }
        }

        var animals = World.Live<Animal>();
        for (int i = 0; i < animals.Count; i++)
        {
            if (animals[i] is Animal { HasBody: true } animal && animal.Object.GetAbove<Ride>() is null && animal.Object.GetAbove<Avatar>() is null)
            {
                Fade(animal.Object, looks ? OpacityOf(animal.Object, animal.Bounds, isBehind) : 1f);
            }
        }

        foreach (HeldUmbrella umbrella in World.Live<HeldUmbrella>())
        {
            Fade(umbrella.Held, looks ? OpacityOf(umbrella.Held, OpenUmbrella.ClothBounds(umbrella.Held.Transform), isBehind) : 1f);
        }

        // Balls and signs come after the people because OpacityAbove asks whether their maker is
        // hidden.
        foreach (var ball in World.Live<EnergyBall>())
        {
            Fade(ball.Object, looks ? OpacityAbove(ball.Object, isBehind) : 1f);
        }

        foreach (var sign in World.Live<SignAbove>())
        {
            Fade(sign.Object, looks ? OpacityAbove(sign.Object, isBehind) : 1f);
        }

        foreach (Ride ride in World.Live<Ride>())
        {
            float opacity = looks && ride != carrier ? OpacityOf(ride, isBehind) : 1f;
            Fade(ride.Object, opacity);
            foreach (var saddle in ride.Saddles)
            {
                if (saddle.Seat.Sitter is { IsDestroyed: false } rider && rider != own)
                {
                    Fade(rider, opacity);
                }
            }
        }

        // Destroyed objects are collected first, so that the dictionary isn't changed while its
        // keys are read.
        _destroyed.AddRange(_faded.Keys.Where(static who => who.IsDestroyed));
        _destroyed.ForEach(who => _faded.Remove(who));
        _destroyed.Clear();
    }

    private static bool IsCompanion(SceneObject own, SceneObject who, Carrier? carrier) =>
        (Engagements.Of(own).IsWith(who) && Vector3.Distance(own.Transform.Position, who.Transform.Position) < BenchLengthMetres)
        || (carrier is not null && who.Get<Rider>()?.Carrier == carrier);

    /// <summary>
    /// Neighbours sit side by side: 1 m to the side counts, but 1 m ahead, as across a table,
    /// doesn't.
    /// </summary>
    private bool SharesBench(SceneObject who)
    {
        if (Avatar.Own(World) is not { } own || !Sits(own.Object) || !Sits(who))
        {
            return false;
        }

        var gap = who.Transform.Position - own.Transform.Position;
        return gap.Length() < BenchLengthMetres && MathF.Abs(Vector3.Dot(gap, own.Transform.Forward)) < BenchDepthMetres;

        // Other players' avatars are seated by their own games, without a seat here.
        static bool Sits(SceneObject person) => person.Get<Sitter>() is { IsSeated: true } || person.Get<ThirdPersonCharacter>()?.isSitting() == true;
    }

    private void Fade(SceneObject who, float opacity)
    {
        if (opacity == 1f && !_faded.ContainsKey(who))
        {
            return;
        }

        var (before, since) = _faded.GetValueOrDefault(who, (1f, 0d));
        // Fading out happens at once, but coming back waits 0.5 s unless a conversation camera
        // exists.
        if (opacity > before && World.Time.Now - since < LeastHiddenSeconds && World.First<ConversationCamera>() is null)
        {
            return;
        }

        if (opacity != before)
        {
            Fading.Ask(who, this, opacity);
        }

        if (opacity == 1f)
        {
            _faded.Remove(who);
        }
        else
        {
            // This renews the time in each frame that still wants the fading, so the wait counts
            // from the last such frame.
            _faded[who] = (opacity, World.Time.Now);
        }
    }

    private float OpacityOf(SceneObject who, bool mayBeInTheWay)
    {
        var feet = who.Transform.Position;
        float more = _faded.ContainsKey(who) ? ReappearSpaceFactor : 1f;
        float far = LensDistanceTo(feet, HeightWithoutHair);
        // This comes before the other tests, as a body at the lens spoils any view, even a
        // dialogue target's.
        if (far < TooCloseMetres * more)
        {
            return 0f;
        }

        var reader = Object.Get<DialogueReader>();
        if (!mayBeInTheWay || far > _avatarMetres || reader?.Target == who)
        {
            return 1f;
        }

        // Beyond 4 m, and for a neighbour on the bench, the covered share isn't counted. Standing
        // in the sight line still is.
        float share = far < MostCheckedMetres && !SharesBench(who) ? PictureShareOf(who) * more : 0f;
        // For someone already faded, the share grows by 1.25 and the limit is taken for a nearer
        // place, so both must improve clearly before the person returns.
        return share <= MostPictureShare(far / more) && !HidesAvatar(feet, SightLineRadiusMetres * more) ? 1f : reader?.QuestTarget == who ? TargetOpacity : 0f;
    }

    private float OpacityOf(SceneObject it, in Bounds box, bool mayBeInTheWay)
    {
        float more = _faded.ContainsKey(it) ? ReappearSpaceFactor : 1f;
        // This measures to the nearest point of the box and gives 0 if the lens is inside it.
        float far = Vector3.Distance(_eye, Vector3.Clamp(_eye, box.Min, box.Max));
        float wide = (box.Size.X + box.Size.Z) / 2f;
        var feet = box.Center with { Y = box.Min.Y };
        return far > MathF.Min(MostCheckedMetres, _avatarMetres) ? 1f
            : far < TooCloseMetres / 2f * more ? 0f
            : mayBeInTheWay && PictureShareOf(feet, box.Size.Y, wide) * more > MostPictureShare(far / more) ? 0f
            : 1f;
    }

    private float OpacityAbove(SceneObject it, bool mayBeInTheWay)
    {
        // Only things made by another player's avatar can fade here.
        if (it.Maker is not { } who || who.Get<Avatar>() is not { IsOwn: false } || it.GetBelow<MeshRenderer>() is not { } part)
        {
            return 1f;
        }

        var box = part.WorldBounds;
        float more = _faded.ContainsKey(it) ? ReappearSpaceFactor : 1f;
        float far = Vector3.Distance(_eye, box.Center);
        // The limit of 15 % holds in every view; from behind, the place before the avatar can
        // lower it further.
        float most = mayBeInTheWay ? MathF.Min(MostPictureShare(far / more), MostAboveHeadPictureShare) : MostAboveHeadPictureShare;
        return Hides(who) || PictureShareOf(box.Center with { Y = box.Min.Y }, box.Size.Y, box.Size.X) * more > most ? 0f : 1f;
    }

    private float OpacityOf(Ride ride, bool mayBeInTheWay)
    {
        var feet = ride.Transform.Position;
        float more = _faded.ContainsKey(ride.Object) ? ReappearSpaceFactor : 1f;
        float far = LensDistanceTo(feet, HeightWithoutHair);
        // The order matters: a lens inside the ride hides it in any view, and only then do
        // distance, sight line and share decide. Half width plus half length is the mean of its
        // full width and length.
        return IsLensInside(ride, LeastMetresToRide * more) ? 0f
            : !mayBeInTheWay || far > _avatarMetres ? 1f
            : !ride.BlocksView(_eye, _avatar + (Vector3.UnitY * ChestHeightMetres), more) && PictureShareOf(feet, HeightWithoutHair, ride.HalfWidth + ride.HalfLength) * more <= MostPictureShare(far / more) ? 1f
            : Object.Get<DialogueReader>()?.Target == ride.Object ? TargetOpacity
            : 0f;
    }

    /// <summary>
    /// Up to 64 % of the way to the avatar, 1.5 % of the picture is allowed; from there the limit
    /// rises evenly to 10 % at 90 %, and beyond that there is none. At 77 % it is 5.75 %.
    /// </summary>
    private float MostPictureShare(float far)
    {
        float along = ((far / _avatarMetres) - ForegroundWayShare) / (AvatarWayShare - ForegroundWayShare);
        return along >= 1f ? float.MaxValue : MostPictureShareInForeground + (MathF.Max(0f, along) * (MostPictureShareNearAvatar - MostPictureShareInForeground));
    }

    private float PictureShareOf(SceneObject who)
    {
        var feet = who.Transform.Position;
        // The head bone gives the real height, so a sitting person counts as lower. Without one,
        // the height is 1.55 m.
        float tall = (who.Get<Skeleton>()?["Head"]?.Position.Y ?? (feet.Y + HeightWithoutHair)) + HairHeight - feet.Y;
        float slice = tall / HeightSlices;
        // The lower four sixths use the body's width and the upper two the wider head's.
        return PictureShareOf(feet, slice * (HeightSlices - HeadSlices), BodyWidth) + PictureShareOf(feet + (Vector3.UnitY * slice * (HeightSlices - HeadSlices)), slice * HeadSlices, HeadWidth);
    }

    /// <summary>
    /// Adds up six strips from the feet upwards, each projected at its own middle, as depth and
    /// position differ along a body near the lens. Strips behind the near plane add nothing.
    /// </summary>
    private float PictureShareOf(Vector3 feet, float tall, float wide)
    {
        var size = World.Interface.Size;
        float aspect = size.X / size.Y;
        float share = 0f;
        for (int i = 0; i < HeightSlices; i++)
        {
            var at = _camera.ToView(feet + (Vector3.UnitY * tall * ((i + 0.5f) / HeightSlices)), aspect);
            if (at.Z > _camera.NearMetres)
            {
                // Picture heights per metre at this depth. At 2 m and a field of 60 degrees it is
                // 0.43, so a width of 0.36 m fills about 9 % of a 16:9 picture's width.
                float scale = 1f / (at.Z * 2f * MathF.Tan(float.DegreesToRadians(_camera.FieldOfView / 2f)));
                share += LengthInPicture(at.X, wide * scale / aspect) * LengthInPicture(at.Y, tall / HeightSlices * scale);
            }
        }

        return share;
    }

    /// <summary>
    /// Cuts the span to the picture, from 0 to 1: a middle of 0.05 and a width of 0.2 leave 0.15. A
    /// span outside gives 0.
    /// </summary>
    private static float LengthInPicture(float middle, float width) =>
        MathF.Max(0f, MathF.Min(1f, middle + (width / 2f)) - MathF.Max(0f, middle - (width / 2f)));

    /// <summary>
    /// Works in plan view: the place must lie between the eye and 0.35 m before the avatar, and
    /// less than the given width beside that line. With the avatar 3 m away, someone 2 m along and
    /// 0.3 m aside hides it. The height test leaves out people on another floor.
    /// </summary>
    private bool HidesAvatar(Vector3 feet, float width)
    {
        var eye = _eye with { Y = 0f };
        var (way, to) = ((_avatar with { Y = 0f }) - eye, (feet with { Y = 0f }) - eye);
        float far = way.Length();
        float along = Vector3.Dot(way, to) / MathF.Max(far, 0.01f);
        // Rounding can make the difference slightly negative, and its root would be NaN.
        return along > 0f && along < far - LeastMetresBeforeAvatar && MathF.Abs(feet.Y - _avatar.Y) < HeightWithoutHair
            && MathF.Sqrt(MathF.Max(0f, to.LengthSquared() - (along * along))) < width;
    }

    private bool IsLensInside(Ride ride, float around)
    {
        // In the ride's own axes a turned ride becomes a plain box test.
        var at = Vector3.Transform(_eye - ride.Transform.Position, Quaternion.Inverse(ride.Transform.Rotation));
        return MathF.Abs(at.X) < ride.HalfWidth + around && MathF.Abs(at.Z) < ride.HalfLength + around && at.Y > 0f && at.Y < RideHeightMetres;
    }

    private float LensDistanceTo(Vector3 feet, float tall)
    {
        var from = _eye - feet;
        // Distance to an upright line from the feet to the given height: an eye between its ends
        // keeps only the sideways part, and one 2 m up is 0.65 m above a line of 1.35 m.
        from.Y -= Math.Clamp(from.Y, 0f, tall);
        return from.Length();
    }
}
