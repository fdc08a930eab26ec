using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer;

/// <summary>
/// An action of a player for others in the room: <c>World.Do(new ThrowShoe(...))</c>. The arguments of its constructor are sent to
/// the other games, and may have the types that <see cref="Values"/> names. The same code runs in all games, and also without a room.
/// </summary>
public abstract record RoomDeed
{
    public abstract void Happen(Doer by);

    public virtual void Refused(World world, RoomRefusal why)
    {
    }

    /// <summary>The place of a deed with a limited reach. Null if the place no longer exists; then the deed is dropped.</summary>
    public virtual Vector3? Where(World world) => null;

    public virtual CallTarget To => CallTarget.Others;

    /// <summary>Number of the networked object that the deed is about; 0 for none. A stored deed is removed together with the object.</summary>
    public virtual int Thing => 0;
}
