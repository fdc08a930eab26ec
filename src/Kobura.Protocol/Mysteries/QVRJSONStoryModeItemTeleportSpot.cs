namespace Kobura.Protocol.Mysteries;

/// <summary>A spot to which the player can jump.</summary>
public class QVRJSONStoryModeItemTeleportSpot : QVRJSONObjective
{
    public string keyNPC = "", intID = "";
    public int position;
}
