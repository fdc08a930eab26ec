/*
 * Keeps one NetView for each shown networked object, by its id. While awake it polls the client
 * every frame and follows its events: created objects are spawned through Show, destroyed ones go
 * through Hide, and leaving the room clears them all. Objects made here skip the event and are
 * shown directly by Make.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Rides;

namespace Kobura.Game.Multiplayer.Rooms;

/// <summary>Shows the networked objects of a room in the world.</summary>
public sealed class RoomWorld : Component
{
    private readonly Dictionary<int, NetView> _views = [];

    /// <summary>Must be set when the component is added.</summary>
    public RoomsClient Client { get; set; } = null!;

    public IReadOnlyCollection<NetView> Views => _views.Values;

    public NetView? Find(int id) => _views.GetValueOrDefault(id);

    /// <summary>Null without a room. For the arguments see <see cref="RoomsClient.CreateObject"/>.</summary>
    public NetView? Make(string template, Vector3 position, Quaternion rotation, IReadOnlyCollection<object?>? data = null, bool ofRoom = false)
    {
        // Only logs: the object is still made and shown here, unlike another player's, which
        // ShowOthers refuses.
        if (!World.Catalogue.IsShared(template))
        {
            World.Log.Error($"Template \"{template}\" isn't marked as shared: nobody else sees it");
        }

        return Client.CreateObject(template, position, rotation, data, ofRoom) is { } made ? Show(made) : null;
    }

    public void Remove(NetView mine)
    {
        // Does nothing for an object that another game moves. Hide tolerates a second call for the
        // same object, should the client report the destruction as well.
        if (mine.IsMovedHere)
        {
            Client.DestroyObject(mine.NetObject);
            Hide(mine.NetObject);
        }
    }

    protected override void OnWake()
    {
        // The order matters: riders move with their seats before bodies are kept apart.
        World.Get<Riders>();
        World.Get<SteadyBodies>();
        Client.ObjectCreated += ShowOthers;
        Client.ObjectDestroyed += Hide;
        Client.Exited += Clear;
        // Objects that came before the subscription raised no event here, so they are shown now.
        foreach (var made in Client.Objects.Values)
        {
            ShowOthers(made);
        }
    }

    protected override void OnFrame(float seconds) => Client.Poll();

    protected override void OnDestroy()
    {
        // Unsubscribes first, so that a client that lives on no longer calls a destroyed
        // component.
        Client.ObjectCreated -= ShowOthers;
        Client.ObjectDestroyed -= Hide;
        Client.Exited -= Clear;
        Clear(default);
    }

    private void ShowOthers(RoomObject made)
    {
        if (World.Catalogue.IsShared(made.Template))
        {
            Show(made);
        }
        else
        {
            World.Log.WarnOnce($"A player has made \"{made.Template}\", which this game doesn't make for others");
        }
    }

    private NetView Show(RoomObject made)
    {
        var (position, rotation) = (made.LatestState.Position, made.LatestState.Rotation);
        var it = World.Spawn(made.Template, position, rotation, first: o => o.Add<NetView>(v =>
        {
            v.Tie(Client, made);
            v.StateFilter = new Leash(o).Smooth;
        }));
        return _views[made.Id] = it.Get<NetView>()!;
    }

    private void Hide(RoomObject made)
    {
        // Removing the id first makes repeated calls harmless; a view destroyed elsewhere needs no
        // more than that.
        if (!_views.Remove(made.Id, out var view) || view.IsDestroyed)
        {
            return;
        }

        if (view.Object.Get<Avatar>() is { IsOwn: true })
        {
            // Only the networking part goes: the player's own avatar outlives the room.
            view.Destroy();
        }
        else
        {
            // Things are let go before the object that holds them is destroyed.
            World.First<RoomThings>()?.ReleaseThingsOf(view.Object);
            view.Object.Get<ShoppingCartItself>()?.LeaveThings();
            view.Object.Destroy();
        }
    }

    private void Clear(Protocol.Rooms.RoomExit why)
    {
        // Walks a copy, because Hide removes entries from the dictionary.
        foreach (var view in _views.Values.ToArray())
        {
            Hide(view.NetObject);
        }
    }
}
