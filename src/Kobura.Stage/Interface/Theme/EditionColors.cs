/*
 * Holds the colours of one edition by their use, where Gold, Good and Bad have defaults and an
 * edition must give the others itself.
 */
using Kobura.Engine;

namespace Kobura.Stage.Interface;

public sealed record EditionColors(string Edition)
{
    public required Color Main { get; init; }

    public required Color MainTint { get; init; }

    public Color Gold { get; init; } = Color.FromHex("#FFC24B");

    public required Color Surface { get; init; }

    public required Color Inset { get; init; }

    public required Color Line { get; init; }

    public required Color Ink { get; init; }

    public required Color QuietInk { get; init; }

    public Color Good { get; init; } = Color.FromHex("#2E9E6B");

    public Color Bad { get; init; } = Color.FromHex("#D6455D");
}
