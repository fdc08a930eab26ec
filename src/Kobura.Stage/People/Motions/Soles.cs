using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The two points of a foot that can bear a body.</summary>
internal static class Soles
{
    private const float BelowToes = 0.025f;

    private const float BehindAnkle = 0.035f;

    public static Vector3 Ball(Transform toes) => toes.Point(new Vector3(0f, -BelowToes, 0f));

    public static Vector3 Heel(Transform foot, Transform toes) => foot.Point(HeelIn(toes));

    public static Vector3 HeelIn(Transform toes) => new(0f, toes.LocalPosition.Y - BelowToes, -BehindAnkle);
}
