using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story.Photos;

/// <summary>Marks an object that the phone knows by name, but that doesn't belong into the archive.</summary>
public sealed class Photogenic : Component
{
    private const float LeastViewCosine = 0.34f;

    public string Caption { get; set; } = "";

    public bool IsFlat { get; set; }

    public Action? Photographed { get; set; }

    internal PhotoSpot Spot => new("", World.ActiveScene.Name, Object.Name, Caption, null);

    internal bool ShowsTo(Vector3 eye) =>
        !IsFlat || MathF.Abs(Vector3.Dot(Vector3.Normalize((eye - Transform.Position) with { Y = 0f }), Transform.Forward)) > LeastViewCosine;
}
