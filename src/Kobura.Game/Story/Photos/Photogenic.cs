using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Story.Photos;

/// <summary>Makes its object something that the phone marks and knows by name, but that belongs into no archive.</summary>
public sealed class Photogenic : Component
{
    // Seventy degrees off its front.
    private const float Aslant = 0.34f;

    /// <summary>What players read, and what names the photo.</summary>
    public string Caption { get; set; } = "";

    /// <summary>Like writing on a trunk it shows only from ahead or behind, and hardly from the side.</summary>
    public bool IsFlat { get; set; }

    /// <summary>Called after each photo of it.</summary>
    public Action? Photographed { get; set; }

    /// <summary>The same as the archive's spots, for hints on what to photograph.</summary>
    internal PhotoSpot Spot => new("", World.ActiveScene.Name, Object.Name, Caption, null);

    /// <summary>Whether the main thing is in view from there.</summary>
    internal bool ShowsTo(Vector3 eye) =>
        !IsFlat || MathF.Abs(Vector3.Dot(Vector3.Normalize((eye - Transform.Position) with { Y = 0f }), Transform.Forward)) > Aslant;
}
