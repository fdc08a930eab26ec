/*
 * Lays out one corner as the 24 bytes that MeshCopy describes to the graphics card, so fields,
 * order and packing must change together with the offsets there.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
public struct MeshCorner
{
    public Vector3 Position;
    public short NormalX;
    public short NormalY;
    public short NormalZ;
    public short Unused;
    public Color Color;

    internal static MeshCorner Of(Mesh mesh, int i)
    {
        // A component of 1 becomes 32767, which the card scales back to 1.
        var normal = mesh.Normals[i] * short.MaxValue;
        return new MeshCorner
        {
            Position = mesh.Positions[i],
            NormalX = (short)normal.X,
            NormalY = (short)normal.Y,
            NormalZ = (short)normal.Z,
            Color = mesh.Colors?[i] ?? Color.White,
        };
    }
}
