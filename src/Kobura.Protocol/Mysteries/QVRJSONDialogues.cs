/*
 * Wraps the dialogue lines in an object, so that their JSON has a named root.
 */
namespace Kobura.Protocol.Mysteries;

public sealed class QVRJSONDialogues
{
    public List<QVRJSONDialogue> jsonDialoguesQVR = [];
}
