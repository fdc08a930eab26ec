using System.Numerics;
using Kobura.Protocol.Rooms;

namespace Kobura.Server.Rooms;

internal sealed class Thing(ObjectRow made)
{
    public int Id => made.Id;

    public int Owner => made.Owner;

    public string Template => made.Template;

    /// <summary>Name from <see cref="MapThings"/>; null for objects that aren't from the map.</summary>
    public string? MapName { get; } =
        made.Template is MapThings.ThingTemplate or MapThings.StudentTemplate && Values.TryUnpack(made.Data, out object?[] told) && told is [string name] ? name : null;

    public Vector3 Place => ObjectState.Read(State).Position;

    public bool IsBusyWithPlayer => Template == MapThings.StudentTemplate && MapThings.IsBusyWithPlayer(ObjectState.Read(State).Extra.Span);

    public byte[] State { get; set; } = made.State;

    /// <summary>Time of the last change of the state, in milliseconds on the room's clock.</summary>
    public long StateTime { get; set; }

    public bool HasUnsentState { get; set; }

    public bool HasKeptCalls { get; set; }

    public int KeptBytes => made.Data.Length + Template.Length;

    public ObjectRow Row => made with { State = State };
}
