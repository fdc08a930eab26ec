using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;

namespace Kobura.Game.Player;

/// <summary>Shows somebody or something whole and from the front for two seconds, in place of the player's own view: the first of their kind.</summary>
public sealed class FirstSight : Component
{
    /// <summary>Seconds for which it shows, and degrees of the view.</summary>
    private const float Stay = 2f, View = 55f;

    // How much higher than it the view is, and the part of its height around the line of sight that has to be free.
    private const float Margin = 1.3f, Clear = 0.35f;

    // Metres by which it stands higher, for each metre ahead. Higher up, crowns of trees would be in the way.
    private const float Above = 0.08f;

    // Metres above its feet below which the view never goes: people stand about.
    private const float OverHips = 0.95f;

    // Metres beside the line of sight in which people hide it.
    private const float InTheWay = 0.7f;

    // Degrees by which the view may go round it, the best first.
    private static readonly float[] Turns = [25f, -25f, 0f, 50f, -50f, 75f, -75f, 110f, -110f];

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    private Camera? _camera;
    private Vector3 _way;
    private float _left = Stay;

    public SceneObject Whom { get; set; } = null!;

    /// <summary>Shows it if the player has never seen one before.</summary>
    /// <param name="kind">The name under which the save game remembers that.</param>
    /// <returns>Whether it is shown now.</returns>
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

    protected override void OnLateFrame(float seconds)
    {
        if (_left <= 0f || Whom.IsDestroyed)
        {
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
        int order = World.All<Camera>().Where(static c => c.Target is null).Select(static c => c.Order).DefaultIfEmpty().Max();
        _camera = Object.Add<Camera>(c => (c.Order, c.FieldOfView, c.Near) = (order + 1, View, FollowCamera.NearEdge));
        var box = Box();

        // From the front, its length only takes room before the lens.
        float far = (MathF.Max(box.Size.X, box.Size.Z) / 2f) + (box.Size.Y * Margin / (2f * MathF.Tan(float.DegreesToRadians(View / 2f))));
        float up = MathF.Max(far * Above, Whom.Transform.Position.Y + OverHips - box.Center.Y);
        var ahead = (Whom.Transform.Forward * far) + (Vector3.UnitY * up);
        _way = Turns.Select(turn => Free(box, Vector3.Transform(ahead, Angles.ToRotation(0f, turn, 0f)))).MaxBy(way => MathF.Round(way.Length() / far, 1));
        Look(1f);
    }

    private void Look(float part)
    {
        var middle = Box().Center;
        var at = middle + _way;
        Transform.Position = Vector3.Lerp(Transform.Position, at, part);
        Transform.Rotation = Angles.Look(middle - Transform.Position);
        foreach (var who in World.Live<Mind>().Select(static m => m.Object).Append(Avatar.Own(World)?.Object))
        {
            if (who is not null && who != Whom)
            {
                var from = who.Transform.Position + Vector3.UnitY - Transform.Position;
                float along = Math.Clamp(Vector3.Dot(from, -_way) / _way.LengthSquared(), 0f, 1f);
                Fading.Ask(who, this, Vector3.Distance(from, -_way * along) < InTheWay ? 0f : 1f);
            }
        }
    }

    /// <summary>The part of the way up to the first wall, and without a lamp post before it. What rolls about is soon gone.</summary>
    private Vector3 Free(Bounds box, Vector3 way) =>
        World.Get<PhysicsWorld>().SphereCast(box.Center, box.Size.Y * Clear, way, out var hit, way.Length(), Solid) && hit.Collider.Body is not { IsKinematic: false }
            ? Vector3.Normalize(way) * hit.Distance
            : way;

    private Bounds Box() => Whom.Get<Animal>()?.Bounds ?? Whom.AllBelow<MeshRenderer>().Select(static r => r.WorldBounds).Aggregate(static (a, b) => a.Join(b));
}
