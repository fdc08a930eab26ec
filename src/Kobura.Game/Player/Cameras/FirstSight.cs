/*
 * Films a subject with a temporary camera of its own, once for each kind in the save. Show records
 * the kind and creates the component, which puts the follow camera into the shoulder view on
 * waking. Late frames first wait for an animal's body, then Begin chooses a fixed offset from the
 * subject, and Look follows the subject with it until the time is up. The last frame gives back
 * the earlier view and idling, and destroys the object.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Player;

/// <summary>
/// When the player first meets a kind of person or thing, shows it for a moment, whole and from the front, in place of the usual view.
/// </summary>
public sealed class FirstSight : Component
{
    private const float ShownSeconds = 2f;

    private const float FieldOfViewDegrees = 55f;

    private const float ViewHeightFactor = 1.4f, FreeRadiusShare = 0.35f;

    private const float RisePerMetre = 0.08f;

    private const float LeastCameraHeightMetres = 0.95f;

    /// <summary>
    /// Limits how steeply the camera looks down, to about 22 degrees (a rise of 1 over 2.5).
    /// </summary>
    private const float LeastDistancePerRise = 2.5f;

    private const float SightLineRadiusMetres = 0.7f;

    // Directions of the camera from the subject's front. Among equally free ones, the first is used.
    private static readonly float[] TurnDegrees = [25f, -25f, 0f, 50f, -50f, 75f, -75f, 110f, -110f];

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    /// <summary>
    /// Null until Begin has run, which tells OnLateFrame whether to wait or to film.
    /// </summary>
    private Camera? _camera;
    private Vector3 _cameraOffset;
    private float _left = ShownSeconds;

    private CameraView _previousView;
    private bool _wasIdle;

    public SceneObject Subject { get; set; } = null!;

    public static bool Show(string kind, SceneObject whom)
    {
        var seen = SaveGame.Instance.newJSON.jsonConfig.learned.triedLater;
        if (seen.Contains(kind) || whom.World.First<ConversationCamera>() is not null)
        {
            // During a conversation the kind isn't recorded, so a later meeting can still show it.
            return false;
        }

        seen.Add(kind);
        SaveGame.Instance.autoSaveReturn();
        whom.World.Create("First sight").Add<FirstSight>(s => s.Subject = whom);
        return true;
    }

    protected override void OnWake()
    {
        // The first-person view and the phone's view hide the avatar, which may be in this picture.
        if (World.First<FollowCamera>() is { } view)
        {
            (_previousView, view.View) = (view.View, CameraView.Shoulder);
        }
    }

    protected override void OnLateFrame(float seconds)
    {
        if (_left <= 0f || Subject.IsDestroyed)
        {
            World.First<FollowCamera>()?.View = _previousView;
            Subject.Get<Animal>()?.CanIdle = _wasIdle;
            // The camera goes with its object, and Fading ignores destroyed askers, so hidden
            // people reappear.
            Object.Destroy();
        }
        else if (_camera is not null)
        {
            // Time counts only once the camera exists, so waiting for a body doesn't shorten the
            // view.
            _left -= seconds;
            Look(1f - MathF.Exp(-seconds * 4f));
        }
        else if (Subject.Get<Animal>() is not { HasBody: false })
        {
            Begin();
        }
    }

    private void Begin()
    {
        if (Subject.Get<Animal>() is { } animal)
        {
            (_wasIdle, animal.CanIdle) = (animal.CanIdle, false);
        }

        // One above the highest order found here; without such cameras the highest counts as 0.
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty().Max();
        _camera = Object.Add<Camera>(c => (c.Order, c.FieldOfView, c.NearMetres) = (order + 1, FieldOfViewDegrees, FollowCamera.NearPlaneMetres));
        var box = BoundsOfSubject();

        float edge = MathF.Tan(float.DegreesToRadians(FieldOfViewDegrees / 2f));
        // Half the larger horizontal size, plus the distance at which 1.4 times the height fills
        // the view. A box 0.2 m high and 0.3 m long gives 0.15 + 0.27 = 0.42 m.
        float near = (MathF.Max(box.Size.X, box.Size.Z) / 2f) + (box.Size.Y * ViewHeightFactor / (2f * edge));
        float up = MathF.Max(near * RisePerMetre, Subject.Transform.Position.Y + LeastCameraHeightMetres - box.Center.Y);
        float far = MathF.Max(near, up * LeastDistancePerRise);
        var ahead = (Subject.Transform.Forward * far) + (Vector3.UnitY * up);
        // Rounding to tenths makes nearly equal ways tie, so the earlier angle wins over a
        // slightly freer one.
        _cameraOffset = TurnDegrees.Select(turn => FreeWay(box, Vector3.Transform(ahead, Angles.ToRotation(0f, turn, 0f)))).MaxBy(way => MathF.Round(way.Length() / far, 1));
        // A camera farther away than needed zooms in: for the small box above, standing on the
        // ground, the offset is 2.29 m and the view narrows to about 11 degrees. A nearer camera
        // keeps 55.
        _camera.FieldOfView = float.RadiansToDegrees(2f * MathF.Atan(edge * MathF.Min(1f, near / _cameraOffset.Length())));

        Subject.Get<ThirdPersonCharacter>()?.TurnTo(box.Center + _cameraOffset);
        // The full share places the camera at once, instead of letting it glide in from where the
        // object was created.
        Look(1f);
    }

    private void Look(float part)
    {
        var middle = BoundsOfSubject().Center;
        var at = middle + _cameraOffset;
        Transform.Position = Vector3.Lerp(Transform.Position, at, part);
        Transform.Rotation = Angles.Look(middle - Transform.Position);
        foreach (var who in World.Live<Person>().Select(static p => p.Object))
        {
            if (who != Subject)
            {
                var from = who.Transform.Position + Vector3.UnitY - Transform.Position;
                // Nearest point of the sight line to a spot 1 m above the person's position, as a
                // share from camera (0) to subject (1). On a 3 m line, someone halfway along and
                // 0.5 m aside gets 0.5 and is hidden.
                float along = Math.Clamp(Vector3.Dot(from, -_cameraOffset) / _cameraOffset.LengthSquared(), 0f, 1f);
                Fading.Ask(who, this, Vector3.Distance(from, -_cameraOffset * along) < SightLineRadiusMetres ? 0f : 1f);
            }
        }
    }

    /// <summary>The part of the way before the first obstacle. Rolling things aren't obstacles, since they soon move on.</summary>
    private Vector3 FreeWay(Bounds box, Vector3 way) =>
        World.Get<PhysicsWorld>().SphereCast(box.Center, box.Size.Y * FreeRadiusShare, way, out var hit, way.Length(), Solid) && hit.Collider.Body is not { IsKinematic: false }
            ? Vector3.Normalize(way) * hit.Distance
            : way;

    /// <summary>
    /// Without an Animal, the subject needs at least one MeshRenderer, since Aggregate throws on an
    /// empty sequence.
    /// </summary>
    private Bounds BoundsOfSubject() => Subject.Get<Animal>()?.Bounds ?? Subject.AllBelow<MeshRenderer>().Select(static r => r.ModelledBounds).Aggregate(static (a, b) => a.Join(b));
}
