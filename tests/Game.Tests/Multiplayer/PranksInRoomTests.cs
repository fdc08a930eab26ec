/*
 * Runs Ann's whole game against a room server while Ben is only a client whose calls the tests
 * send by hand. Meet puts both into one room and lets _told collect every call that reaches Ben,
 * so a test can throw something and then look at Ann's life, her position or the answer sent back.
 * Nothing in Ann's world moves by itself: Until steps it before each check, and so every wait for
 * the network has to go through Until.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Customization;
using Kobura.Game.Foundation;
using Kobura.Game.Interactions;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Places.Building;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Game.Things.Animals;
using Kobura.Protocol.Rooms;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ann's whole game in a room, and Ben, who is there by a bare connection and up to tricks.</summary>
public sealed class PranksInRoomTests : IClassFixture<RoomsFixture>, IDisposable
{
    private readonly RoomsFixture _rooms;
    private readonly GameFixture _game = new(new Catalogue(typeof(Model).Assembly));
    private readonly List<RemoteCall> _told = [];
    private RoomsClient _ben = null!;
    private RoomObject _bens = null!;

    public PranksInRoomTests(RoomsFixture rooms)
    {
        _rooms = rooms;
        GameState.ServerAddress = rooms.Address;
        // The token has to be in place before a test enters a room, because Ann's game asks for it
        // as a web reply.
        _game.Web.Replies["getRoomsToken"] = "OK†" + rooms.Token("Ann")().Result;
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
    }

    private World World => _game.World;

    private SceneObject Ann => Avatar.Own(World)!.Object;

    private SceneObject Ben => Avatar.Of(World, _ben.Me!.Number)!.Object;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task What_others_throw_hits_and_pushes_unless_something_keeps_it_off()
    {
        await Meet("Shoes");
        var life = Ann.Get<Life>()!;
        var stood = Ann.Transform.Position;
        _ben.Call(CallTarget.Others, "throw shoe", [Way()]);
        await Until(() => _told.Exists(static c => c.Name == "be hit"));
        Assert.Equal(Life.Full - 1, life.Left);
        // The push is spread over several steps, so the distance is awaited and not read at once.
        await Until(() => Vector3.Distance(stood, Ann.Transform.Position) > 0.2f);

        // A scepter against shoes, and the ball of energy that needs another one.
        Ann.Get<HeldLook>()!.Change(static worn => worn.SCEPTER_L = 34);
        await Until(() => Ann.Get<Protection>()!.KeepsOff(Immune.Shoe));
        // Without this the "be hit" of the first shoe would end the wait for the blast below
        // before it had struck.
        _told.Clear();
        // The first shoe has to be gone, or the missile counted next could be the old one.
        await Until(() => World.Find("shoe(Clone)") is null || World.Time.Now > 5);
        _ben.Call(CallTarget.Others, "throw shoe", [Way()]);
        // Waiting for the throw to arrive comes first, as a count of zero would also hold before
        // there was any shoe.
        await Until(() => World.All<Missile>().Count > 0);
        await Until(() => World.All<Missile>().Count == 0);
        Assert.Equal(Life.Full - 1, life.Left);

        _ben.Call(CallTarget.Others, "release blast", [Ben.Transform.Position, Way(), 200]);
        await Until(() => _told.Exists(static c => c.Name == "be hit"));
        // One point went with the first shoe and two go with the blast, which the protection
        // against shoes lets through.
        Assert.Equal(Life.Full - 3, life.Left);
    }

    [Fact]
    public async Task Who_is_an_animal_is_one_for_latecomers_too_until_they_turn_back()
    {
        _ben = await _rooms.Enter("Ben", Version);
        _ben.Create(new RoomSettings("Wolves", 4) { Properties = new Dictionary<string, object?> { ["map"] = 2 } });
        await Until(() => _ben.Room is not null);
        _bens = _ben.CreateObject(AvatarTemplate.Name, new Vector3(0f, 0f, -40f), Quaternion.Identity)!;
        // Ann enters only after this call, so it must be buffered to reach her at all.
        _ben.Call(CallTarget.Others, "be animal", ["WOLF"], buffered: true);
        RoomVisit.Instance.Enter("Wolves", null, Assert.Fail);
        await Until(() => World.All<Avatar>().Count == 2 && Disguise.HidesAsAnimal(Ben));
        Assert.Single(Ben.AllBelow<Animal>());
        // An empty name ends the disguise.
        _ben.Call(CallTarget.Others, "be animal", [""], buffered: true);
        await Until(() => !Disguise.HidesAsAnimal(Ben));
    }

    private static string Version => $"{WebApi.Version} {AllStaticMemberVariable.GAME}";

    /// <summary>
    /// The level direction from Ben to Ann with length one: with Ben three metres from her along Z
    /// it is (0, 0, -1).
    /// </summary>
    private Vector3 Way() => Vector3.Normalize((Ann.Transform.Position - Ben.Transform.Position) with { Y = 0f });

    /// <summary>Both stand three metres apart on a meadow.</summary>
    private async Task Meet(string room)
    {
        RoomVisit.Instance.Enter(room, AllStaticMemberVariable.SCENE_GIRL_QZ_EMPTY, Assert.Fail);
        await Until(() => Avatar.Own(World) is not null);
        _ben = await _rooms.Enter("Ben", Version);
        // Listening starts before Ben joins, so that no call made in the room is missed.
        _ben.Called += _told.Add;
        _ben.Join(room);
        await Until(() => _ben.Room is not null);
        _bens = _ben.CreateObject(AvatarTemplate.Name, Ann.Transform.Position + new Vector3(0f, 0f, 3f), Quaternion.Identity)!;
        await Until(() => World.All<Avatar>().Count == 2);
        World.Run(0.5f);
    }

    /// <summary>
    /// Each look moves Ann's world on by 0.02 seconds first, since her side of the room is handled
    /// only while it runs.
    /// </summary>
    private Task Until(Func<bool> holds) => _rooms.Until(() =>
    {
        World.Step(0.02f);
        return holds();
    });
}
