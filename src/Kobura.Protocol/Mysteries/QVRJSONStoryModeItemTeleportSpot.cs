/*
 * Adds a person, an ID and a position to the common fields, also for the areas and photos derived
 * from it.
 */
namespace Kobura.Protocol.Mysteries;

public class QVRJSONStoryModeItemTeleportSpot : QVRJSONObjective
{
    public string keyNPC = "", intID = "";
    public int position;
}
