namespace Kobura.Protocol.Mysteries;

/// <summary>Something to find out on one day of the story.</summary>
/// <param name="Name">By which things and people solve it; no other of that day has it.</param>
/// <param name="Kind">Mandatory, Optional or Followup.</param>
/// <param name="Title">What players read.</param>
/// <param name="Tells">What to do for it.</param>
/// <param name="After">Players hear of it once that quest is solved; empty for at once.</param>
public sealed record StoryQuest(string Name, string Kind, string Title, string Tells, string After = "")
{
    public const string Mandatory = "Mandatory", Optional = "Optional", Followup = "Followup";

    public static IReadOnlyList<string> Kinds { get; } = [Mandatory, Optional, Followup];
}
