using Kobura.Server.Data;

namespace Kobura.Server.Social;

/// <summary>Something that a player wants to say to others.</summary>
/// <param name="Edition">Decides which stickers must be unlocked.</param>
public sealed record ChatDraft(string Text, string Edition)
{
    /// <summary>The room, as <see cref="RoomName.In"/> writes it; empty for the whole school.</summary>
    public string Room { get; init; } = "";

    /// <summary>What the server puts before the text, such as a photo; then there may be no text.</summary>
    public string Head { get; init; } = "";

    /// <summary>What stands behind it in the chat of the whole school; empty for nothing.</summary>
    public string Background { get; init; } = "";
}
