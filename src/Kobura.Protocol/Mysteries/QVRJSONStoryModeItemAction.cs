namespace Kobura.Protocol.Mysteries;

/// <summary>What the player can do with a piece of furniture.</summary>
public sealed class QVRJSONStoryModeItemAction
{
    public const string Open = "OPEN", Close = "CLOSE", Exit = "EXIT";

    public string name = "", actualAction = "";

    /// <summary>What the player thinks while it is locked.</summary>
    public List<QVRJSONDialogue>? jsonDialoguesQVR;

    /// <summary>What unlocks it, in words.</summary>
    public string lockedByName = "";

    /// <summary>Number of the key that unlocks it; empty for what isn't locked.</summary>
    public string lockedByID = "";

    /// <summary>Number of the part that moves.</summary>
    public int position;
}
