using Kobura.Server.Data;

namespace Kobura.Server.Social;

/// <param name="Edition">The edition, which decides which stickers must be unlocked.</param>
public sealed record ChatDraft(string Text, string Edition)
{
    /// <summary>The room, as <see cref="RoomName.In"/> writes it; empty for the whole school.</summary>
    public string Room { get; init; } = "";

    /// <summary>Content that the server puts before the text, such as a photo. With it the text can be empty.</summary>
    public string Head { get; init; } = "";

    /// <summary>The message's background in the chat of the whole school; empty for none.</summary>
    public string Background { get; init; } = "";
}
