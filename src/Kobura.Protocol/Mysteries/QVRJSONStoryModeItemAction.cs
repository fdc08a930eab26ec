namespace Kobura.Protocol.Mysteries;

/// <summary>An action at a piece of furniture: the player opens or closes a part of it, such as a drawer, or steps back.</summary>
public sealed class QVRJSONStoryModeItemAction
{
    public const string Open = "OPEN", Close = "CLOSE", Exit = "EXIT";

    public string name = "", actualAction = "";

    /// <summary>The player's thoughts while the part is locked.</summary>
    public List<QVRJSONDialogue>? jsonDialoguesQVR;

    public string lockedByName = "";

    /// <summary>Number of the key; empty for a part without a lock.</summary>
    public string lockedByID = "";

    /// <summary>Number of the part that moves.</summary>
    public int position;
}
