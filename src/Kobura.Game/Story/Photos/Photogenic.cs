using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story.Photos;

/// <summary>Marks an object that the phone knows by name, but that doesn't belong into the archive.</summary>
public sealed class Photogenic : Component
{
    // Cosine of the largest angle to the front or the back.
    private const float Aslant = 0.34f;

    /// <summary>The thing's name for players, also used for its photo.</summary>
    public string Caption { get; set; } = "";

    /// <summary>Whether the thing is flat, like writing on a trunk: it shows from the front and back, but hardly from the side.</summary>
    public bool IsFlat { get; set; }

    /// <summary>Called after each photo of the thing.</summary>
    public Action? Photographed { get; set; }

    /// <summary>The object as a spot of the archive, for hints on what to photograph.</summary>
    internal PhotoSpot Spot => new("", World.ActiveScene.Name, Object.Name, Caption, null);

    internal bool ShowsTo(Vector3 eye) =>
        !IsFlat || MathF.Abs(Vector3.Dot(Vector3.Normalize((eye - Transform.Position) with { Y = 0f }), Transform.Forward)) > Aslant;
}
