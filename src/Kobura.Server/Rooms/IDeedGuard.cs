using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>
/// Checks and cleans what players do in a room before others see it. The class is
/// found by itself and made once, with the services that it asks for.
/// </summary>
internal interface IDeedGuard
{
    /// <summary>Name of the deed, or of the document that the room builds.</summary>
    string Of { get; }

    /// <summary>Template of the things that are made with the same values; null if there are none.</summary>
    string? Template => null;

    /// <summary>Whether all players in the room hear it and latecomers don't, whatever targets the sender names.</summary>
    bool IsForAll => false;

    /// <summary>The values as others may have them, or why nobody gets them.</summary>
    /// <param name="isMade">Whether a thing is made with them.</param>
    Task<(RoomRefusal Refusal, byte[] Clean)> Clean(Visitor who, byte[] told, bool isMade) => Task.FromResult((RoomRefusal.None, told));

    /// <summary>Whether the change of the document is allowed, so that it doesn't slow down the others' machines.</summary>
    /// <param name="changes">What stood there, if anything did, and what shall.</param>
    /// <param name="now">Milliseconds on the room's clock.</param>
    RoomRefusal Weigh(Member who, IReadOnlyList<(DocumentEntry? Old, DocumentEntry New)> changes, int players, long now) => RoomRefusal.None;
}
