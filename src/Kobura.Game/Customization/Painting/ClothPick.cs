/*
 * Finds which pixel of the clothes' texture a ray hits on a posed person. Find first moves the
 * vertices into the present pose, then tests every triangle, keeps the nearest hit and turns its
 * texture coordinates into pixels. The posed vertices live in one buffer that each call
 * overwrites, so calls on the same instance must not overlap.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.People;

namespace Kobura.Game.Customization.Painting;

/// <param name="body">Mesh of a person in the worn outfit, without a pose.</param>
internal sealed class ClothPick(Mesh body)
{
    private readonly Vector3[] _posedPositions = new Vector3[body.Positions.Length];

    /// <summary>Pixel in the texture of the clothes. Null if the ray misses the person, or first meets anything but clothes.</summary>
    public Vector2? Find(Person person, (Vector3 Origin, Vector3 Direction) ray)
    {
        ApplyPose(person.Object.Get<Skeleton>()!);
        float nearest = float.PositiveInfinity;
        Vector2? found = null;
        for (int part = 0; part < body.Parts.Count; part++)
        {
            var (start, count) = body.Parts[part];
            for (int i = start; i < start + count; i += 3)
            {
                var (a, b, c) = (body.Indices[i], body.Indices[i + 1], body.Indices[i + 2]);
                if (MeetFront(ray, _posedPositions[a], _posedPositions[b] - _posedPositions[a], _posedPositions[c] - _posedPositions[a]) is var (far, u, v) && far < nearest)
                {
                    // Set for hits on all parts, so that skin or hair in front of a garment clears
                    // what was found behind it.
                    nearest = far;
                    var coord = (body.TexCoords![a] * (1f - u - v)) + (body.TexCoords[b] * u) + (body.TexCoords[c] * v);

                    // Clothes are the first part of the mesh.
                    found = part == 0 ? coord * new Vector2(ClothArea.TextureWidth, ClothArea.TextureHeight) : null;
                }
            }
        }

        return found;
    }

    /// <summary>
    /// Möller-Trumbore intersection. Triangles seen from behind or edge-on give a facing value
    /// below the limit and count as missed. U and V are the weights of b and c, leaving 1 - u - v
    /// for a; Far is measured in lengths of the ray's direction.
    /// </summary>
    private static (float Far, float U, float V)? MeetFront((Vector3 Origin, Vector3 Direction) ray, Vector3 a, Vector3 toB, Vector3 toC)
    {
        var across = Vector3.Cross(ray.Direction, toC);
        float facing = Vector3.Dot(toB, across);
        if (facing < 1e-9f)
        {
            return null;
        }

        var from = ray.Origin - a;
        float u = Vector3.Dot(from, across) / facing;
        var up = Vector3.Cross(from, toB);
        float v = Vector3.Dot(ray.Direction, up) / facing;
        return u < 0f || v < 0f || u + v > 1f ? null : (Vector3.Dot(toC, up) / facing, u, v);
    }

    /// <summary>
    /// Blends four bones per vertex by weight. The inverse bind matrix comes first, taking the
    /// vertex into the bone's space before the bone's matrix takes it into the world, so the ray
    /// must be in world space too.
    /// </summary>
    private void ApplyPose(Skeleton skeleton)
    {
        var bones = skeleton.Bones.Select((bone, i) => skeleton.InverseBind[i] * bone.WorldMatrix).ToArray();
        for (int i = 0; i < _posedPositions.Length; i++)
        {
            var place = Vector3.Zero;
            for (int j = i * 4; j < (i * 4) + 4; j++)
            {
                place += Vector3.Transform(body.Positions[i], bones[body.BoneIndices![j]]) * body.BoneWeights![j];
            }

            _posedPositions[i] = place;
        }
    }
}
