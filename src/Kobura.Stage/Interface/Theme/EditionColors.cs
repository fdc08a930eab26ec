using Kobura.Engine;

namespace Kobura.Stage.Interface;

/// <summary>The few colours of an edition. Everything on a screen is made of them.</summary>
public sealed record EditionColors(string Edition)
{
    /// <summary>What leads on: main buttons, chosen things, full bars.</summary>
    public required Color Main { get; init; }

    /// <summary>A light tint of <see cref="Main"/> for chosen rows and quiet marks.</summary>
    public required Color Soft { get; init; }

    /// <summary>Rewards and counts.</summary>
    public Color Treat { get; init; } = Color.FromHex("#FFC24B");

    public required Color Surface { get; init; }

    /// <summary>Quieter surfaces: fields, tracks, cards in a panel.</summary>
    public required Color Inset { get; init; }

    public required Color Line { get; init; }

    public required Color Ink { get; init; }

    public required Color QuietInk { get; init; }

    public Color Good { get; init; } = Color.FromHex("#2E9E6B");

    public Color Bad { get; init; } = Color.FromHex("#D6455D");
}
