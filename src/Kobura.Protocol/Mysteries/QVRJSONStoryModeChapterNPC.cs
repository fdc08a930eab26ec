namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONStoryModeChapterNPC : QVRJSONObjective
{
    /// <summary>Key of the person, such as "Ran_Ima".</summary>
    public string keyNPC = "";

    /// <summary>The person's lines. If there are none, the person says those of a conversation whose title begins with "NPC/" and the key.</summary>
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
