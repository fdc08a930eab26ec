using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// A part of a map that is modelled separately. Rooms have boxes from which their inside is visible; they are lit evenly and drawn only while a
/// camera is in one of these boxes.
/// </summary>
/// <param name="Square">Side of the squares of ground for which the area is cut into meshes, in metres.</param>
public sealed record Area(string Name, Func<Model> Draw, IReadOnlyList<Bounds>? Inside = null, float Square = 40f)
{
    /// <summary>An area outdoors that is drawn into a fresh model.</summary>
    public Area(string name, Action<Model> draw)
        : this(name, () =>
        {
            var model = new Model();
            draw(model);
            return model;
        })
    {
    }

    /// <summary>The same area at another place, turned around the upright axis.</summary>
    public Area At(Vector3 place, float yaw = 0f)
    {
        var way = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(0f, yaw, 0f)) * Matrix4x4.CreateTranslation(place);
        return this with
        {
            Draw = () => new Model().Put(Draw(), place, yaw),
            Inside = Inside is null ? null : [.. Inside.Select(b => b.Transform(way))],
        };
    }
}
