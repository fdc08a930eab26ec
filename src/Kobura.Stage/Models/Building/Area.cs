using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>A part of a map that is modelled separately.</summary>
/// <param name="VisibleFrom">Boxes from which the inside of a room is visible; null outdoors. An area with such boxes is lit evenly.</param>
/// <param name="SquareSideMetres">Each mesh of the area covers at most a square of ground with this side.</param>
public sealed record Area(string Name, Func<Model> Draw, IReadOnlyList<Bounds>? VisibleFrom = null, float SquareSideMetres = 40f)
{
    public Area(string name, Action<Model> draw)
        : this(name, () =>
        {
            var model = new Model();
            draw(model);
            return model;
        })
    {
    }

    public Area MovedTo(Vector3 place, float yaw = 0f)
    {
        var way = Matrix4x4.CreateFromQuaternion(Angles.ToRotation(0f, yaw, 0f)) * Matrix4x4.CreateTranslation(place);
        return this with
        {
            Draw = () => new Model().Put(Draw(), place, yaw),
            VisibleFrom = VisibleFrom is null ? null : [.. VisibleFrom.Select(b => b.Transform(way))],
        };
    }
}
