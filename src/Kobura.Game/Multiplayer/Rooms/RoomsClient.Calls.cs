using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    /// <summary>Raised when a remote call arrives. All clients receive the calls in the server's order.</summary>
    public event Action<RemoteCall>? Called;

    /// <summary>Calls a method by its name on other clients of the room.</summary>
    /// <param name="arguments">Arguments of the types that <see cref="Values"/> can send.</param>
    /// <param name="buffered">Whether later players receive the last such call, as long as its sender stays. Only for calls to all or others.</param>
    /// <param name="objectId">The networked object that the call is about. Its buffered calls are removed together with it.</param>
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
