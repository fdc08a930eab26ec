using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.GameTests.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.SmallAvatars;

/// <summary>A whole game in a room, and Ben, who is there by a bare connection.</summary>
public sealed class SmallAvatarTests : IClassFixture<RoomsFixture>, IDisposable
{
    private const string Witch = "MIMZU_UTC_COSTUME_7_WITCH_BOW";

    private readonly RoomsFixture _rooms;
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public SmallAvatarTests(RoomsFixture rooms)
    {
        _rooms = rooms;
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.YH;
    }

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task Everybody_in_a_room_sees_it_and_so_do_those_who_come_later()
    {
        RoomsClient? ben = null;
        GameState.ServerAddress = _rooms.Address;
        _game.Web.Replies["getRoomsToken"] = "OK†" + await _rooms.Token("Ann")();
        SaveGame.Instance.newJSON.jsonConfig.NPC_TO_INSTENTIATE = 0;
        RoomVisit.Instance.Enter("Island", "Quessa_VW_and_YH", static why => Assert.Fail($"{why}"));
        await Until(() => Avatar.Own(World) is not null);
        var worn = AvatarStyle.Played.Clothes();
        worn.uniform_KEY = Witch;
        MenuAvatar.Wear(World, worn);
        string mine = AvatarStyle.Played.Mine();
        World.Run(1f);

        ben = await _rooms.Enter("Ben", LobbyVersion.Now);
        var told = new List<RemoteCall>();
        ben.Called += told.Add;
        ben.Join("Island");
        await Until(() => told.Exists(static c => c.Name == "change clothes"));
        string seen = (string)told.First(static c => c.Name == "change clothes").Arguments[0]!;
        Assert.Equal(("WITCH_BOW", mine.Contains(Witch, StringComparison.Ordinal)), (Dresser.LookOf(AvatarStyle.Read(seen)!).Outfit, true));

        // Ben wears what he has never bought: the server takes it off, and the rest shows.
        ben.CreateObject(AvatarTemplate.Name, new Vector3(1f, 0.1f, -20f), Quaternion.Identity, [mine.Replace(Witch, "MIMZU_OUTFIT_8_COOKING", StringComparison.Ordinal)]);
        await Until(() => Avatar.Of(World, ben.Me!.Number) is not null);
        var look = Avatar.Of(World, ben.Me!.Number)!.Object.Get<Person>()!.Look;
        Assert.Equal((0.8f, Look.DefaultOutfit, true), (look.Height, look.Outfit, look.HairColor.B > look.HairColor.R));

        async Task Until(Func<bool> done)
        {
            for (int i = 0; i < 600 && !done(); i++)
            {
                ben?.Poll();
                World.Run(0.05f);
                await Task.Delay(10);
            }

            Assert.True(done());
        }
    }
}
