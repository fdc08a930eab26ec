using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>Checks and cleans players' actions in a room before others see them. The server finds each guard and creates it once.</summary>
internal interface IDeedGuard
{
    /// <summary>Name of a deed or of a document.</summary>
    string CheckedName { get; }

    /// <summary>Template of objects whose data the guard checks, too; null if there are none.</summary>
    string? Template => null;

    /// <summary>Whether all players in the room get the deed, whatever targets the sender names. Latecomers don't get it.</summary>
    bool IsForAll => false;

    /// <param name="isMade">Whether <paramref name="told"/> is the data of a new object instead of a deed.</param>
    Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade) => Task.FromResult((RoomRefusal.None, told));

    /// <summary>Refuses a change of the document that would slow down the other players' machines.</summary>
    /// <param name="changes">The old and the new entry of each place; the old one is null if the place was empty.</param>
    /// <param name="now">Milliseconds on the room's clock.</param>
    RoomRefusal Weigh(Member who, IReadOnlyList<(DocumentEntry? Old, DocumentEntry New)> changes, int players, long now) => RoomRefusal.None;
}
