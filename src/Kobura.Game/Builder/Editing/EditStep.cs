namespace Kobura.Game.Builder;

/// <summary>How far one key press goes, and where dragged handles stop.</summary>
/// <param name="Text">What players read.</param>
/// <param name="Part">Of the size.</param>
public sealed record EditStep(string Text, float Metres, float Degrees, float Part)
{
    public static readonly IReadOnlyList<EditStep> All = [new("Fine", 0.02f, 1f, 0.02f), new("Usual", 0.1f, 15f, 0.1f), new("Wide", 0.5f, 45f, 0.25f)];
}
