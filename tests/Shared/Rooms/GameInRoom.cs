/*
 * Connects a game that the test steps by hand with the server of RoomsFixture, under one clock.
 * The constructor points the game at the server and lets the clock follow the game's world, so
 * time passes for both only as the world is stepped.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Multiplayer;
using Kobura.Server.Accounts;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ann's whole game, which can enter the rooms of a real server.</summary>
public abstract class GameInRoom : IClassFixture<RoomsFixture>, IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    protected GameInRoom(RoomsFixture rooms)
    {
        Rooms = rooms;
        (GameState.ServerAddress, GameState.Clock) = (rooms.Address, rooms.Time);
        rooms.Time.Follow(World);
        // Token also makes Ann's account if there is none yet. Its task has already ended, so
        // reading Result doesn't block.
        _game.Web.Replies["getRoomsToken"] = "OK†" + rooms.Token("Ann")().Result;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
    }

    protected RoomsFixture Rooms { get; }

    protected World World => _game.World;

    protected PlayedServer Web => _game.Web;

    public void Dispose()
    {
        Rooms.LeaveAllRooms();
        _game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected string DeedToken(string who, string deed, string target)
    {
        // Ann must be in a room by now, because the time comes from there.
        string now = World.Room!.ServerDateUtc.ToString("yyyy M d H m s", CultureInfo.InvariantCulture);
        var token = SignedToken.Issue(Rooms.Service<SigningKey>(), new TokenData(who, deed, target, oneTimeToken: true) { created = now });
        return token.jwtData + "." + token.jwtSignature;
    }

    protected Task Until(Func<bool> holds) => Rooms.Until(() =>
    {
        // Each check plays one frame first, so even a condition that already holds costs a step.
        World.Step(0.02f);
        return holds();
    });
}
