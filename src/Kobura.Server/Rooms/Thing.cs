using System.Numerics;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

/// <summary>A networked object and its latest state.</summary>
internal sealed class Thing(ObjectRow made)
{
    public int Id => made.Id;

    public int Owner => made.Owner;

    public string Template => made.Template;

    /// <summary>Of which of the <see cref="MapThings"/> it tells; null for all else.</summary>
    public string? MapName { get; } =
        made.Template is MapThings.Thing or MapThings.Student && Values.TryUnpack(made.Data, out object?[] told) && told is [string name] ? name : null;

    public Vector3 Place => ObjectState.Read(State).Position;

    /// <summary>Whether it is a student who follows somebody.</summary>
    public bool Follows => Template == MapThings.Student && MapThings.Follows(ObjectState.Read(State).Extra.Span);

    public byte[] State { get; set; } = made.State;

    public long StateTime { get; set; }

    /// <summary>Whether the state is still to be sent.</summary>
    public bool HasNews { get; set; }

    /// <summary>Whether the room has kept calls to it.</summary>
    public bool HasCalls { get; set; }

    public int KeptBytes => made.Data.Length + Template.Length;

    public ObjectRow Row => made with { State = State };
}
