namespace Kobura.Protocol.Mysteries;

/// <summary>An area in which a conversation begins. Its scale multiplies the size that its template has.</summary>
public sealed class QVRJSONStoryModeItemAutoTrigger : QVRJSONObjective
{
    /// <summary>Title of the conversation without its beginning "NPC/". Unused if the record has its own lines.</summary>
    public string npc = "";

    public string resourceItem = "";

    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
