using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    /// <summary>A remote call arrived, in the order that the server gave to all of them.</summary>
    public event Action<RemoteCall>? Called;

    /// <summary>Calls something by name on other clients of the room.</summary>
    /// <param name="arguments">Of the types that <see cref="Values"/> can send.</param>
    /// <param name="buffered">Kept for latecomers, until this one leaves or calls the same again. For all or others only.</param>
    /// <param name="objectId">A networked object that the call is about; its buffered calls go with it.</param>
    public void Call(
        CallTarget target,
        string name,
        IReadOnlyCollection<object?>? arguments = null,
        bool buffered = false,
        int objectId = 0,
        Action<RoomRefusal>? done = null) =>
        Ask(done, nameof(IRoomsHub.Call), target.Code, objectId, name, Values.Pack(arguments ?? []), buffered);

    private void OnCalled(CallRow call)
    {
        if (!_players.TryGetValue(call.Sender, out var sender))
        {
            return;
        }

        if (Values.TryUnpack(call.Arguments, out object?[]? arguments))
        {
            Called?.Invoke(new RemoteCall(sender, call.ObjectId, call.Name, arguments));
        }
        else
        {
            Log.WarnOnce($"{sender.Name} sent values that nobody can read");
        }
    }
}
