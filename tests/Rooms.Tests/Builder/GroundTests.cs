/*
 * Base for tests of grounds that several players share. Enter gives each client a world of its
 * own, and Until steps these worlds together, 0.02 seconds before each check, so that changes can
 * travel between them. Dispose ends them after the test.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Social;
using Kobura.GameTests.Multiplayer;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Xunit;

namespace Kobura.GameTests.Builder;

public abstract class GroundTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>, IDisposable
{
    protected List<World> Worlds { get; } = [];

    protected RoomsFixture Rooms => rooms;

    public void Dispose() => Worlds.ForEach(static w => w.Dispose());

    protected static void SetTies(GameFixture game, RoomsClient who, Ties ties) => SetTies(game, who.Me!.Account, ties);

    protected static void SetTies(GameFixture game, long who, Ties ties) => SetTies(game, ties, who);

    /// <summary>
    /// Replaces the whole circle of acquaintances with the given players. The wait compares with
    /// the circle from before, because Load only starts the fetching.
    /// </summary>
    protected static void SetTies(GameFixture game, Ties ties, params long[] who)
    {
        var before = Acquaintances.Instance.Circle;
        game.Web.Replies["getAllmyFriends"] = JsonSerializer.Serialize(new Circle { People = [.. who.Select(id => new ListedFriend { Player = new() { Id = id, Ties = ties } })] });
        Acquaintances.Instance.Load();
        Assert.True(game.World.RunUntil(() => Acquaintances.Instance.Circle != before, 5f));
    }

    protected T Enter<T>(RoomsClient client)
        where T : SharedGround, new()
    {
        var world = new World(GameComposition.Catalogue());
        Worlds.Add(world);
        // The client is shared before the ground is added, so the ground finds its room from the
        // start.
        world.Get<RoomDeeds>().Share(client);
        return world.Create("Ground").Add<T>();
    }

    protected Task Until(Func<bool> holds) => rooms.Until(() =>
    {
        Worlds.ForEach(static w => w.Step(0.02f));
        return holds();
    });
}
