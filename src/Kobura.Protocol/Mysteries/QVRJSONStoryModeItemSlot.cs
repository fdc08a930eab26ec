namespace Kobura.Protocol.Mysteries;

/// <summary>A thing that lies in a piece of furniture. Its place is told from the anchor on which it lies.</summary>
public sealed class QVRJSONStoryModeItemSlot
{
    public const string Open = "OPEN", Close = "CLOSE", Always = "ALLWAYS";

    /// <summary>What the player thinks of it.</summary>
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];

    /// <summary>Its name among the things of the same furniture, for good.</summary>
    public string key = "";

    /// <summary>The quest that looking into it solves; empty for none.</summary>
    public string quest = "";

    public string name = "", dialogueText = "", intID = "";

    /// <summary>The kind of gear that the finder gets.</summary>
    public string spriteID = "";

    /// <summary>Template of its looks.</summary>
    public string resourceItem = "";

    /// <summary>Whether the part <see cref="visibilityPosition"/> must stand open for it to be seen.</summary>
    public string visibility = "";

    public bool hasBeenCollected, collectable;

    /// <summary>Number of the anchor.</summary>
    public int position = -1;

    /// <summary>Number of the part that hides it; -1 for what is always seen, -2 for what never is.</summary>
    public int visibilityPosition = -1;

    /// <summary>Metres from which it is looked at.</summary>
    public float zoom = 1.2f;

    public float px, py, pz, rx, ry, rz, sx = 1f, sy = 1f, sz = 1f;
}
