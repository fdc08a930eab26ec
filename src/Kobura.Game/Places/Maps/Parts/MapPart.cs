using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>A small place that can be a part of a map. Its origin is the middle of its ground, and its entrance is in front (Z).</summary>
/// <param name="Radius">Radius in metres of a circle around the whole place.</param>
internal sealed record MapPart(string Name, float Radius, IReadOnlyList<Area> Areas, Vector3 CameraPosition, Vector3 CameraTarget)
{
    private readonly Lazy<AreaSet> _set = new(() => new AreaSet(
        new Bounds(new Vector3(-Radius, -1f, -Radius), new Vector3(Radius, 12f, Radius)), [.. Areas]));

    public required string TemplateName { get; init; }

    /// <summary>The kind of place, often the name of the need that it serves; empty for none.</summary>
    public string Kind { get; init; } = "";

    public Vector3 MeetingPoint { get; init; }

    public Action<SceneObject>? AddObjects { get; init; }

    public void Build(SceneObject it)
    {
        _set.Value.BuildBelow(it);
        AddObjects?.Invoke(it);
    }
}
