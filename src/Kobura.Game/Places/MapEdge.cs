using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Places;

/// <summary>Tells players at the invisible border that the map ends there, and puts them back inside if they have got out.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class MapEdge : Component
{
    private const float LookEvery = 0.4f;
    private const double Silence = 20d;

    private const float NearMetres = 1f, HeldUp = 0.2f;

    private const float Overlap = 0.4f, Behind = 1.1f;

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.NPCc, AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC);

    private Vector3 _before;
    private float _untilLook;
    private double _silentUntil;

    protected override void OnFrame(float seconds)
    {
        _untilLook -= seconds;
        if (_untilLook > 0f)
        {
            return;
        }

        _untilLook = LookEvery;
        var (at, way) = (Transform.Position, Object.Get<CharacterBody>()?.Walk ?? default);
        bool isHeldUp = way.Length() > 1f && Vector3.Distance(at, _before) < way.Length() * LookEvery * HeldUp;
        _before = at;
        if (way.Length() <= 1f || !World.Get<PhysicsWorld>().Raycast(at + Vector3.UnitY, Vector3.Normalize(way), out var hit, NearMetres, Solid)
            || BorderOf(hit.Collider.Object) is not { } border)
        {
            return;
        }

        var behind = (hit.Point - (hit.Normal * Behind)) with { Y = at.Y };
        if (!IsInside(border, at) && IsInside(border, behind))
        {
            Transform.Position = World.Get<Navigation>().NearestPoint(behind, out var ground, Behind) ? ground : behind;
        }
        else if (isHeldUp && World.Time.RealNow > _silentUntil)
        {
            _silentUntil = World.Time.RealNow + Silence;
            World.Interface.Notice("You can't get any further here");
        }
    }

    private static SceneObject? BorderOf(SceneObject it) => it.Name == Spots.Border ? it : it.Parent is { Name: Spots.Border } border ? border : null;

    /// <summary>From inside, a line to one side crosses the border an odd number of times.</summary>
    private static bool IsInside(SceneObject border, Vector3 at)
    {
        bool isInside = false;
        foreach (var piece in border.AllBelow<BoxCollider>())
        {
            var half = piece.Transform.Forward * ((piece.Size.Z - Overlap) / 2f);
            var (from, to) = (piece.Transform.Position - half, piece.Transform.Position + half);
            isInside ^= from.Z > at.Z != to.Z > at.Z && at.X < from.X + ((to.X - from.X) * (at.Z - from.Z) / (to.Z - from.Z));
        }

        return isInside;
    }
}
