using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Npc;
using Kobura.Game.Player;

namespace Kobura.Game.Multiplayer.Students;

/// <summary>
/// Ties a student to the room. Each game has the same students; the master's game moves them, and all others let theirs go the
/// same ways. When the master leaves, the next one's students go on from where they are.
/// </summary>
public sealed class SharedStudent : Component
{
    private const float LookEvery = 1f;

    private static readonly Engagement Led = new("is led", Bars.None, Bars.Walking | Bars.Posture) { Yields = static () => false, Refusal = "" };

    private readonly byte[] _now = new byte[MovementCode.Length];
    private NetView _view = null!;
    private MovementCode _body = null!;
    private SceneObject? _student;
    private ReadOnlyMemory<byte> _shown;
    private float _untilLook;
    private bool _isLed;
    private bool _talks;

    /// <summary>The student's name.</summary>
    public string Who { get; private set; } = "";

    /// <summary>Null while this map has none of that name.</summary>
    public SceneObject? Student => _student is { IsDestroyed: false } there ? there : null;

    public NetView View => _view;

    /// <summary>Whom others see moved by the master.</summary>
    internal static bool IsStudent(Mind mind) => mind.Object.Tag == AllStaticMemberVariable.Tag.RESPAWN;

    protected override void OnWake()
    {
        if (Object.Get<NetView>() is { } view)
        {
            // Only the master can make what belongs to the room; what others make moves nobody.
            (_view, Who) = (view, view.Made is { Owner: 0, Data: [string name] } ? name : "");
        }

        Enabled = _view is not null;
    }

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (Student is null && _untilLook <= 0f)
        {
            _untilLook = LookEvery;
            _student = World.All<Mind>().FirstOrDefault(m => m.Object.Name == Who && IsStudent(m))?.Object;
            _body = Student?.Get<Animator>() is { } animator ? new(animator) : _body;
            (_isLed, _shown) = (false, default);
        }

        if (Student is not { } student)
        {
            return;
        }

        if (_view.IsMine)
        {
            Lead(student, false);
            return;
        }

        Lead(student, true);
        if (!_view.Extra.Equals(_shown) && _view.Extra.Length == _now.Length)
        {
            _shown = _view.Extra;
            _body.Show(_shown.Span);
        }

        // Who is talked to here must not be led away.
        bool talks = !Engagements.Of(student).Can(Bars.Talking);
        if (talks != _talks && World.Do(new HoldStudent(Who, talks)))
        {
            _talks = talks;
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (Student is not { } student)
        {
            return;
        }

        if (!_view.IsMine)
        {
            student.Transform.SetPositionAndRotation(Transform.Position, Transform.Rotation);
            return;
        }

        Transform.SetPositionAndRotation(student.Transform.Position, student.Transform.Rotation);
        _body.Note(_now);
        if (!_view.Extra.Span.SequenceEqual(_now))
        {
            _view.Extra = _now.ToArray();
        }
    }

    protected override void OnDestroy()
    {
        if (Student is { } student)
        {
            Lead(student, false);
        }
    }

    /// <summary>Takes a student's own will and legs away, or gives them back.</summary>
    private void Lead(SceneObject student, bool isLed)
    {
        var engagements = Engagements.Of(student);
        if (isLed != _isLed)
        {
            _isLed = isLed;
            student.Get<Animator>()!.IsLed = isLed;
            student.Get<CharacterBody>()?.IsSimple = isLed;
            if (isLed)
            {
                engagements.EndAll();
                engagements.Begin(Led);
            }
            else
            {
                engagements.End(Led);
            }
        }

        // Who gets up from a seat gets the legs back.
        if (student.Get<NavAgent>() is { } legs && legs.Enabled == isLed)
        {
            legs.Enabled = !isLed;
        }
    }
}
