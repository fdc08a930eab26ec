using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>The two points of a foot that can bear a body.</summary>
internal static class Soles
{
    /// <summary>Metres from the toes' bone down to the sole.</summary>
    private const float BelowToes = 0.025f;

    /// <summary>Metres from the ankle back to the heel.</summary>
    private const float BehindAnkle = 0.035f;

    public static Vector3 Ball(Transform toes) => toes.Point(new Vector3(0f, -BelowToes, 0f));

    public static Vector3 Heel(Transform foot, Transform toes) => foot.Point(HeelIn(toes));

    /// <summary>The heel in the foot's own space.</summary>
    public static Vector3 HeelIn(Transform toes) => new(0f, toes.LocalPosition.Y - BelowToes, -BehindAnkle);
}
