/*
 * Holds the one quad, a unit square centred on its origin, and the two unlit materials that every
 * monster bar shares, dark for the empty part and coral for the full part.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Island;

internal static class MonsterBar
{
    /// <summary>
    /// Both triangles wind so that their right-hand normal is -Z, in agreement with the four stored
    /// normals.
    /// </summary>
    public static readonly Mesh Mesh = new(
        [new(-0.5f, -0.5f, 0f), new(0.5f, -0.5f, 0f), new(0.5f, 0.5f, 0f), new(-0.5f, 0.5f, 0f)],
        [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        [0, 3, 2, 0, 2, 1],
        "monster bar");

    public static readonly Material Empty = new("monster bar, empty") { Shading = Shading.Unlit, Tint = Color.FromHex("#2B2233") };

    public static readonly Material Full = new("monster bar") { Shading = Shading.Unlit, Tint = Color.FromHex("#FF7A6B") };
}
