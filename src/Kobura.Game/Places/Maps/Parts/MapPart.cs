using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Maps;

/// <summary>
/// A small place that maps are put together from, or that is loaded where somebody enters it. Its origin is the middle of
/// its ground; it is entered from the front (Z).
/// </summary>
/// <param name="Name">Such as "Cafe".</param>
/// <param name="Radius">All of it lies within.</param>
/// <param name="Areas">Its parts.</param>
/// <param name="From">A good view begins here...</param>
/// <param name="To">...and looks there.</param>
internal sealed record MapPart(string Name, float Radius, IReadOnlyList<Area> Areas, Vector3 From, Vector3 To)
{
    private readonly Lazy<AreaSet> _set = new(() => new AreaSet(
        new Bounds(new Vector3(-Radius, -1f, -Radius), new Vector3(Radius, 12f, Radius)), [.. Areas]));

    /// <summary>The name under which the registry knows it.</summary>
    public required string Path { get; init; }

    /// <summary>What it is good for, in the words of the girls' needs.</summary>
    public string Kind { get; init; } = "";

    /// <summary>Where people meet in it.</summary>
    public Vector3 Heart { get; init; }

    /// <summary>What moves in it; added to the part's object.</summary>
    public Action<SceneObject>? Life { get; init; }

    /// <summary>Fills an object with the part.</summary>
    public void Build(SceneObject it)
    {
        _set.Value.BuildBelow(it);
        Life?.Invoke(it);
    }
}
