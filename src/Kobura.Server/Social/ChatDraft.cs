using Kobura.Server.Data;

namespace Kobura.Server.Social;

public sealed record ChatDraft(string Text, string Edition)
{
    /// <summary>The room, as <see cref="RoomName.KeyOf"/> writes it; empty for the whole school.</summary>
    public string Room { get; init; } = "";

    /// <summary>Such as a photo. It stands before the text, which can be empty then.</summary>
    public string Attachment { get; init; } = "";

    /// <summary>Only for the chat of the whole school; empty for none.</summary>
    public string Background { get; init; } = "";
}
