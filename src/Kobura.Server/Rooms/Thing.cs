using System.Numerics;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

internal sealed class Thing(ObjectRow made)
{
    public int Id => made.Id;

    public int Owner => made.Owner;

    public string Template => made.Template;

    /// <summary>Name of the thing or student in the map, see <see cref="MapThings"/>; null for other objects.</summary>
    public string? MapName { get; } =
        made.Template is MapThings.Thing or MapThings.Student && Values.TryUnpack(made.Data, out object?[] told) && told is [string name] ? name : null;

    public Vector3 Place => ObjectState.Read(State).Position;

    /// <summary>Whether the object is a student who follows a player.</summary>
    public bool Follows => Template == MapThings.Student && MapThings.Follows(ObjectState.Read(State).Extra.Span);

    public byte[] State { get; set; } = made.State;

    public long StateTime { get; set; }

    /// <summary>Whether the present state hasn't been sent yet.</summary>
    public bool HasNews { get; set; }

    /// <summary>Whether the room has kept calls to this object.</summary>
    public bool HasCalls { get; set; }

    public int KeptBytes => made.Data.Length + Template.Length;

    public ObjectRow Row => made with { State = State };
}
