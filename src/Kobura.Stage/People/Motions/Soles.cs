/*
 * Derives the contact points under the ball and the heel from the foot and toe bones.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class Soles
{
    private const float SoleBelowToesMetres = 0.025f;

    private const float HeelBehindAnkleMetres = 0.035f;

    public static Vector3 Ball(Transform toes) => toes.Point(new Vector3(0f, -SoleBelowToesMetres, 0f));

    public static Vector3 Heel(Transform foot, Transform toes) => foot.Point(LocalHeel(toes));

    /// <summary>
    /// With the toes 0.06 below the foot bone, the heel is 0.085 below it, as deep as the ball of
    /// an unbent foot.
    /// </summary>
    public static Vector3 LocalHeel(Transform toes) => new(0f, toes.LocalPosition.Y - SoleBelowToesMetres, -HeelBehindAnkleMetres);
}
