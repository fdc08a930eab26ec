using Kobura.Engine;
using Kobura.Protocol.Accounts;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests;

public sealed class WebApiTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each case, so no key, reply or request carries
    /// over from one case to the next.
    /// </summary>
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    private sealed class Screen : Component;

    /// <summary>
    /// The part after † is the text for the player, and "OK" alone gives an empty one. The first
    /// word is compared with its case, so "ok" ends as a general error, just like a request without
    /// a scripted reply.
    /// </summary>
    [Theory]
    [InlineData("OK†Saved", true, "Saved")]
    [InlineData("OK", true, "")]
    [InlineData("FAIL†No room left", false, "No room left")]
    [InlineData("ok", false, ApiReply.GeneralError)]
    [InlineData(null, false, ApiReply.GeneralError)]
    public void An_action_has_one_outcome_with_a_text_for_the_player(string? reply, bool ok, string message)
    {
        if (reply is not null)
        {
            _game.Web.Replies["savePose"] = reply;
        }

        var replies = new List<ApiReply>();
        // The answer arrives through the callback while the world runs, so the world has to be
        // stepped before the list is read.
        WebApi.Ask(_game.World.Create("screen").Add<Screen>(), "savePose", [new("name", "Wave")], replies.Add);
        Assert.True(_game.World.RunUntil(() => replies.Count > 0));
        Assert.Equal((ok, message), (replies[0].IsOk, replies[0].Message));

        var asked = Assert.Single(_game.Web.Requests);
        // The order counts too: the caller's own field stands between the fixed ones.
        Assert.Equal(["func", "user_phone_id", "os", "version", "name", "request", "address"], asked.Keys);
        Assert.Equal(64, asked["user_phone_id"].Length);
        Assert.Equal(asked["user_phone_id"], SystemInfoDeviceUniqueIdentifier.getDeviceInfo());
    }

    [Fact]
    public void A_damaged_key_is_put_aside_and_the_new_one_stays()
    {
        // The text has the right length, so only a check of its characters can tell that it is
        // damaged.
        _game.Storage.WriteText("device", new string('\u0001', 64));
        string made = SystemInfoDeviceUniqueIdentifier.getDeviceInfo();
        Assert.Matches("^[0-9a-f]{64}$", made);
        Assert.Equal(made, SystemInfoDeviceUniqueIdentifier.getDeviceInfo());
        Assert.True(_game.Storage.Exists("device.damaged-1"));
    }

    [Fact]
    public void A_damaged_key_is_replaced_by_the_players_known_one()
    {
        string known = SystemInfoDeviceUniqueIdentifier.getDeviceInfo();
        // The file is overwritten before the reset, so the known key can't come back from it and
        // must have been kept elsewhere as well.
        _game.Storage.WriteText("device", new string('\0', 64));
        GameState.Reset(_game.World, _game.Storage, _game.Web);
        Assert.Equal((known, known), (SystemInfoDeviceUniqueIdentifier.getDeviceInfo(), _game.Storage.ReadText("device")));
    }

    [Fact]
    public async Task A_key_that_cannot_be_stored_is_used_and_stored_later()
    {
        string inTheWay = _game.Storage.FullPath("device.new");
        // A folder in the place of "device.new" makes writing a file of that name fail.
        Directory.CreateDirectory(inTheWay);
        string made = SystemInfoDeviceUniqueIdentifier.getDeviceInfo();
        Assert.Equal(made, SystemInfoDeviceUniqueIdentifier.getDeviceInfo());
        Directory.Delete(inTheWay);
        // Storing is tried again in real time without the world being stepped. The wait ends as
        // soon as the file can be read, or after 100 × 100 ms = 10 s.
        for (int i = 0; i < 100 && _game.Storage.TryReadText("device") is null; i++)
        {
            await Task.Delay(100);
        }

        Assert.Equal((made, made), (SystemInfoDeviceUniqueIdentifier.getDeviceInfo(), _game.Storage.ReadText("device")));
    }

    [Fact]
    public async Task Each_server_gets_a_key_of_its_own()
    {
        // The first and third address differ only in case and port and share a key, so four
        // requests carry three different keys.
        string[] servers = ["https://ann.example", "https://ben.example", "https://Ann.example:5080", "https://127.0.0.1:5080"];
        foreach (string server in servers)
        {
            GameState.ServerAddress = server;
            await WebApi.Ask("getSpins");
        }

        var keys = _game.Web.Requests.ConvertAll(static asked => asked["user_phone_id"]);
        Assert.Equal((3, keys[0], SystemInfoDeviceUniqueIdentifier.getDeviceInfo()), (keys.Distinct().Count(), keys[2], keys[3]));
        Assert.All(keys, static key => Assert.Matches("^[0-9a-f]{64}$", key));
    }

    /// <summary>
    /// The second address only begins like the local one; comparing beginnings would let it
    /// through.
    /// </summary>
    [Theory]
    [InlineData("http://mirror.example/api")]
    [InlineData("http://127.0.0.1.example/api")]
    public async Task The_players_key_goes_to_no_other_server(string address)
    {
        Assert.Equal("", (await WebApi.Ask("getAllAssets", address: address)).Text);
        Assert.Empty(_game.Web.Requests);
    }
}
