namespace Kobura.Server.Creations;

/// <param name="Picture">A checked picture in Base64; empty for kinds without one.</param>
public sealed record CreationDraft(string Name, string Data, string Picture = "")
{
    public string Category { get; init; } = "";

    public string Text { get; init; } = "";
}
