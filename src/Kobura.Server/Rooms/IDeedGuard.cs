using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>
/// Stands between a player and the others in the room: what they read or see of a deed goes through its guard first. The class is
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

    /// <summary>Whether somebody may change the document so, as far as the others' machines are concerned.</summary>
    /// <param name="changes">What stood there, if anything did, and what shall.</param>
    /// <param name="now">Milliseconds on the room's clock.</param>
    RoomRefusal Weigh(Member who, IReadOnlyList<(DocumentEntry? Old, DocumentEntry New)> changes, int players, long now) => RoomRefusal.None;
}
