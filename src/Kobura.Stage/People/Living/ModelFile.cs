/*
 * Turns a finished body into a plain stream of bytes and back, for ModelShelf to pack and check.
 * The stream has no tags or version, so Read must take the same fields in the same order and types
 * as Write put them. Put and Take carry the arrays as raw memory after a count.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Kobura.Engine;

namespace Kobura.Stage.People;

internal static class ModelFile
{
    public static void Write(BinaryWriter to, BodyModel model)
    {
        to.Write(model.Meshes.Length);
        foreach (var mesh in model.Meshes)
        {
            to.Write(mesh.Name);
            Put(to, mesh.Positions);
            Put(to, mesh.Normals);
            Put(to, mesh.Indices);
            // The mesh must have this and the next three arrays, since Put reads their length and
            // fails on null.
            Put(to, mesh.TexCoords!);
            Put(to, mesh.Colors!);
            Put(to, mesh.BoneIndices!);
            Put(to, mesh.BoneWeights!);
            Put(to, mesh.Parts.ToArray());
        }

        to.Write(model.Cloth.Width);
        to.Write(model.Cloth.Height);
        Put(to, model.Cloth.Pixels);
    }

    public static BodyModel Read(BinaryReader from)
    {
        var meshes = new Mesh[from.ReadInt32()];
        for (int i = 0; i < meshes.Length; i++)
        {
            string name = from.ReadString();
            // C# evaluates the arguments from left to right and then the initializers from top to
            // bottom, which is what keeps this in step with Write.
            meshes[i] = new Mesh(Take<Vector3>(from), Take<Vector3>(from), Take<int>(from), name)
            {
                TexCoords = Take<Vector2>(from),
                Colors = Take<Color>(from),
                BoneIndices = Take<byte>(from),
                BoneWeights = Take<float>(from),
                Parts = Take<MeshPart>(from),
            };
        }

        var (width, height) = (from.ReadInt32(), from.ReadInt32());
        return new BodyModel(meshes, new Picture(width, height, Take<byte>(from)));
    }

    private static void Put<T>(BinaryWriter to, T[] values)
        where T : unmanaged
    {
        // Counts elements, not bytes: two Vector3 give the number 2 and then 24 bytes.
        to.Write(values.Length);
        to.Write(MemoryMarshal.AsBytes(values.AsSpan()));
    }

    private static T[] Take<T>(BinaryReader from)
        where T : unmanaged
    {
        var values = new T[from.ReadInt32()];
        from.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
