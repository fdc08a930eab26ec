using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using static Kobura.Game.Foundation.AllStaticMemberVariable;

namespace Kobura.Game.Story;

/// <summary>
/// Looks over a shoulder at whoever speaks, always from the same side of the two. It glides there from the view that the
/// player had, and back to it before it goes.
/// </summary>
public sealed class ConversationCamera : Component
{
    private const float Coming = 0.9f;
    private const float Leaving = 0.6f;
    private const float View = 33f;

    private const float InTheWay = 0.6f;
    private const float Beside = 1.8f;

    private readonly HashSet<SceneObject> _hidden = [];
    private Camera _camera = null!;
    private Camera? _play;
    private SceneObject _speaker = null!;
    private float _side;
    private float _part;
    private bool _leaves;

    public SceneObject Player { get; set; } = null!;

    public SceneObject Other { get; set; } = null!;

    /// <summary>Gives the view back to the player.</summary>
    public void Leave() => _leaves = true;

    protected override void OnWake()
    {
        _speaker = Other;
        Other.Get<Face>()?.Target = () => Head(Player);
        _play = World.All<Camera>().Where(static c => c.Target is null).MaxBy(static c => c.Order);
        _camera = Object.Add<Camera>(c => c.Order = (_play?.Order ?? 0) + 1);
        _side = IsFree(1f) || !IsFree(-1f) ? 1f : -1f;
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
        foreach (var who in _hidden.Where(static w => !w.IsDestroyed))
        {
            Show(who, true);
        }
    }

    private void Follow()
    {
        if (_part is 0f or 1f && DialogueManager.Instance.Talk?.Line is { } line)
        {
            // Who plays through the avatar's eyes has no avatar to look at.
            var speaker = Speakers.Who(line.Speaker) ?? Other;
            _speaker = speaker == Player && Player.GetBelow<MeshRenderer>() is { Enabled: false } ? Other : speaker;
        }

        var (at, turn) = Place(_speaker, _side);
        float part = _part * _part * (3f - (2f * _part));
        if (_play is { IsLive: true })
        {
            // The straight way would lead through the player's head.
            var around = Vector3.Cross(Vector3.UnitY, Other.Transform.Position - Player.Transform.Position) * _side;
            at = Vector3.Lerp(_play.Transform.Position, at, part) + (around * (MathF.Sin(part * MathF.PI) * 0.4f));
            turn = Quaternion.Slerp(_play.Transform.Rotation, turn, part);
            _camera.FieldOfView = _play.FieldOfView + ((View - _play.FieldOfView) * part);
        }

        Transform.SetPositionAndRotation(at, turn);
        ClearView(Head(_speaker));
    }

    /// <summary>Who walks between the viewer and the speaker isn't shown meanwhile.</summary>
    private void ClearView(Vector3 head)
    {
        var way = head - Transform.Position;
        foreach (var component in World.Live<Mind>())
        {
            var who = component.Object;
            var from = Head(who) - Transform.Position;
            float along = Math.Clamp(Vector3.Dot(from, way) / way.LengthSquared(), 0f, 1f);

            // Near the viewer even half a face at the edge would fill the picture.
            float far = from.Length();
            bool isBeside = far < MathF.Min(Beside, way.Length()) && Vector3.Dot(from, way) > 0.7f * far * way.Length();
            bool hides = !_leaves && who != _speaker && who != Other && (isBeside || Vector3.Distance(from, way * along) < InTheWay * (2f - along));
            if (hides ? _hidden.Add(who) : _hidden.Remove(who))
            {
                Show(who, !hides);
            }
        }
    }

    private static void Show(SceneObject who, bool isShown)
    {
        foreach (var shown in who.AllBelow<MeshRenderer>())
        {
            shown.Enabled = isShown;
        }
    }

    private (Vector3 At, Quaternion Turn) Place(SceneObject speaker, float side)
    {
        var (from, to) = (Head(speaker == Player ? Other : Player), Head(speaker));
        side = speaker == Player ? -side : side;
        var way = (to - from) with { Y = 0f };
        float apart = way.Length();
        way = apart < 0.1f ? Other.Transform.Forward * -1f : way / apart;
        if (speaker == Other && Vector3.Dot(way, Other.Transform.Forward) > -0.5f && Other.Get<Sitter>()?.IsSeated == true)
        {
            // Who sits doesn't turn round to somebody beside or behind her, so she is seen from the front.
            (way, apart) = (Other.Transform.Forward * -1f, 1f);
        }

        var aside = Vector3.Cross(Vector3.UnitY, way) * side;

        // From far away the player's back would only be in the way.
        float back = MathF.Min(apart + 0.8f, 2.5f);
        float sway = MathF.Sin((float)World.Time.Now * 0.5f) * 0.02f;
        var at = to - (way * back) + (aside * (0.95f + sway)) + (Vector3.UnitY * 0.04f);

        // Room for the text below, and for the answers beside her.
        return (at, Angles.Look(to + (aside * 0.04f) - (Vector3.UnitY * 0.13f) - at));
    }

    private bool IsFree(float side)
    {
        var head = Head(Other);
        var way = Place(Other, side).At - head;
        return !World.Get<PhysicsWorld>().SphereCast(head, 0.15f, way, out _, way.Length(), Layers.AllBut(Layer.MESHES_PLAYER_NPC, Layer.NPCc));
    }

    private static Vector3 Head(SceneObject who) => who.Get<Skeleton>()?["Head"]?.Position ?? who.Transform.Position + Vector3.UnitY;
}
