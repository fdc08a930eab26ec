using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Story;

/// <summary>Shows the speaker over the listener's shoulder. The camera glides there from the player's view, and glides back at the end.</summary>
public sealed class ConversationCamera : Component
{
    private const float ApproachSeconds = 0.9f;

    private const float ReturnSeconds = 0.6f;

    private const float FieldOfViewDegrees = 36f;

    private const float WidestFieldOfViewDegrees = 68f;

    private const float WallGapMetres = 0.15f;

    private const float LeastSpeakerMetres = 0.9f;

    private const float HairReachMetres = 0.45f;

    private const float MostLoweringMetres = 0.3f;

    private const float LoweringMetresPerSlope = 0.7f;

    private const float LoweringSeconds = 0.6f;

    private const float LeastHeightMetres = 0.65f;

    private const float WallPenalty = 0.5f;

    private const float TightSpacePenalty = 1f;

    // At these distances, the listener's shoulder is at the edge of the picture.
    private const float BehindListenerMetres = 0.55f, BesideListenerMetres = 1.25f;

    // Half the width of long hair in metres.
    private const float Hair = 0.3f;

    private const float HysteresisMetres = 0.1f;

    private const float SightConeSlope = 0.32f;

    // In parts of half the picture's height.
    private const float LargeHairShare = 0.25f;

    // In parts of half the picture's height.
    private const float MostHairOffsetShare = 1f;

    private const float HeadToHandsMetres = 0.35f;

    private const float WorkReachMetres = 0.8f;

    private const float HeadTurnTangent = 1.3f;

    private const float ClearSightRadiusMetres = 0.6f;

    private const float ForegroundShare = 0.9f;

    private static readonly float[] TurnDegrees = [0f, 30f, -30f, 36f, -36f, 45f, -45f, 60f, -60f, 95f, -95f, 130f, -130f];

    private const float LeastFaceCosine = 0.6f;

    private const float CameraSpaceRadiusMetres = 0.35f;

    private const float CameraSpaceAheadMetres = 0.5f;

    private const float CameraSpaceBelowMetres = 0.1f;

    private static readonly int Solid = Layers.AllBut(Layer.MESHES_PLAYER_NPC, Layer.NPCc);

    private readonly HashSet<SceneObject> _hidden = [];
    private readonly List<Collider> _collidersAtCamera = [];
    private Camera _camera = null!;
    private WallView _walls = null!;
    private Camera? _gameCamera;
    private SceneObject _speaker = null!;

    // The side of the two people on which the camera stands: 1 or -1.
    private float _side;

    private float _approachShare;

    private float _turnDegrees;

    private float _loweredMetres;

    private float _freeMetres = float.MaxValue;
    private bool _mayLeaveRoom;
    private bool _isReturning;
    private bool _isSpeakerSeated;

    public SceneObject Player { get; set; } = null!;

    public SceneObject Other { get; set; } = null!;

    internal SceneObject Speaker => _speaker;

    internal Vector3 SpeakersHead => Person.HeadPosition(_speaker);

    public void ReturnToPlayer() => _isReturning = true;

