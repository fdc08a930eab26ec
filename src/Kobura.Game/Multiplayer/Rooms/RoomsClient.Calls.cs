using Kobura.Protocol.Rooms;

namespace Kobura.Game.Multiplayer.Rooms;

public sealed partial class RoomsClient
{
    /// <summary>All clients receive the calls in the same order.</summary>
    public event Action<RemoteCall>? Called;

    /// <param name="arguments">Of types that <see cref="Values"/> can send.</param>
    /// <param name="buffered">Whether latecomers receive the call, until its sender leaves or repeats it. Only for calls to all or others.</param>
    /// <param name="objectId">The networked object that the call is about, or 0. Its buffered calls are removed together with it.</param>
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
