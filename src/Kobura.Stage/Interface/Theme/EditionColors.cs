using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed record EditionColors(string Edition)
{
    /// <summary>Main buttons, selected things and the filled part of bars.</summary>
    public required Color Main { get; init; }

    /// <summary>A light tint of <see cref="Main"/> for selected rows and small marks.</summary>
    public required Color Soft { get; init; }

    /// <summary>Rewards and numbers.</summary>
    public Color Treat { get; init; } = Color.FromHex("#FFC24B");

    public required Color Surface { get; init; }

    /// <summary>Background of fields, tracks and cards in a panel.</summary>
    public required Color Inset { get; init; }

    public required Color Line { get; init; }

    public required Color Ink { get; init; }

    public required Color QuietInk { get; init; }

    public Color Good { get; init; } = Color.FromHex("#2E9E6B");

    public Color Bad { get; init; } = Color.FromHex("#D6455D");
}