    protected override void OnWake()
    {
        (_speaker, _isSpeakerSeated) = (Other, IsSitting(Other));
        Other.Get<Face>()?.GazeTarget = () => Person.HeadPosition(Player);
        _gameCamera = World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order);
        _camera = Object.Add<Camera>(c => c.Order = (_gameCamera?.Order ?? 0) + 1);
        _walls = new WallView(_camera);
        _side = UsableMetres(1f) >= UsableMetres(-1f) ? 1f : -1f;
        ChooseView(Other);
        Follow();
    }

    protected override void OnLateFrame(float seconds)
    {
        _approachShare = Math.Clamp(_approachShare + (_isReturning ? -seconds / ReturnSeconds : seconds / ApproachSeconds), 0f, 1f);
        if ((_isReturning && _approachShare == 0f) || Player.IsDestroyed || Other.IsDestroyed || _speaker.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        Follow();
    }

    protected override void OnDestroy()
    {
        (Other.IsDestroyed ? null : Other.Get<Face>())?.GazeTarget = null;
        foreach (var who in _hidden)
        {
            Fading.Ask(who, this, 1f);
        }
    }

    private void Follow()
    {
        if (_approachShare is 0f or 1f && DialogueManager.Instance.Talk?.Line is { } line)
        {
            // Except in the view over the shoulder, the camera never turns to the player.
            var speaker = Speakers.ObjectOf(line.Speaker) ?? Other;
            speaker = speaker == Player && World.First<FollowCamera>() is { View: not CameraView.Shoulder } ? Other : speaker;
            if (speaker != _speaker || _isSpeakerSeated != IsSitting(speaker))
            {
                (_speaker, _isSpeakerSeated, _freeMetres, _loweredMetres) = (speaker, IsSitting(speaker), float.MaxValue, LoweringMetresFor(speaker));
                ChooseView(speaker);
            }
        }

        _loweredMetres += (LoweringMetresFor(_speaker) - _loweredMetres) * (1f - MathF.Exp(-World.Time.Delta / LoweringSeconds));

        // While a person speaks, the camera only comes nearer. Otherwise it would swing where a wall ends.
        _freeMetres = MathF.Min(_freeMetres, UsableMetres(Person.HeadPosition(_speaker), IdealPlace(_speaker, _side)));
        var (at, turn, view) = Place(_speaker, _side, _freeMetres);

        // If the wall is closer to the speaker than the least distance, the camera stands inside the wall and looks out of it.
        float inWall = Vector3.Distance(at, Person.HeadPosition(_speaker)) - _freeMetres;
        float part = _approachShare * _approachShare * (3f - (2f * _approachShare));
        if (_gameCamera is { IsLive: true })
        {
            // A straight way would lead through the player's head.
            var around = Vector3.Cross(Vector3.UnitY, Other.Transform.Position - Player.Transform.Position) * _side;
            at = Vector3.Lerp(_gameCamera.Eye, at, part) + (around * (MathF.Sin(part * MathF.PI) * 0.4f));
            turn = Quaternion.Slerp(_gameCamera.Transform.Rotation, turn, part);
            _camera.FieldOfView = _gameCamera.FieldOfView + ((view - _gameCamera.FieldOfView) * part);
        }

        HideListener(at, turn);
        _camera.NearMetres = inWall > WallGapMetres ? Math.Clamp((inWall + WallGapMetres) * part, FollowCamera.NearPlaneMetres, LeastSpeakerMetres - HairReachMetres) : FollowCamera.NearPlaneMetres;
        if (inWall <= WallGapMetres && MetresToWall(Person.HeadPosition(_speaker), at) < Vector3.Distance(Person.HeadPosition(_speaker), at))
        {
            at = _walls.LookThrough(_speaker.Transform.Position, Person.HeadPosition(_speaker), at, turn);
        }
        else
        {
            _walls.EndCuts();
        }

        Transform.SetPositionAndRotation(at, turn);
        HidePeopleInSight(Person.HeadPosition(_speaker));
    }

    /// <summary>Hides the listener, and the player while the camera passes, if they would disturb the picture.</summary>
    private void HideListener(Vector3 eye, Quaternion turn)
    {
        var listener = _speaker == Player ? Other : Player;
        float hair = _hidden.Contains(listener) ? Hair + HysteresisMetres : Hair;
        bool fills = _approachShare < 1f && FillsPicture(Player, eye, turn);
        Show(_speaker, _speaker != Player || !fills);
        Show(listener, (listener != Player || !fills) && (_isReturning || _approachShare < 0.5f || !(Crowds(listener, eye, hair) || IsHeadOutsidePicture(listener, eye, turn))));
    }

    private void Show(SceneObject who, bool shows)
    {
        if (shows ? _hidden.Remove(who) : _hidden.Add(who))
        {
            Fading.Ask(who, this, shows ? 1f : 0f);
        }
    }

    private bool FillsPicture(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var way = Vector3.Transform(Person.HeadPosition(who) - eye, Quaternion.Inverse(turn));
        float half = MathF.Max(way.Z, Hair) * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f);
        return way.Z > -Hair && Hair / half > LargeHairShare && (MathF.Abs(way.X) - Hair) / half < MostHairOffsetShare;
    }

    /// <summary>Of such a person only some hair and a hand would be left at the picture's edge.</summary>
    private bool IsHeadOutsidePicture(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var way = Vector3.Transform(Person.HeadPosition(who) - eye, Quaternion.Inverse(turn));
        float edge = way.Z * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f) * World.Interface.PixelSize.X / World.Interface.PixelSize.Y;
        return way.Z > 0f && MathF.Abs(way.X) > edge - (_hidden.Contains(who) ? HysteresisMetres : 0f);
    }

    private bool Crowds(SceneObject listener, Vector3 eye, float hair)
    {
        var (ahead, way) = (Vector3.Normalize(Person.HeadPosition(_speaker) - eye), Person.HeadPosition(listener) - eye);
        float far = Vector3.Dot(way, ahead);
        return far > 0f && (way - (ahead * far)).Length() - hair < far * SightConeSlope;
    }

    private void HidePeopleInSight(Vector3 head)
    {
        var way = head - _camera.Eye;
        foreach (var component in World.Live<Person>())
        {
            var who = component.Object;
            if (who == _speaker || who == Player || (who == Other && _speaker == Player))
            {
                continue;
            }

            var from = Person.HeadPosition(who) - _camera.Eye;
            float along = Math.Clamp(Vector3.Dot(from, way) / way.LengthSquared(), 0f, 1f);

            // Close to the camera, even half a face at the edge would fill the picture.
            float far = from.Length();
            bool isBefore = far < ForegroundShare * way.Length() && Vector3.Dot(from, way) > 0.7f * far * way.Length();
            Show(who, _isReturning || !(isBefore || Vector3.Distance(from, way * along) < ClearSightRadiusMetres * (2f - along)));
        }
    }

    private (Vector3 At, Quaternion Turn, float View) Place(SceneObject speaker, float side, float room)
    {
        var (to, at) = (Person.HeadPosition(speaker), IdealPlace(speaker, side));
        float far = Vector3.Distance(to, at);
        float part = Math.Clamp(room / far, MathF.Min(1f, LeastSpeakerMetres / far), 1f);
        at = Vector3.Lerp(to, at, part);

        // From nearer, a wider angle shows as much of the speaker.
        float view = MathF.Min(WidestFieldOfViewDegrees, float.RadiansToDegrees(2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfViewDegrees / 2f)) / part)));

        // Leaves space for the text below the speaker, and for the answers beside the speaker.
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - at)) * (speaker == Player ? -side : side);
        return (at, Angles.Look(to + (aside * 0.04f) - (Vector3.UnitY * 0.1f) - at), view);
    }

    /// <summary>The camera's place if there were no walls.</summary>
    private Vector3 IdealPlace(SceneObject speaker, float side)
    {
        var (from, to) = (Person.HeadPosition(speaker == Player ? Other : Player), Person.HeadPosition(speaker));
        side = speaker == Player ? -side : side;
        var way = (to - from) with { Y = 0f };
        float apart = way.Length();
        way = apart < 0.1f ? Other.Transform.Forward * -1f : way / apart;
        if (speaker == Other && Vector3.Dot(way, Other.Transform.Forward) > -0.5f && IsSitting(Other))
        {
            // A sitting person doesn't turn round to a person beside or behind, so the camera stands in front.
            (way, apart) = (Other.Transform.Forward * -1f, 1f);
        }

        way = Vector3.Transform(way, Angles.ToRotation(0f, _turnDegrees, 0f));
        var aside = Vector3.Cross(Vector3.UnitY, way) * side;

        // From far away the player's back would be in the way. From too near the speaker's hair would be cut off.
        float back = Math.Clamp(apart + BehindListenerMetres, 1.5f, 2.5f);
        float sway = MathF.Sin((float)World.Time.Now * 0.5f) * 0.02f;
        var at = to - (way * back) + (aside * (BesideListenerMetres + sway)) + (Vector3.UnitY * (0.04f - _loweredMetres));

        // The camera looks down at people who sit or lie on the ground.
        return at with { Y = MathF.Max(at.Y, speaker.Transform.Position.Y + (LeastHeightMetres * speaker.Transform.WorldScale.Y)) };
    }

    private static float LoweringMetresFor(SceneObject who) =>
        who.Get<Skeleton>()?["Head"] is { } head ? Math.Clamp((-head.Forward.Y - 0.15f) * LoweringMetresPerSlope, 0f, MostLoweringMetres) : 0f;

    private void ChooseView(SceneObject speaker)
    {
        (float Turn, bool MayLeaveRoom) best = default;
        float most = float.MinValue;
        foreach (bool mayLeave in (ReadOnlySpan<bool>)[false, true])
        {
            foreach (float turn in TurnDegrees)
            {
                (_turnDegrees, _mayLeaveRoom) = (turn, mayLeave);
                float worth = RateView(speaker) - (MathF.Abs(turn) * 0.003f);
                (best, most) = worth > most ? ((turn, mayLeave), worth) : (best, most);
            }
        }

        (_turnDegrees, _mayLeaveRoom) = best;
    }

    private float RateView(SceneObject speaker)
    {
        var (head, place) = (Person.HeadPosition(speaker), IdealPlace(speaker, _side));
        var way = place - head;
        float room = UsableMetres(head, place);
        float part = Math.Clamp(room / way.Length(), 0f, 1f);
        (place, way) = (head + (way * part), Vector3.Normalize(way));

        _collidersAtCamera.Clear();
        var lens = place - (way * CameraSpaceAheadMetres) - (Vector3.UnitY * CameraSpaceBelowMetres);
        bool isInWall = MetresToWall(head, place) < Vector3.Distance(head, place) - 0.01f;

        // A wall may be hidden, but not if a piano at which the speaker plays would disappear with it.
        bool losesFurniture = isInWall && IsSitting(speaker)
            && World.Get<PhysicsWorld>().Raycast(head - (Vector3.UnitY * HeadToHandsMetres), speaker.Transform.Forward, out var hit, WorkReachMetres, Solid)
            && hit.Collider.Bounds.Size.Y < WallView.MostFurnitureHeightMetres && Vector3.Dot(place - head, speaker.Transform.Forward) > hit.Distance;
        bool isFree = isInWall || World.Get<PhysicsWorld>().OverlapSphere(lens, CameraSpaceRadiusMetres, _collidersAtCamera, Solid) == 0;

        var listener = Person.HeadPosition(speaker == Player ? Other : Player) - head;
        float along = Math.Clamp(Vector3.Dot(listener, way), 0f, Vector3.Distance(head, place));
        bool isHidden = Vector3.Distance(listener, way * along) < CameraSpaceRadiusMetres;

        // The speaker turns to the listener. A sitting speaker turns only the head.
        var (looks, ahead) = (Vector3.Normalize(listener), speaker.Transform.Forward);
        if (IsSitting(speaker))
        {
            var aside = (looks - (ahead * MathF.Min(0f, Vector3.Dot(looks, ahead)))) with { Y = 0f };
            looks = Vector3.Normalize(ahead + (aside.Length() > 0.01f ? Vector3.Normalize(aside) * HeadTurnTangent : speaker.Transform.Right));
        }

        float face = speaker.Get<Face>() is null ? 1f : Vector3.Dot(looks, way);
        return part - (isFree ? 0f : 0.4f) - (losesFurniture ? 1.5f : isInWall ? WallPenalty : 0f) - (room < LeastSpeakerMetres ? TightSpacePenalty : 0f) - (isHidden ? 0.6f : 0f)
            - (MathF.Max(0f, LeastFaceCosine - face) * 1.3f);
    }

    private float UsableMetres(float side) => UsableMetres(Person.HeadPosition(Other), IdealPlace(Other, side));

    /// <summary>A wall that can be hidden doesn't count.</summary>
    private float UsableMetres(Vector3 head, Vector3 place)
    {
        float free = MetresToWall(head, place);
        float far = Vector3.Distance(head, place);
        return _mayLeaveRoom && free < far && _walls.Sees(head - Vector3.UnitY, head, place, Angles.Look(head - place), FieldOfViewDegrees) ? far : free;
    }

    /// <summary>A doorway counts as a wall, as its posts would hide people, unless the two people talk through it.</summary>
    private float MetresToWall(Vector3 head, Vector3 place)
    {
        float free = Vector3.Distance(head, place);
        free = World.Get<PhysicsWorld>().SphereCast(head, WallGapMetres, place - head, out var hit, free, Solid) ? hit.Distance : free;
        foreach (var door in World.Live<Door>().Cast<Door>())
        {
            free = door.IsBetween(head, place, out float at) && !door.IsBetween(Person.HeadPosition(Player), Person.HeadPosition(Other), out _)
                ? MathF.Min(free, at - WallGapMetres) : free;
        }

        return free;
    }

    private static bool IsSitting(SceneObject who) => who.Get<Sitter>()?.IsSeated == true;
}
