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
    private const float ApproachSeconds = 0.9f, ReturnSeconds = 0.6f;

    private const float FieldOfViewDegrees = 36f, WidestFieldOfViewDegrees = 68f;

    private const float WallGapMetres = 0.15f, LeastSpeakerDistanceMetres = 0.9f, HairReachMetres = 0.45f;

    // The camera goes down to see a face that looks down.
    private const float MostLoweringMetres = 0.3f, LoweringMetresPerSlope = 0.7f, LoweringSeconds = 0.6f;

    private const float LeastHeightMetres = 0.65f;

    // At these distances, the listener's shoulder is at the edge of the picture.
    private const float BehindListenerMetres = 0.55f, BesideListenerMetres = 1.25f;

    private const float HeadToHandsMetres = 0.35f, WorkReachMetres = 0.8f;

    private const float HeadTurnTangent = 1.3f, LeastFaceCosine = 0.6f;

    private const float CameraSpaceRadiusMetres = 0.35f, CameraSpaceAheadMetres = 0.5f, CameraSpaceBelowMetres = 0.1f;

    private static readonly float[] TurnDegrees = [0f, 30f, -30f, 36f, -36f, 45f, -45f, 60f, -60f, 95f, -95f, 130f, -130f];

    private static readonly int Solid = Layers.AllBut(Layer.MESHES_PLAYER_NPC, Layer.NPCc);

    private Camera _camera = null!;
    private WallView _walls = null!;
    private PeopleInPicture _people = null!;
    private Camera? _gameCamera;

    // The side of the two people on which the camera stands: 1 or -1.
    private float _side;
    private float _turnDegrees;
    private bool _mayLeaveRoom;

    private float _approachShare;
    private bool _isReturning;

    private bool _isSpeakerSeated;
    private float _loweredMetres;
    private float _freeMetres = float.MaxValue;

    public SceneObject Player { get; set; } = null!;

    public SceneObject Other { get; set; } = null!;

    internal SceneObject Speaker { get; private set; } = null!;

    internal SceneObject Listener => Speaker == Player ? Other : Player;

    internal Vector3 SpeakersHead => Person.HeadPosition(Speaker);

    private PhysicsWorld Physics => World.Get<PhysicsWorld>();

    public void ReturnToPlayer() => _isReturning = true;

    protected override void OnWake()
    {
        (Speaker, _isSpeakerSeated) = (Other, IsSitting(Other));
        Other.Get<Face>()?.GazeTarget = () => Person.HeadPosition(Player);
        _gameCamera = World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order);
        _camera = Object.Add<Camera>(c => c.Order = (_gameCamera?.Order ?? 0) + 1);
        (_walls, _people) = (new WallView(_camera), new PeopleInPicture(this, _camera));
        _side = MetresToWall(IdealPlace(1f, 0f)) >= MetresToWall(IdealPlace(-1f, 0f)) ? 1f : -1f;
        ChooseView();
        Follow();
    }

    protected override void OnLateFrame(float seconds)
    {
        _approachShare = Math.Clamp(_approachShare + (_isReturning ? -seconds / ReturnSeconds : seconds / ApproachSeconds), 0f, 1f);
        if ((_isReturning && _approachShare == 0f) || Player.IsDestroyed || Other.IsDestroyed || Speaker.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        Follow();
    }

    protected override void OnDestroy()
    {
        (Other.IsDestroyed ? null : Other.Get<Face>())?.GazeTarget = null;
        _people.ShowAll();
    }

    private void Follow()
    {
        if (_approachShare is 0f or 1f && DialogueManager.Instance.Talk?.Line is { } line)
        {
            TurnTo(Speakers.ObjectOf(line.Speaker) ?? Other);
        }

        _loweredMetres += (LoweringMetresFor(Speaker) - _loweredMetres) * (1f - MathF.Exp(-World.Time.Delta / LoweringSeconds));

        // While a person speaks, the camera only comes nearer. Otherwise it would swing where a wall ends.
        var ideal = IdealPlace(_side, _turnDegrees);
        _freeMetres = MathF.Min(_freeMetres, UsableMetres(ideal, _mayLeaveRoom));
        var (at, turn, view) = Place(ideal);

        // If the wall is closer to the speaker than the least distance, the camera stands inside the wall and looks out of it.
        float inWall = Vector3.Distance(at, SpeakersHead) - _freeMetres;
        float part = _approachShare * _approachShare * (3f - (2f * _approachShare));
        if (_gameCamera is { IsLive: true })
        {
            // A straight way would lead through the player's head.
            var around = Vector3.Cross(Vector3.UnitY, Other.Transform.Position - Player.Transform.Position) * _side;
            at = Vector3.Lerp(_gameCamera.Eye, at, part) + (around * (MathF.Sin(part * MathF.PI) * 0.4f));
            turn = Quaternion.Slerp(_gameCamera.Transform.Rotation, turn, part);
            _camera.FieldOfView = _gameCamera.FieldOfView + ((view - _gameCamera.FieldOfView) * part);
        }

        _people.HideListener(at, turn, isGliding: _approachShare < 1f, isOverShoulder: !_isReturning && _approachShare >= 0.5f);
        _walls.EndCuts();
        _camera.NearMetres = FollowCamera.NearPlaneMetres;
        if (inWall > WallGapMetres)
        {
            _camera.NearMetres = Math.Clamp((inWall + WallGapMetres) * part, FollowCamera.NearPlaneMetres, LeastSpeakerDistanceMetres - HairReachMetres);
        }
        else if (MetresToWall(at) < Vector3.Distance(SpeakersHead, at))
        {
            at = _walls.LookThrough(Speaker.Transform.Position, SpeakersHead, at, turn);
        }

        Transform.SetPositionAndRotation(at, turn);
        _people.HideOthers(_isReturning);
    }

    private void TurnTo(SceneObject speaker)
    {
        // The camera turns to the player only if the game's own camera shows the player from behind.
        speaker = speaker == Player && World.First<FollowCamera>() is { View: not CameraView.Shoulder } ? Other : speaker;
        if (speaker != Speaker || _isSpeakerSeated != IsSitting(speaker))
        {
            (Speaker, _isSpeakerSeated, _freeMetres, _loweredMetres) = (speaker, IsSitting(speaker), float.MaxValue, LoweringMetresFor(speaker));
            ChooseView();
        }
    }

    private (Vector3 At, Quaternion Turn, float View) Place(Vector3 ideal)
    {
        float far = Vector3.Distance(SpeakersHead, ideal);
        float part = Math.Clamp(_freeMetres / far, MathF.Min(1f, LeastSpeakerDistanceMetres / far), 1f);
        var at = Vector3.Lerp(SpeakersHead, ideal, part);

        // From nearer, a wider angle shows as much of the speaker.
        float view = float.RadiansToDegrees(2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(FieldOfViewDegrees / 2f)) / part));

        // Leaves space for the text below the speaker, and for the answers beside the speaker.
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, SpeakersHead - at)) * (Speaker == Player ? -_side : _side);
        return (at, Angles.Look(SpeakersHead + (aside * 0.04f) - (Vector3.UnitY * 0.1f) - at), MathF.Min(WidestFieldOfViewDegrees, view));
    }

    /// <summary>The camera's place if there were no walls.</summary>
    private Vector3 IdealPlace(float side, float turnDegrees)
    {
        var way = (SpeakersHead - Person.HeadPosition(Listener)) with { Y = 0f };
        float apart = way.Length();
        way = apart < 0.1f ? -Other.Transform.Forward : way / apart;
        if (Speaker == Other && Vector3.Dot(way, Other.Transform.Forward) > -0.5f && IsSitting(Other))
        {
            // A sitting person doesn't turn round to a person beside or behind, so the camera stands in front.
            (way, apart) = (-Other.Transform.Forward, 1f);
        }

        way = Vector3.Transform(way, Angles.ToRotation(0f, turnDegrees, 0f));
        var aside = Vector3.Cross(Vector3.UnitY, way) * (Speaker == Player ? -side : side);

        // From far away, the listener's back would be in the way. From too near, the speaker's hair would be cut off.
        float back = Math.Clamp(apart + BehindListenerMetres, 1.5f, 2.5f);
        float sway = MathF.Sin((float)World.Time.Now * 0.5f) * 0.02f;
        var at = SpeakersHead - (way * back) + (aside * (BesideListenerMetres + sway)) + (Vector3.UnitY * (0.04f - _loweredMetres));

        // The camera looks down at people who sit or lie on the ground.
        return at with { Y = MathF.Max(at.Y, Speaker.Transform.Position.Y + (LeastHeightMetres * Speaker.Transform.WorldScale.Y)) };
    }

    private static float LoweringMetresFor(SceneObject who) =>
        who.Get<Skeleton>()?["Head"] is { } head ? Math.Clamp((-head.Forward.Y - 0.15f) * LoweringMetresPerSlope, 0f, MostLoweringMetres) : 0f;

    private void ChooseView()
    {
        float most = float.MinValue;
        foreach (bool mayLeaveRoom in (ReadOnlySpan<bool>)[false, true])
        {
            foreach (float turn in TurnDegrees)
            {
                float worth = RateView(turn, mayLeaveRoom) - (MathF.Abs(turn) * 0.003f);
                (most, _turnDegrees, _mayLeaveRoom) = worth > most ? (worth, turn, mayLeaveRoom) : (most, _turnDegrees, _mayLeaveRoom);
            }
        }
    }

    private float RateView(float turnDegrees, bool mayLeaveRoom)
    {
        var (head, place) = (SpeakersHead, IdealPlace(_side, turnDegrees));
        var way = place - head;
        float room = UsableMetres(place, mayLeaveRoom);
        float part = Math.Clamp(room / way.Length(), 0f, 1f);
        (place, way) = (head + (way * part), Vector3.Normalize(way));
        float far = Vector3.Distance(head, place);
        float worth = part;
        if (MetresToWall(place) < far - 0.01f)
        {
            worth -= LosesFurniture(place) ? 1.5f : 0.5f;
        }
        else if (Physics.OverlapSphere(place - (way * CameraSpaceAheadMetres) - (Vector3.UnitY * CameraSpaceBelowMetres), CameraSpaceRadiusMetres, [], Solid) > 0)
        {
            worth -= 0.4f;
        }

        var listener = Person.HeadPosition(Listener) - head;
        bool isHidden = Vector3.Distance(listener, way * Math.Clamp(Vector3.Dot(listener, way), 0f, far)) < CameraSpaceRadiusMetres;
        worth -= room < LeastSpeakerDistanceMetres ? 1f : 0f;
        worth -= isHidden ? 0.6f : 0f;
        return worth - (MathF.Max(0f, LeastFaceCosine - FaceCosine(listener, way)) * 1.3f);
    }

    /// <summary>A wall may be hidden, but not if a piano at which the speaker plays would disappear with it.</summary>
    private bool LosesFurniture(Vector3 place)
    {
        var ahead = Speaker.Transform.Forward;
        return IsSitting(Speaker) && Physics.Raycast(SpeakersHead - (Vector3.UnitY * HeadToHandsMetres), ahead, out var hit, WorkReachMetres, Solid)
            && hit.Collider.Bounds.Size.Y < WallView.MostFurnitureHeightMetres && Vector3.Dot(place - SpeakersHead, ahead) > hit.Distance;
    }

    /// <summary>1 if the speaker will look at the camera, -1 if the camera will see the back of the head.</summary>
    private float FaceCosine(Vector3 listener, Vector3 way)
    {
        if (Speaker.Get<Face>() is null)
        {
            return 1f;
        }

        // The speaker turns to the listener. A sitting speaker turns only the head.
        var (looks, ahead) = (Vector3.Normalize(listener), Speaker.Transform.Forward);
        if (IsSitting(Speaker))
        {
            var aside = (looks - (ahead * MathF.Min(0f, Vector3.Dot(looks, ahead)))) with { Y = 0f };
            looks = Vector3.Normalize(ahead + (aside.Length() > 0.01f ? Vector3.Normalize(aside) * HeadTurnTangent : Speaker.Transform.Right));
        }

        return Vector3.Dot(looks, way);
    }

    /// <summary>A wall that can be hidden doesn't count.</summary>
    private float UsableMetres(Vector3 place, bool mayLeaveRoom)
    {
        var head = SpeakersHead;
        float free = MetresToWall(place);
        float far = Vector3.Distance(head, place);
        return mayLeaveRoom && free < far && _walls.Sees(head - Vector3.UnitY, head, place, Angles.Look(head - place), FieldOfViewDegrees) ? far : free;
    }

    /// <summary>A doorway counts as a wall, since its posts would hide people. Only a doorway between the two people doesn't count.</summary>
    private float MetresToWall(Vector3 place)
    {
        var head = SpeakersHead;
        float free = Vector3.Distance(head, place);
        free = Physics.SphereCast(head, WallGapMetres, place - head, out var hit, free, Solid) ? hit.Distance : free;
        foreach (Door door in World.Live<Door>())
        {
            if (door.IsBetween(head, place, out float at) && !door.IsBetween(Person.HeadPosition(Player), Person.HeadPosition(Other), out _))
            {
                free = MathF.Min(free, at - WallGapMetres);
            }
        }

        return free;
    }

    private static bool IsSitting(SceneObject who) => who.Get<Sitter>()?.IsSeated == true;
}
