using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

/// <summary>What a place beside somebody is like for somebody else.</summary>
internal static class Surroundings
{
    private const float Radius = 0.17f, Knees = 0.5f, Head = 1.25f, Step = 0.5f;

    internal static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);

    /// <summary>Metres, up to a most, that a person could go from there without meeting a wall.</summary>
    public static float Room(SceneObject who, Vector3 way, float most)
    {
        float size = who.Transform.WorldScale.Y;
        var (feet, up) = (who.Transform.Position, who.Transform.Up);
        return who.World.Get<PhysicsWorld>().CapsuleCast(feet + (up * Knees * size), feet + (up * Head * size), Radius * size, way, out var hit, most, Solid) ? hit.Distance : most;
    }

    /// <summary>The ground there, as long as it is no more than a step higher or lower.</summary>
    public static Vector3 OnGround(SceneObject who, Vector3 place)
    {
        var up = who.Transform.Up;
        return who.World.Get<PhysicsWorld>().Raycast(place + (up * Step), -up, out var hit, 2f * Step, Solid) ? hit.Point : place;
    }
}
