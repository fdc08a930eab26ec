using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// Something that a player does and everybody in the room sees: <c>World.Do(new ThrowShoe(...))</c>. The arguments of its
/// constructor travel, and what it does is written once: the same code runs here, at all others, and where there is no room.
/// They may be of the types that <see cref="Values"/> names.
/// </summary>
public abstract record RoomDeed
{
    public abstract void Happen(Doer by);

    /// <summary>Called if the server has rejected it: gives the player the reason, if it matters.</summary>
    public virtual void Refused(World world, RoomRefusal why)
    {
    }

    /// <summary>Where it happens, for a deed with a reach. Null if that place is gone, and then it doesn't happen.</summary>
    public virtual Vector3? Where(World world) => null;

    /// <summary>The receivers, besides the doer.</summary>
    public virtual CallTarget To => CallTarget.Others;

    /// <summary>Number of the networked object that it is about. What stays of a deed goes with the object.</summary>
    public virtual int Thing => 0;
}
