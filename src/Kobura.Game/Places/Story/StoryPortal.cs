using Kobura.Protocol.Texts;

namespace Kobura.Game.Places.Story;

/// <summary>A row of the table "portals", which says where a door leads.</summary>
/// <param name="Place">The name of the place behind the door, as players read it.</param>
/// <param name="Entry">The <see cref="PlanDoor.Entry"/> of the door at which the player arrives.</param>
/// <param name="Lock">The lock on the door, as named in the table "locks"; empty for none.</param>
public sealed record StoryPortal(string Key, string Place, string Scene, string Entry, string Lock)
{
    internal StoryPortal(TextLine row)
        : this(row[0], row[1], row[2], row[3], row.Cells.Count > 4 ? row[4] : "")
    {
    }
}
