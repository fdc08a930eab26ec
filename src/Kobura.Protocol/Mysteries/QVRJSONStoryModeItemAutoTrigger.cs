namespace Kobura.Protocol.Mysteries;

/// <summary>Ground on which a conversation begins. Its scale is its size in metres.</summary>
public sealed class QVRJSONStoryModeItemAutoTrigger : QVRJSONObjective
{
    /// <summary>The conversation "NPC/" and this name begins; unused if there are lines.</summary>
    public string npc = "";

    public string resourceItem = "";

    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
