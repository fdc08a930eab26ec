namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONStoryModeChapterNPC : QVRJSONObjective
{
    /// <summary>Key of the person, such as "Ran_Ima".</summary>
    public string keyNPC = "";

    /// <summary>The person's lines. Without any, the conversation "NPC/" and her name is used.</summary>
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
