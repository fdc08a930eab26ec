/*
 * Tests how looks, the JSON records of what an avatar wears, are cleaned before they are stored or
 * shown to others. The tests cover three ways in: web requests with the look in Base64, direct
 * calls to Closet.Clean, and objects and calls in a live room. Cleaning drops or limits single
 * values and keeps the rest, while unreadable or oversized records sent by web are refused whole.
 * Pack encodes looks for the web requests, and Enter brings a new player into the lobby. All tests
 * share one server, so each makes new players.
 */
using System.Numerics;
using System.Text;
using System.Text.Json;
using Kobura.Protocol.Looks;
using Kobura.Protocol.Rooms;
using Kobura.Protocol.Social;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Social.Contests;
using Kobura.ServerTests.Rooms;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class LooksTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Must be a constant, because the attributes below build their texts from it. There, a colour
    /// that is sent twice is kept once.
    /// </summary>
    private const string Scarf = """{"APPLIED_KEY":"SCARF","_R":1}""";

    /// <summary>
    /// Each row gives the look that is sent and what remains of it, with null for a refusal. For
    /// example, a scale of 9000 becomes 290 and a colour of 1e30 becomes 1, while "NaN" and a skin
    /// of 1e30 are dropped.
    /// </summary>
    [Theory]
    [InlineData("""{"hat_KEY":"HAT_7","save":{"a":[1]},"USER_NAME":"Mia"}""", """{"hat_KEY":"HAT_7"}""")]
    [InlineData("""{"playerScale_KEY":9000,"hair_R":1e30,"hair_G":"NaN","skin":1e30}""", """{"playerScale_KEY":290,"hair_R":1}""")]
    [InlineData("""{"flag_directoryIDKEY":"../save","uniformTexture_KEY":"uniforms/../../save","hair_KEY":["HAIR_STYLE_1_X0"]}""", "{}")]
    [InlineData($$"""{"dynamicColors":[null,7,{{Scarf}},{{Scarf}},{"APPLIED_KEY":"KEY"},{"_R":1}]}""", $$"""{"dynamicColors":[{{Scarf}}]}""")]
    [InlineData(
        """{"RINGS":{"l_ring":5,"l_toe":7,"r_ring":"x"},"NAILS":3,"ASSET_2_0_EQUIPS":[{"asset_id":"../1","live":1}]}""",
        """{"RINGS":{"l_ring":5},"ASSET_2_0_EQUIPS":[{"live":1}]}""")]
    [InlineData("""{"ASSET_2_0_EQUIPS":[{"assetName":"Any words","category":"Any words","costTotal":9}]}""", """{"ASSET_2_0_EQUIPS":[{}]}""")]
    [InlineData("""{"cape_KEY":"CAPE_3D","mermaid_KEY":"MERMAID_TAIL","uniformTexture_KEY":"QEV_2_x","hat_KEY":"[...]"}""", """{"hat_KEY":"[...]"}""")]
    [InlineData("""{"hat_KEY":"\ud800"}""", null)]
    [InlineData("""{"hat_KEY":"ring x"}""", "{}")]
    [InlineData("""[{"hat_KEY":"HAT_7"}]""", null)]
    [InlineData("{ half a", null)]
    public async Task Forged_looks_are_cleaned_and_unreadable_ones_refused(string sent, string? kept)
    {
        string device = await web.NewPlayer();
        string answer = await web.Ask(device, "addEquipment", ("equipment", Pack(sent)));
        Assert.StartsWith(kept is null ? "FAIL" : "OK", answer, StringComparison.Ordinal);
        // After a refusal the new player still has no look at all, so nothing of the bad record
        // was stored.
        Assert.Equal(kept is null ? "" : Pack(kept), await web.Ask(device, "getEquipment", ("user_name", await web.Name(device))));
    }

    [Fact]
    public async Task A_record_of_more_than_8_KB_is_refused()
    {
        string device = await web.NewPlayer();
        // Spaces after the braces keep the JSON valid, so only the length decides: 8192 bytes pass
        // and 8193 don't.
        Assert.Equal("OK", await web.Ask(device, "addEquipment", ("equipment", Pack("{}".PadRight(8192)))));
        Assert.StartsWith("FAIL", await web.Ask(device, "addEquipment", ("equipment", Pack("{}".PadRight(8193)))), StringComparison.Ordinal);
    }

    [Fact]
    public async Task Others_get_a_stored_look_without_the_names_in_it()
    {
        string device = await web.NewPlayer(), other = await web.NewPlayer();
        // This look goes straight into the database, past the cleaning of an upload, so names are
        // still in it when others ask for it.
        const string Kept = """{"hat_KEY":"HAT_7","USER_NAME":"Mia","ASSET_2_0_EQUIPS":[{"asset_id":"@For Mia"},{"asset_id":"12"}]"""
            + ""","STREAMING_TEXTURE_ASSET":{"uniformID":"UNIFORM-20270101-231502-ab+7"}}""";
        const string Told = """{"hat_KEY":"HAT_7","ASSET_2_0_EQUIPS":[{"asset_id":"12"}],"STREAMING_TEXTURE_ASSET":{"uniformID":"7"}}""";
        var slot = new Creation { Kind = "slot", Edition = "QZ", Name = "1", NameKey = "1" };
        await web.Change(device, (player, db) =>
        {
            slot.PlayerId = player.Id;
            db.Add(slot);
            // The database assigns the id of the slot on saving, and the content below needs it.
            db.SaveChanges();
            db.Add(new CreationContent { CreationId = slot.Id, Picture = "", Data = Pack(Kept) });
            db.Add(new ContestEntry { ContestId = Contest.Open.Id, PlayerId = player.Id, Look = Kept });
            db.Add(new PlayerRecord { PlayerId = player.Id, Edition = "QZ", Equipment = Pack(Kept) });
        });
        Assert.Equal(Pack(Told), await web.Ask(other, "getEquipment", ("user_name", await web.Name(device))));
        Assert.Equal("OK†" + Pack(Told), await web.Ask(other, "getKeptLook", ("id", $"{slot.Id}")));
        // The owner gets the kept look back unchanged, whereas the other player above got the
        // version without names.
        Assert.Equal("OK†" + Pack(Kept), await web.Ask(device, "getKeptLook", ("id", $"{slot.Id}")));
        var row = JsonSerializer.Deserialize<ContestRow>(await web.Ask(other, "getFashionGears", ("fashionID", $"{Contest.Open.Id}"), ("pagination", "0")))!;
        Assert.Equal(Told, row.Looks[0].Look);
    }

    /// <summary>
    /// The possession that opens a thing may have another key than the thing itself: QEV_2_x needs
    /// the outfit 2, and MERMAID_TAIL an extra.
    /// </summary>
    [Theory]
    [InlineData("KX", "HAT_1", Possession.Clothes, "HAT_1")]
    [InlineData("KX", "QEV_2_x", Possession.Outfit, "2")]
    [InlineData("QZ", "MERMAID_TAIL", Possession.Exclusive, "exclusive_unlocked_4")]
    public async Task Locked_clothes_are_shown_only_after_they_were_unlocked(string edition, string thing, string kind, string key)
    {
        string name = await web.Name(await web.NewPlayer());
        using var scope = web.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var closet = scope.ServiceProvider.GetRequiredService<Closet>();
        long id = await db.Players.Where(p => p.Name == name).Select(static p => p.Id).SingleAsync(TestContext.Current.CancellationToken);
        string look = $$"""{"uniformTexture_KEY":"SAILOR_SUMMER_LONG_SOCKS_DEFAULT","hat_KEY":"{{thing}}"}""";
        // Only the locked hat disappears. The uniform stays, so one locked thing doesn't cost the
        // player the whole look.
        Assert.Equal("""{"uniformTexture_KEY":"SAILOR_SUMMER_LONG_SOCKS_DEFAULT"}""", await closet.Clean(id, edition, look));

        db.Possessions.Add(new Possession { PlayerId = id, Kind = kind, Key = key });
        await db.SaveChangesAsync(TestContext.Current.CancellationToken);
        Assert.Equal(look, await closet.Clean(id, edition, look));
    }

    [Theory]
    [InlineData("QZ", "12", "12")]
    [InlineData("KX", "12", null)]
    [InlineData("KX", "", "")]
    public async Task In_KX_players_need_a_skill_to_wear_paintings_of_others(string edition, string worn, string? shown)
    {
        string name = await web.Name(await web.NewPlayer());
        using var scope = web.Server.Services.CreateScope();
        long id = await scope.ServiceProvider.GetRequiredService<KoburaDb>().Players.Where(p => p.Name == name)
            .Select(static p => p.Id).SingleAsync(TestContext.Current.CancellationToken);
        string clean = (await scope.ServiceProvider.GetRequiredService<Closet>().Clean(id, edition, $$$"""{"STREAMING_TEXTURE_ASSET":{"uniformID":"{{{worn}}}"}}"""))!;
        // A refused painting loses its id, but the object around it stays, while an empty id is
        // kept in KX too. The three dollar signs are needed because the JSON itself ends in two
        // braces.
        Assert.Equal(shown is null ? """{"STREAMING_TEXTURE_ASSET":{}}""" : $$$"""{"STREAMING_TEXTURE_ASSET":{"uniformID":"{{{shown}}}"}}""", clean);
    }

    [Fact]
    public async Task Others_in_a_room_see_only_clean_looks()
    {
        // Ann enters and creates the room before Ben joins, which is why her objects carry the
        // number 1 and his the number 2.
        await using var ann = await Enter();
        await using var ben = await Enter();
        await ann.Ask(nameof(IRoomsHub.Create), new RoomRequest("Looks", 8, "", true, true, [], []));
        await ben.Ask(nameof(IRoomsHub.Join), "Looks", "", true);
        byte[] state = new ObjectState(Vector3.Zero, Quaternion.Identity).ToBytes();

        // Players must buy HAT_1, while HAT_7 is free.
        byte[] forged = Values.Pack(["""{"hat_KEY":"HAT_1","scarf_KEY":"[...]","more":1,"ASSET_2_0_EQUIPS":[{"asset_id":"@For Mia"}]}"""]);
        // The room accepts a forged look without complaint, so the sender's answer doesn't tell
        // what was removed. That shows only in what Cleo receives below.
        Assert.Equal(RoomRefusal.None, await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, 1), 1, LookRecord.Avatar, forged, state)));

        // A second avatar takes the first one's place.
        Assert.Equal(RoomRefusal.None, await ann.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(1, 2), 1, LookRecord.Avatar, forged, state)));
        Assert.Equal(RoomRefusal.None, await ben.Ask(nameof(IRoomsHub.CreateObject), new ObjectRow(ObjectIds.Of(2, 1), 2, LookRecord.Avatar, Values.Pack(["{"]), state)));
        // A look of 9000 characters is refused as malformed, and so it must not appear among the
        // calls that Cleo gets.
        Assert.Equal(RoomRefusal.Malformed, await Change(new string(' ', 9000)));
        Assert.Equal(RoomRefusal.None, await Change("""{"hat_KEY":"HAT_7","playerScale_KEY":9000}"""));

        await using var cleo = await Enter();
        await cleo.Ask(nameof(IRoomsHub.Join), "Looks", "", true);
        // Cleo joins last, so she sees what the server has kept and not what was sent at the time.
        var room = await cleo.Joined;
        // Two objects remain of three. Ann's second avatar has lost the unpaid HAT_1, the unknown
        // property and the named asset, and Ben's unreadable look has become empty data.
        Assert.Equal([Values.Pack(["""{"scarf_KEY":"[...]","ASSET_2_0_EQUIPS":[]}"""]), []], room.Objects.OrderBy(static o => o.Id).Select(static o => o.Data));
        Assert.Equal(Values.Pack(["""{"hat_KEY":"HAT_7","playerScale_KEY":290}"""]), Assert.Single(room.Calls).Arguments);

        Task<RoomRefusal> Change(string look) => ann.Ask(nameof(IRoomsHub.Call), CallTarget.Others.Code, 0, LookRecord.ClothesDeed, Values.Pack([look]), true);
    }

    private static string Pack(string look) => Convert.ToBase64String(Encoding.UTF8.GetBytes(look));

    /// <summary>
    /// Makes a new player for each call and takes the token from the second field of the reply. All
    /// clients enter the same lobby, and the caller must dispose the client.
    /// </summary>
    private async Task<RawClient> Enter()
    {
        var client = new RawClient(web.Server.Address, (await web.Ask(await web.NewPlayer(), "getRoomsToken")).Split('†')[1]);
        await client.Start();
        Assert.Equal(RoomRefusal.None, await client.Ask(nameof(IRoomsHub.EnterLobby), "1.0.0 KX"));
        return client;
    }
}
