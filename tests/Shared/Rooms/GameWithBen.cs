using System.Numerics;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Social;
using Kobura.Protocol.Social;
using Kobura.Server.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ann plays a whole game in a room. Ben has only a connection, through which a test can send anything in his name.</summary>
public abstract class GameWithBen(RoomsFixture rooms) : GameInRoom(rooms)
{
    protected const int MeadowMap = 2, FairMap = 3;

    protected SceneObject Ann => Avatar.Own(World)!.Object;

    protected SceneObject Ben => Avatar.Of(World, BensGame.Me!.Number)!.Object;

    protected RoomsClient BensGame { get; private set; } = null!;

    /// <summary>Ben's avatar in his own game.</summary>
    protected RoomObject BensAvatar { get; private set; } = null!;

    protected List<RemoteCall> CallsToBen { get; } = [];

    /// <summary>Ben opens a room, and Ann joins it. Then he stands three metres from her.</summary>
    protected async Task Meet(int map, Action? before = null)
    {
        BensGame = await Rooms.Enter("Ben", LobbyVersion.Now);
        BensGame.Called += CallsToBen.Add;
        string room = Rooms.NewRoomName();
        BensGame.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { ["map"] = map } });
        await Until(() => BensGame.Room is not null);
        BensAvatar = BensGame.CreateObject(AvatarTemplate.Name, Vector3.Zero, Quaternion.Identity)!;
        before?.Invoke();

        // Ann joins only after the server has received everything from Ben.
        bool isHeard = false;
        BensGame.ChangeRoom(done: _ => isHeard = true);
        await Until(() => isHeard);
        RoomVisit.Instance.Enter(room, null, static why => Assert.Fail($"{why}"));
        await Until(() => World.All<Avatar>().Count == 2);
        Move(Ann.Transform.Position + new Vector3(0f, 0f, 3f));
        await Until(() => Vector3.Distance(Ben.Transform.Position, Ann.Transform.Position) is > 2.9f and < 3.1f);
        World.Run(0.5f);
    }

    protected Task<RoomsClient> Another(string name) => Rooms.Enter(name, LobbyVersion.Now);

    protected Task<RoomsClient> AnAdmin(string name)
    {
        Rooms.Token(name, "Admin");
        return Another(name);
    }

    /// <summary>Ann's game sees the move a little later.</summary>
    /// <param name="shown">New state that Ben's avatar shows; null keeps the present one.</param>
    protected void Move(Vector3 to, ReadOnlyMemory<byte>? shown = null) => BensGame.SetState(BensAvatar, to, Quaternion.Identity, shown?.ToArray() ?? BensAvatar.LatestState.Extra.ToArray());

    protected Task Hide(bool hides = true)
    {
        var ben = World.Room!.Players.Single(p => p.Number == BensGame.Me!.Number);
        World.Room!.Hide(ben, hides);
        return Until(() => ben.IsHidden == hides);
    }

    protected async Task Block()
    {
        await Block(BensGame.Me!.Account);
        await Until(() => World.Room!.Players.Single(p => p.Number == BensGame.Me!.Number).IsHidden);
    }

    /// <summary>Lets Ann block Ben, who may have left already.</summary>
    protected Task Block(long ben)
    {
        Rooms.Service<Connections>().BlockGuest(ben, World.Room!.Me!.Account);
        Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [new() { Player = new() { Id = ben, Ties = Ties.Blocked } }] });
        Acquaintances.Instance.Load();
        return Until(() => Acquaintances.Instance.IsBlocked(ben));
    }

    protected ReadOnlyMemory<byte> AnnsState => BensGame.Objects.Values.First(o => o.Template == AvatarTemplate.Name && o != BensAvatar).LatestState.Extra;
}
