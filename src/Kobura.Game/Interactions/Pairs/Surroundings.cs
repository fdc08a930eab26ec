using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

internal static class Surroundings
{
    /// <summary>A companion or vehicle that is suddenly farther away than this was moved elsewhere, and the player doesn't follow.</summary>
    internal const float LeapMetres = 60f;

    // In metres for a person of the usual size: the body's radius, heights above the feet, and the highest step.
    private const float Radius = 0.17f, Knees = 0.5f, Chest = 0.8f, Head = 1.25f, Step = 0.5f;

    private const float CeilingSearchMetres = 20f, CoreRadiusMetres = 0.1f;

    internal static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    public static float FreeMetres(SceneObject who, Vector3 way, float most)
    {
        float size = who.Transform.WorldScale.Y;
        var (feet, up) = (who.Transform.Position, who.Transform.Up);
        return who.World.Get<PhysicsWorld>().CapsuleCast(feet + (up * Knees * size), feet + (up * Head * size), Radius * size, way, out var hit, most, Solid) ? hit.Distance : most;
    }

    public static Vector3 FirstFree(SceneObject who, Vector3 before, params ReadOnlySpan<Vector3> places)
    {
        foreach (var place in places)
        {
            if (!IsTrap(who, place, before))
            {
                return place;
            }
        }

        return before;
    }

    /// <summary>Whether a place is in a wall, or in a room without a way back.</summary>
    private static bool IsTrap(SceneObject who, Vector3 place, Vector3 before)
    {
        var physics = who.World.Get<PhysicsWorld>();
        var chest = place + (Vector3.UnitY * Chest);
        return physics.OverlapSphere(chest, CoreRadiusMetres, [], Solid) > 0
            || (physics.Raycast(chest, Vector3.UnitY, CeilingSearchMetres, Solid)
                && who.World.Get<Navigation>().FindPath(physics.Raycast(chest, -Vector3.UnitY, out var ground, layers: Solid) ? ground.Point : place, before, []) != NavPathState.Complete);
    }

    public static Vector3 OnGround(SceneObject who, Vector3 place)
    {
        var up = who.Transform.Up;
        return who.World.Get<PhysicsWorld>().Raycast(place + (up * Step), -up, out var hit, 2f * Step, Solid) ? hit.Point : place;
    }
}
