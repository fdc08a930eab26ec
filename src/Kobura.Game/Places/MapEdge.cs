/*
 * Looks a few times a second for a border piece just ahead of the walking player. If the player is
 * outside and the far side of that piece is inside, the player is moved there; otherwise a player
 * whom the border holds up gets a notice, with a pause between notices.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

/// <summary>Tells players at the invisible border that the map ends there, and puts them back inside if they have got out.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class MapEdge : Component
{
    private const float CheckSeconds = 0.4f;
    private const double MessagePauseSeconds = 20d;

    private const float SearchMetres = 1f, StoppedShare = 0.2f;

    private const float OverlapMetres = 0.4f, InwardMetres = 1.1f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private Vector3 _lastPosition;
    private float _secondsUntilCheck;
    private double _silentUntil;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        var (at, way) = (Transform.Position, Object.Get<CharacterBody>()?.WalkVelocity ?? default);
        // At 5 m/s a player should cover 2 m between checks, so less than 0.4 m counts as held up.
        // The last position is stored before any return below, which keeps it one check old.
        bool isHeldUp = way.Length() > 1f && Vector3.Distance(at, _lastPosition) < way.Length() * CheckSeconds * StoppedShare;
        _lastPosition = at;
        // The speed test comes first because a zero vector can't be normalised.
        if (way.Length() <= 1f || !World.Get<PhysicsWorld>().Raycast(at + Vector3.UnitY, Vector3.Normalize(way), out var hit, SearchMetres, Solid)
            || BorderOf(hit.Collider.Object) is not { } border)
        {
            return;
        }

        var behind = (hit.Point - (hit.Normal * InwardMetres)) with { Y = at.Y };
        if (!IsInside(border, at) && IsInside(border, behind))
        {
            Transform.Position = World.Get<Navigation>().NearestPoint(behind, out var ground, InwardMetres) ? ground : behind;
        }
        else if (isHeldUp && World.Time.RealNow > _silentUntil)
        {
            _silentUntil = World.Time.RealNow + MessagePauseSeconds;
            World.Interface.Notice("You can't get any further here");
        }
    }

    private static SceneObject? BorderOf(SceneObject it) => it.Name == Spots.BorderName ? it : it.Parent is { Name: Spots.BorderName } border ? border : null;

    /// <summary>From inside, a line to one side crosses the border an odd number of times.</summary>
    private static bool IsInside(SceneObject border, Vector3 at)
    {
        bool isInside = false;
        foreach (var piece in border.AllBelow<BoxCollider>())
        {
            // Neighbouring pieces overlap at their ends, so the surplus is cut off; otherwise a
            // line through a corner could cross two sides and count twice.
            var half = piece.Transform.Forward * ((piece.Size.Z - OverlapMetres) / 2f);
            var (from, to) = (piece.Transform.Position - half, piece.Transform.Position + half);
            // Looks towards greater X. Sides with equal Z at both ends fail the first test, so the
            // division can't be by zero.
            isInside ^= from.Z > at.Z != to.Z > at.Z && at.X < from.X + ((to.X - from.X) * (at.Z - from.Z) / (to.Z - from.Z));
        }

        return isInside;
    }
}
