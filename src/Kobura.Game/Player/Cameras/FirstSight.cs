using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Player;

/// <summary>Shows the first person or thing of its kind for a moment, whole and from the front, in place of the player's view.</summary>
public sealed class FirstSight : Component
{
    private const float Stay = 2f;

    private const float View = 55f;

    private const float Margin = 1.4f, Clear = 0.35f;

    // Higher up, treetops would block the view.
    private const float Above = 0.08f;

    // From lower down, the camera would look up at people nearby.
    private const float OverHips = 0.95f;

    // From nearer, only the backs of small animals would be seen.
    private const float Beside = 2.5f;

    private const float InTheWay = 0.7f;

    // The best first.
    private static readonly float[] Turns = [25f, -25f, 0f, 50f, -50f, 75f, -75f, 110f, -110f];

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Camera? _camera;
    private Vector3 _way;
    private float _left = Stay;

    private CameraView _before;
    private bool _wasIdle;

    public SceneObject Whom { get; set; } = null!;

    /// <summary>Shows an object if the player has never seen one of its kind.</summary>
    public static bool Show(string kind, SceneObject whom)
    {
        var seen = SaveGame.Instance.newJSON.jsonConfig.learned.triedLater;
        if (seen.Contains(kind) || whom.World.First<ConversationCamera>() is not null)
        {
            return false;
        }

        seen.Add(kind);
        SaveGame.Instance.autoSaveReturn();
        whom.World.Create("First sight").Add<FirstSight>(s => s.Whom = whom);
        return true;
    }

    protected override void OnWake()
    {
        // The avatar is invisible to its own eyes and its phone.
        if (World.First<FollowCamera>() is { } view)
        {
            (_before, view.View) = (view.View, CameraView.Shoulder);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_left <= 0f || Whom.IsDestroyed)
        {
            World.First<FollowCamera>()?.View = _before;
            Whom.Get<Animal>()?.IsIdle = _wasIdle;
            Object.Destroy();
        }
        else if (_camera is not null)
        {
            _left -= seconds;
            Look(1f - MathF.Exp(-seconds * 4f));
        }
        else if (Whom.Get<Animal>() is not { IsMade: false })
        {
            Begin();
        }
    }

    private void Begin()
    {
        // An animal that eats or sleeps would hide its face.
        if (Whom.Get<Animal>() is { } animal)
        {
            (_wasIdle, animal.IsIdle) = (animal.IsIdle, false);
        }

        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty().Max();
        _camera = Object.Add<Camera>(c => (c.Order, c.FieldOfView, c.Near) = (order + 1, View, FollowCamera.NearPlane));
        var box = Box();

        // The object's length is hidden in a view from the front, but the camera must keep clear of it.
        float edge = MathF.Tan(float.DegreesToRadians(View / 2f));
        float near = (MathF.Max(box.Size.X, box.Size.Z) / 2f) + (box.Size.Y * Margin / (2f * edge));
        float up = MathF.Max(near * Above, Whom.Transform.Position.Y + OverHips - box.Center.Y);
        float far = MathF.Max(near, up * Beside);
        var ahead = (Whom.Transform.Forward * far) + (Vector3.UnitY * up);
        _way = Turns.Select(turn => Free(box, Vector3.Transform(ahead, Angles.ToRotation(0f, turn, 0f)))).MaxBy(way => MathF.Round(way.Length() / far, 1));
        _camera.FieldOfView = float.RadiansToDegrees(2f * MathF.Atan(edge * MathF.Min(1f, near / _way.Length())));

        // Where a wall has moved the camera aside, people still show their face.
        Whom.Get<ThirdPersonCharacter>()?.TurnTo(box.Center + _way);
        Look(1f);
    }

    private void Look(float part)
    {
        var middle = Box().Center;
        var at = middle + _way;
        Transform.Position = Vector3.Lerp(Transform.Position, at, part);
        Transform.Rotation = Angles.Look(middle - Transform.Position);
        foreach (var who in World.Live<Person>().Select(static p => p.Object))
        {
            if (who != Whom)
            {
                var from = who.Transform.Position + Vector3.UnitY - Transform.Position;
                float along = Math.Clamp(Vector3.Dot(from, -_way) / _way.LengthSquared(), 0f, 1f);
                Fading.Ask(who, this, Vector3.Distance(from, -_way * along) < InTheWay ? 0f : 1f);
            }
        }
    }

    /// <summary>Rolling things don't count, since they soon move on.</summary>
    private Vector3 Free(Bounds box, Vector3 way) =>
        World.Get<PhysicsWorld>().SphereCast(box.Center, box.Size.Y * Clear, way, out var hit, way.Length(), Solid) && hit.Collider.Body is not { IsKinematic: false }
            ? Vector3.Normalize(way) * hit.Distance
            : way;

    private Bounds Box() => Whom.Get<Animal>()?.Bounds ?? Whom.AllBelow<MeshRenderer>().Select(static r => r.ModelledBounds).Aggregate(static (a, b) => a.Join(b));
}
