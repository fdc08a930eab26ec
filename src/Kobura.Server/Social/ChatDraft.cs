using Kobura.Server.Data;

namespace Kobura.Server.Social;

public sealed record ChatDraft(string Text, string Edition)
{
    /// <summary>The room, as <see cref="RoomName.KeyOf"/> writes it; empty for the whole school.</summary>
    public string Room { get; init; } = "";

    /// <summary>An addition before the text, such as a photo. With an addition, the text can be empty.</summary>
    public string Attachment { get; init; } = "";

    /// <summary>Only for the chat of the whole school; empty for none.</summary>
    public string Background { get; init; } = "";
}
