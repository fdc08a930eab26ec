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
    private const float Coming = 0.9f;

    private const float Leaving = 0.6f;

    private const float View = 36f;

    private const float Widest = 68f;

    private const float WallGap = 0.15f;

    private const float Nearest = 0.9f;

    private const float BeforeFace = 0.45f;

    private const float Lowest = 0.3f;

    private const float Lower = 0.7f;

    private const float Bowing = 0.6f;

    private const float OverHips = 0.65f;

    private const float ThroughWall = 0.5f;

    private const float NoRoom = 1f;

    // From there the listener's shoulder is at the edge of the picture.
    private const float Behind = 0.55f, Aside = 1.25f;

    // Half the width of long hair in metres.
    private const float Hair = 0.3f;

    private const float Again = 0.1f;

    private const float Crowded = 0.32f;

    // In parts of half the picture's height.
    private const float Large = 0.25f;

    // In parts of half the picture's height.
    private const float AtEdge = 1f;

    private const float Chest = 0.35f;

    private const float AtWork = 0.8f;

    private const float TurnsHead = 1.3f;

    private const float InTheWay = 0.6f;

    private const float Foreground = 0.9f;

    private static readonly float[] Turns = [0f, 30f, -30f, 36f, -36f, 45f, -45f, 60f, -60f, 95f, -95f, 130f, -130f];

    private const float Turned = 0.6f;

    private const float Lens = 0.35f;

    private const float BeforeLens = 0.5f;

    private const float BelowLens = 0.1f;

    private static readonly int Solid = Layers.AllBut(Layer.MESHES_PLAYER_NPC, Layer.NPCc);

    private readonly HashSet<SceneObject> _hidden = [];
    private readonly List<Collider> _atTheLens = [];
    private Camera _camera = null!;
    private WallView _walls = null!;
    private Camera? _play;
    private SceneObject _speaker = null!;

    // The side of the two people on which the camera stands: 1 or -1.
    private float _side;

    private float _part;

    private float _turn;

    private float _bow;

    private float _room = float.MaxValue;
    private bool _mayLeaveRoom;
    private bool _leaves;
    private bool _sits;

    public SceneObject Player { get; set; } = null!;

    public SceneObject Other { get; set; } = null!;

    internal SceneObject Speaker => _speaker;

    internal Vector3 Seen => Person.HeadOf(_speaker);

    public void Leave() => _leaves = true;

    protected override void OnWake()
    {
        (_speaker, _sits) = (Other, Sits(Other));
        Other.Get<Face>()?.Target = () => Person.HeadOf(Player);
        _play = World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order);
        _camera = Object.Add<Camera>(c => c.Order = (_play?.Order ?? 0) + 1);
        _walls = new WallView(_camera);
        _side = Room(1f) >= Room(-1f) ? 1f : -1f;
        ChooseView(Other);
        Follow();
    }

    protected override void OnLateFrame(float seconds)
    {
        _part = Math.Clamp(_part + (_leaves ? -seconds / Leaving : seconds / Coming), 0f, 1f);
        if ((_leaves && _part == 0f) || Player.IsDestroyed || Other.IsDestroyed || _speaker.IsDestroyed)
        {
            Object.Destroy();
            return;
        }

        Follow();
    }

    protected override void OnDestroy()
    {
        (Other.IsDestroyed ? null : Other.Get<Face>())?.Target = null;
        foreach (var who in _hidden)
        {
            Fading.Ask(who, this, 1f);
        }
    }

    private void Follow()
    {
        if (_part is 0f or 1f && DialogueManager.Instance.Talk?.Line is { } line)
        {
            // Except in the view over the shoulder, the camera never turns to the player.
            var speaker = Speakers.Who(line.Speaker) ?? Other;
            speaker = speaker == Player && World.First<FollowCamera>() is { View: not CameraView.Shoulder } ? Other : speaker;
            if (speaker != _speaker || _sits != Sits(speaker))
            {
                (_speaker, _sits, _room, _bow) = (speaker, Sits(speaker), float.MaxValue, BowOf(speaker));
                ChooseView(speaker);
            }
        }

        _bow += (BowOf(_speaker) - _bow) * (1f - MathF.Exp(-World.Time.Delta / Bowing));

        // While a person speaks, the camera only comes nearer. Otherwise it would swing where a wall ends.
        _room = MathF.Min(_room, Room(Person.HeadOf(_speaker), Ideal(_speaker, _side)));
        var (at, turn, view) = Place(_speaker, _side, _room);

        // If the wall is closer to the speaker than the least distance, the camera stands inside the wall and looks out of it.
        float inWall = Vector3.Distance(at, Person.HeadOf(_speaker)) - _room;
        float part = _part * _part * (3f - (2f * _part));
        if (_play is { IsLive: true })
        {
            // A straight way would lead through the player's head.
            var around = Vector3.Cross(Vector3.UnitY, Other.Transform.Position - Player.Transform.Position) * _side;
            at = Vector3.Lerp(_play.Eye, at, part) + (around * (MathF.Sin(part * MathF.PI) * 0.4f));
            turn = Quaternion.Slerp(_play.Transform.Rotation, turn, part);
            _camera.FieldOfView = _play.FieldOfView + ((view - _play.FieldOfView) * part);
        }

        HideListener(at, turn);
        _camera.Near = inWall > WallGap ? Math.Clamp((inWall + WallGap) * part, FollowCamera.NearPlane, Nearest - BeforeFace) : FollowCamera.NearPlane;
        if (inWall <= WallGap && Free(Person.HeadOf(_speaker), at) < Vector3.Distance(Person.HeadOf(_speaker), at))
        {
            at = _walls.LookThrough(_speaker.Transform.Position, Person.HeadOf(_speaker), at, turn);
        }
        else
        {
            _walls.EndCuts();
        }

        Transform.SetPositionAndRotation(at, turn);
        FreeSight(Person.HeadOf(_speaker));
    }

    /// <summary>Hides the listener, and the player while the camera passes, if they would disturb the picture.</summary>
    private void HideListener(Vector3 eye, Quaternion turn)
    {
        var listener = _speaker == Player ? Other : Player;
        float hair = _hidden.Contains(listener) ? Hair + Again : Hair;
        bool fills = _part < 1f && Fills(Player, eye, turn);
        Show(_speaker, _speaker != Player || !fills);
        Show(listener, (listener != Player || !fills) && (_leaves || _part < 0.5f || !(Crowds(listener, eye, hair) || IsCutOff(listener, eye, turn))));
    }

    private void Show(SceneObject who, bool shows)
    {
        if (shows ? _hidden.Remove(who) : _hidden.Add(who))
        {
            Fading.Ask(who, this, shows ? 1f : 0f);
        }
    }

    private bool Fills(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var way = Vector3.Transform(Person.HeadOf(who) - eye, Quaternion.Inverse(turn));
        float half = MathF.Max(way.Z, Hair) * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f);
        return way.Z > -Hair && Hair / half > Large && (MathF.Abs(way.X) - Hair) / half < AtEdge;
    }

    /// <summary>Of such a person only some hair and a hand would be left at the picture's edge.</summary>
    private bool IsCutOff(SceneObject who, Vector3 eye, Quaternion turn)
    {
        var way = Vector3.Transform(Person.HeadOf(who) - eye, Quaternion.Inverse(turn));
        float edge = way.Z * MathF.Tan(_camera.FieldOfView * MathF.PI / 360f) * World.Interface.Pixels.X / World.Interface.Pixels.Y;
        return way.Z > 0f && MathF.Abs(way.X) > edge - (_hidden.Contains(who) ? Again : 0f);
    }

    private bool Crowds(SceneObject listener, Vector3 eye, float hair)
    {
        var (ahead, way) = (Vector3.Normalize(Person.HeadOf(_speaker) - eye), Person.HeadOf(listener) - eye);
        float far = Vector3.Dot(way, ahead);
        return far > 0f && (way - (ahead * far)).Length() - hair < far * Crowded;
    }

    private void FreeSight(Vector3 head)
    {
        var way = head - _camera.Eye;
        foreach (var component in World.Live<Person>())
        {
            var who = component.Object;
            if (who == _speaker || who == Player || (who == Other && _speaker == Player))
            {
                continue;
            }

            var from = Person.HeadOf(who) - _camera.Eye;
            float along = Math.Clamp(Vector3.Dot(from, way) / way.LengthSquared(), 0f, 1f);

            // Close to the camera, even half a face at the edge would fill the picture.
            float far = from.Length();
            bool isBefore = far < Foreground * way.Length() && Vector3.Dot(from, way) > 0.7f * far * way.Length();
            Show(who, _leaves || !(isBefore || Vector3.Distance(from, way * along) < InTheWay * (2f - along)));
        }
    }

    private (Vector3 At, Quaternion Turn, float View) Place(SceneObject speaker, float side, float room)
    {
        var (to, at) = (Person.HeadOf(speaker), Ideal(speaker, side));
        float far = Vector3.Distance(to, at);
        float part = Math.Clamp(room / far, MathF.Min(1f, Nearest / far), 1f);
        at = Vector3.Lerp(to, at, part);

        // From nearer, a wider angle shows as much of the speaker.
        float view = MathF.Min(Widest, float.RadiansToDegrees(2f * MathF.Atan(MathF.Tan(float.DegreesToRadians(View / 2f)) / part)));

        // Leaves space for the text below the speaker, and for the answers beside the speaker.
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - at)) * (speaker == Player ? -side : side);
        return (at, Angles.Look(to + (aside * 0.04f) - (Vector3.UnitY * 0.1f) - at), view);
    }

    /// <summary>The camera's place if there were no walls.</summary>
    private Vector3 Ideal(SceneObject speaker, float side)
    {
        var (from, to) = (Person.HeadOf(speaker == Player ? Other : Player), Person.HeadOf(speaker));
        side = speaker == Player ? -side : side;
        var way = (to - from) with { Y = 0f };
        float apart = way.Length();
        way = apart < 0.1f ? Other.Transform.Forward * -1f : way / apart;
        if (speaker == Other && Vector3.Dot(way, Other.Transform.Forward) > -0.5f && Sits(Other))
        {
            // A sitting person doesn't turn round to a person beside or behind, so the camera stands in front.
            (way, apart) = (Other.Transform.Forward * -1f, 1f);
        }

        way = Vector3.Transform(way, Angles.ToRotation(0f, _turn, 0f));
        var aside = Vector3.Cross(Vector3.UnitY, way) * side;

        // From far away the player's back would be in the way. From too near the speaker's hair would be cut off.
        float back = Math.Clamp(apart + Behind, 1.5f, 2.5f);
        float sway = MathF.Sin((float)World.Time.Now * 0.5f) * 0.02f;
        var at = to - (way * back) + (aside * (Aside + sway)) + (Vector3.UnitY * (0.04f - _bow));

        // The camera looks down at people who sit or lie on the ground.
        return at with { Y = MathF.Max(at.Y, speaker.Transform.Position.Y + (OverHips * speaker.Transform.WorldScale.Y)) };
    }

    private static float BowOf(SceneObject who) =>
        who.Get<Skeleton>()?["Head"] is { } head ? Math.Clamp((-head.Forward.Y - 0.15f) * Lower, 0f, Lowest) : 0f;

    private void ChooseView(SceneObject speaker)
    {
        (float Turn, bool MayLeaveRoom) best = default;
        float most = float.MinValue;
        foreach (bool mayLeave in (ReadOnlySpan<bool>)[false, true])
        {
            foreach (float turn in Turns)
            {
                (_turn, _mayLeaveRoom) = (turn, mayLeave);
                float worth = Worth(speaker) - (MathF.Abs(turn) * 0.003f);
                (best, most) = worth > most ? ((turn, mayLeave), worth) : (best, most);
            }
        }

        (_turn, _mayLeaveRoom) = best;
    }

    private float Worth(SceneObject speaker)
    {
        var (head, place) = (Person.HeadOf(speaker), Ideal(speaker, _side));
        var way = place - head;
        float room = Room(head, place);
        float part = Math.Clamp(room / way.Length(), 0f, 1f);
        (place, way) = (head + (way * part), Vector3.Normalize(way));

        _atTheLens.Clear();
        var lens = place - (way * BeforeLens) - (Vector3.UnitY * BelowLens);
        bool isInWall = Free(head, place) < Vector3.Distance(head, place) - 0.01f;

        // A wall may be hidden, but not if a piano at which the speaker plays would disappear with it.
        bool losesFurniture = isInWall && Sits(speaker)
            && World.Get<PhysicsWorld>().Raycast(head - (Vector3.UnitY * Chest), speaker.Transform.Forward, out var hit, AtWork, Solid)
            && hit.Collider.Bounds.Size.Y < WallView.FurnitureHeight && Vector3.Dot(place - head, speaker.Transform.Forward) > hit.Distance;
        bool isFree = isInWall || World.Get<PhysicsWorld>().OverlapSphere(lens, Lens, _atTheLens, Solid) == 0;

        var listener = Person.HeadOf(speaker == Player ? Other : Player) - head;
        float along = Math.Clamp(Vector3.Dot(listener, way), 0f, Vector3.Distance(head, place));
        bool isHidden = Vector3.Distance(listener, way * along) < Lens;

        // The speaker turns to the listener. A sitting speaker turns only the head.
        var (looks, ahead) = (Vector3.Normalize(listener), speaker.Transform.Forward);
        if (Sits(speaker))
        {
            var aside = (looks - (ahead * MathF.Min(0f, Vector3.Dot(looks, ahead)))) with { Y = 0f };
            looks = Vector3.Normalize(ahead + (aside.Length() > 0.01f ? Vector3.Normalize(aside) * TurnsHead : speaker.Transform.Right));
        }

        float face = speaker.Get<Face>() is null ? 1f : Vector3.Dot(looks, way);
        return part - (isFree ? 0f : 0.4f) - (losesFurniture ? 1.5f : isInWall ? ThroughWall : 0f) - (room < Nearest ? NoRoom : 0f) - (isHidden ? 0.6f : 0f)
            - (MathF.Max(0f, Turned - face) * 1.3f);
    }

    private float Room(float side) => Room(Person.HeadOf(Other), Ideal(Other, side));

    /// <summary>A wall that can be hidden doesn't count.</summary>
    private float Room(Vector3 head, Vector3 place)
    {
        float free = Free(head, place);
        float far = Vector3.Distance(head, place);
        return _mayLeaveRoom && free < far && _walls.Sees(head - Vector3.UnitY, head, place, Angles.Look(head - place), View) ? far : free;
    }

    /// <summary>A doorway counts as a wall, as its posts would hide people, unless the two people talk through it.</summary>
    private float Free(Vector3 head, Vector3 place)
    {
        float free = Vector3.Distance(head, place);
        free = World.Get<PhysicsWorld>().SphereCast(head, WallGap, place - head, out var hit, free, Solid) ? hit.Distance : free;
        foreach (var door in World.Live<Door>().Cast<Door>())
        {
            free = door.IsBetween(head, place, out float at) && !door.IsBetween(Person.HeadOf(Player), Person.HeadOf(Other), out _)
                ? MathF.Min(free, at - WallGap) : free;
        }

        return free;
    }

    private static bool Sits(SceneObject who) => who.Get<Sitter>()?.IsSeated == true;
}
