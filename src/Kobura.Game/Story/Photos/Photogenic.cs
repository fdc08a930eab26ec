using Kobura.Engine;

namespace Kobura.Game.Story.Photos;

/// <summary>Makes its object something that the phone marks and knows by name, but that belongs into no archive.</summary>
public sealed class Photogenic : Component
{
    /// <summary>What players read, and what names the photo.</summary>
    public string Caption { get; set; } = "";

    /// <summary>Told after each photo of it.</summary>
    public Action? Photographed { get; set; }

    /// <summary>The same as the archive's spots, for who looks for things to photograph.</summary>
    internal PhotoSpot Spot => new("", World.ActiveScene.Name, Object.Name, Caption, null);
}
