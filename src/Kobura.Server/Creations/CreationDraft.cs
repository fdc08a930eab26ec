namespace Kobura.Server.Creations;

/// <summary>What a player sends to be kept.</summary>
/// <param name="Picture">Base64 of a picture that was checked, or empty for a kind without one.</param>
public sealed record CreationDraft(string Name, string Data, string Picture = "")
{
    public string Category { get; init; } = "";

    public string Text { get; init; } = "";
}
