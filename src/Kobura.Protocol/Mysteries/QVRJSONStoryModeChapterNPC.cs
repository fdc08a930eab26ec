namespace Kobura.Protocol.Mysteries;

/// <summary>A person whom the player meets that day.</summary>
public sealed class QVRJSONStoryModeChapterNPC : QVRJSONObjective
{
    /// <summary>Her key, such as "Ran_Ima".</summary>
    public string keyNPC = "";

    /// <summary>What she has to say; with none, the conversation "NPC/" and her name.</summary>
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
