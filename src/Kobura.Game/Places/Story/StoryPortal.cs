using Kobura.Protocol.Texts;

namespace Kobura.Game.Places.Story;

/// <summary>One way through a door, as a row of the table "portals" tells.</summary>
/// <param name="Key">Name of the door's object.</param>
/// <param name="Place">What players read of the place behind it.</param>
/// <param name="Scene">That place.</param>
/// <param name="Entry">The door by which one comes out there.</param>
/// <param name="Lock">What keeps it shut, in the words of the table "locks"; mostly empty.</param>
public sealed record StoryPortal(string Key, string Place, string Scene, string Entry, string Lock)
{
    internal StoryPortal(TextLine row)
        : this(row[0], row[1], row[2], row[3], row.Cells.Count > 4 ? row[4] : "")
    {
    }
}
