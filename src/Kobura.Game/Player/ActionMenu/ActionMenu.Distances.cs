using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>What counts as near. Distances are squared unless a name says otherwise: that saves the root.</summary>
public sealed partial class ActionMenu
{
    /// <summary>The squared distance between two objects.</summary>
    public static float getDistance(SceneObject pos1, SceneObject pos2) =>
        Vector3.DistanceSquared(pos1.Transform.Position, pos2.Transform.Position);

    public static float getDistanceMagnitude(SceneObject pos1, SceneObject pos2) => MathF.Sqrt(getDistance(pos1, pos2));

    /// <summary>Within arm's reach.</summary>
    public static bool withingRange(float range) => range <= 3f;

    public static bool withingRange(float range, float distance) => range <= distance;

    public static bool withingRangeLong(float range) => range <= 6f;

    public static bool withingRangeVeryLong(float range) => range <= 9f;

    public static bool withingRangeEnemy(float range) => range <= 120f;
}
