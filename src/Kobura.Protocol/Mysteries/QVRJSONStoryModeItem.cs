namespace Kobura.Protocol.Mysteries;

/// <summary>A piece of furniture with doors or drawers, and things in it.</summary>
public sealed class QVRJSONStoryModeItem : QVRJSONObjective
{
    public List<QVRJSONStoryModeItemSlot> slots = [];
    public List<QVRJSONStoryModeItemAction> actions = [];
    public string key = "", location = "";

    public string resourceItem = "";

    public int position = -1;
}
