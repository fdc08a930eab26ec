using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Rides;

/// <summary>Protects people from rides: rides stop in front of them, and students also step aside.</summary>
internal static class Bystanders
{
    private const float StepAsideMetresPerSecond = 1.5f;

    private static readonly int PeopleLayers = (1 << AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC) | (1 << AllStaticMemberVariable.Layer.NPCc);

    /// <summary>Null if nobody is ahead. A student ahead steps aside.</summary>
    public static float? MetresToPerson(SceneObject who, Vector3 from, Vector3 way, float wide, float far)
    {
        if (!who.World.Get<PhysicsWorld>().SphereCast(from, wide, way, out var person, far, PeopleLayers)
            || person.Collider is not CharacterBody { Object: var other } body || (other.GetAbove<Ride>()?.Object ?? other) == who)
        {
            return null;
        }

        if (body is { PassesPeople: true, IsKinematic: false })
        {
            var aside = Vector3.Cross(Vector3.UnitY, way);
            body.ExtraVelocity = aside * (Vector3.Dot(other.Transform.Position - who.Transform.Position, aside) < 0f ? -StepAsideMetresPerSecond : StepAsideMetresPerSecond);
        }

        return person.Distance;
    }
}
