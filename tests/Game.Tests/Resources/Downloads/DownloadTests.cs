/*
 * Follows downloaded content from a prepared web reply to what the game stores, wears or shows.
 * The tests set replies by request name, load through StreamingAssets, QevAssetManager or the
 * download screen, and compare the result, the stored bytes or the number of requests.
 * MovementBundle and OutfitBundle are also given good and bad text directly. xUnit makes a new
 * instance for each test case, so each has its own fixture, while GameState.Reset plays the part
 * of a restart within a test.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Downloads;
using Kobura.Protocol;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Downloads;

public sealed class DownloadTests : IDisposable
{
    private const string Nod = "movement 0.5 loops\n0  head 0 0 0\n0.25  head 20 0 0";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_damaged_file_is_fetched_again_and_only_what_was_promised_is_kept()
    {
        byte[] file = Encoding.UTF8.GetBytes(Nod);
        var asset = new JSONStreamingAssets.JSONStreamingAsset { id = "nod", asset_data = Ciphers.Sha256(file) };
        // The reply can be unpacked, but its content doesn't match the SHA-256 in asset_data, so
        // Get must return null and store nothing.
        _game.Web.Replies["ddlAsset"] = BundleText.Write(Encoding.UTF8.GetBytes("something else"));
        Assert.Null(await StreamingAssets.Get(asset));
        Assert.False(StreamingAssets.Store.Has("nod"));

        _game.Web.Replies["ddlAsset"] = BundleText.Write(file);
        Assert.Equal(file, await StreamingAssets.Get(asset));
        // The count of requests tells a stored copy from a new download, since both give the same
        // bytes.
        int asked = _game.Web.Requests.Count;
        Assert.Equal(file, await StreamingAssets.Get(asset));
        Assert.Equal(asked, _game.Web.Requests.Count);

        byte[] kept = _game.Storage.ReadBytes(ServerFiles.Shared("assets/nod"))!;
        Assert.DoesNotContain("movement", Encoding.UTF8.GetString(kept));
        // One flipped bit must be enough to have the stored copy refused. Get then returns the
        // right file at the cost of exactly one more request.
        kept[20] ^= 1;
        _game.Storage.WriteBytes(ServerFiles.Shared("assets/nod"), kept);
        Assert.Equal(file, await StreamingAssets.Get(asset));
        Assert.Equal(asked + 1, _game.Web.Requests.Count);
    }

    /// <summary>
    /// The first identifier would climb out of the assets folder, the second would name a folder
    /// below it and the third names no file.
    /// </summary>
    [Theory]
    [InlineData("../in-use")]
    [InlineData("a/b")]
    [InlineData("")]
    public async Task An_identifier_can_not_name_another_place(string id) =>
        Assert.Null(await StreamingAssets.Get(new() { id = id, asset_data = Ciphers.Sha256([]) }));

    /// <summary>
    /// One bad line refuses the whole text. The refused cases are no text, a header without frames,
    /// a length of NaN or 1e9, the unknown part "tail", a line that is no frame, and another kind
    /// of header.
    /// </summary>
    [Theory]
    [InlineData(Nod, true)]
    [InlineData("", false)]
    [InlineData("movement", false)]
    [InlineData("movement NaN\n0 head", false)]
    [InlineData("movement 1e9\n0 head", false)]
    [InlineData("movement 1\n0 tail 4", false)]
    [InlineData("movement 1\nx", false)]
    [InlineData("script 1\n0 head", false)]
    public void Only_whole_movements_are_taken(string text, bool isGood) =>
        Assert.Equal(isGood, MovementBundle.Read("it", Encoding.UTF8.GetBytes(text)) is not null);

    /// <summary>
    /// Without "like", an outfit has to bring legs, shoes and top itself, so "top red" alone fails.
    /// With "like BOY_CASUAL" the rest comes from that outfit and "top red" is enough, but "-top"
    /// takes the top away again and the outfit is refused. An unknown outfit after "like" or stray
    /// text in the header is refused too.
    /// </summary>
    [Theory]
    [InlineData("outfit girl\nlegs navy\nshoes brown\ntop red", true)]
    [InlineData("outfit boy like BOY_CASUAL\ntop red", true)]
    [InlineData("outfit girl\ntop red", false)]
    [InlineData("outfit boy like BOY_CASUAL\n-top\nlegs navy", false)]
    [InlineData("outfit girl like NOTHING\ntop red", false)]
    [InlineData("outfit girl x]like NOTHING\ntop red", false)]
    [InlineData("outfit girl\nlegs #FFDFC8\nshoes brown\ntop red", false)]
    [InlineData("outfit girl\nlegs navy\nshoes brown\n[BOY_COAT] boy\ntop red", false)]
    [InlineData("movement 1\n0 head 4", false)]
    public void Only_outfits_that_dress_the_whole_body_are_taken(string text, bool isGood) =>
        Assert.Equal(isGood, OutfitBundle.AddToWardrobe(900, Encoding.UTF8.GetBytes(text)) is not null);

    [Fact]
    public async Task A_downloaded_outfit_is_still_worn_after_a_restart_without_a_server()
    {
        byte[] file = Encoding.UTF8.GetBytes("outfit girl\nlegs navy\nshoes brown\ntop green");
        // The bytes are the same in both offers and only the promised hash differs, so this first
        // load fails because of the hash alone.
        Offer("of another file");
        Assert.Null(await QevAssetManager.loadAsset(901));
        Offer(Ciphers.Sha256(file));
        // The listing holds only 901, so asking for 902 must not hand out the outfit of another
        // number.
        Assert.Null(await QevAssetManager.loadAsset(902));
        string key = (await QevAssetManager.loadAsset(901))!;
        Assert.True(QevAssetManager.doesFileExists(901));

        // With no replies left, the look after the reset can only come from the stored file.
        _game.Web.Replies.Clear();
        GameState.Reset(_game.World, _game.Storage, _game.Web);
        Assert.Equal(key, Dresser.LookOf(EquippedKoburaTransfer.Of(new EquippedKobura { uniform_KEY = key })).Outfit);

        GameState.Reset(_game.World, _game.Storage, _game.Web);
        // The file is spoilt after the reset and before the look is asked for, so that the three
        // bytes are what gets read. The avatar then falls back to the default outfit, and the
        // spoilt file no longer counts as existing.
        _game.Storage.WriteBytes(ServerFiles.Shared("assets_qev/qev901"), [1, 2, 3]);
        Assert.Equal(Look.DefaultOutfit, Dresser.LookOf(EquippedKoburaTransfer.Of(new EquippedKobura { uniform_KEY = key })).Outfit);
        Assert.False(QevAssetManager.doesFileExists(901));

        void Offer(string hash) => _game.Web.Replies["downloadQevOutfit"] = Records.ToJson(
            new JSONQevListings { jsonQevListings = [new() { id = 901, asset_data_ios = BundleText.Write(file), asset_hash = hash }] });
    }

    [Fact]
    public void Outfits_that_come_at_once_are_all_worn()
    {
        byte[] file = Encoding.UTF8.GetBytes("outfit girl\nlegs navy\nshoes brown\ntop green");
        string?[] keys = new string?[1000], worn = new string?[keys.Length];
        // A thousand outfits, 910 to 1909, are added from several threads, and each is looked up
        // at once by the thread that added it. An entry lost or mixed up between threads would
        // make the worn outfit differ from its key.
        Parallel.For(0, keys.Length, i =>
        {
            keys[i] = OutfitBundle.AddToWardrobe(910 + i, file);
            worn[i] = Dresser.LookOf(EquippedKoburaTransfer.Of(new EquippedKobura { uniform_KEY = keys[i]! })).Outfit;
        });
        Assert.Equal(keys, worn);
    }

    [Fact]
    public void All_that_is_missing_comes_one_after_the_other_until_something_fails()
    {
        string hash = Ciphers.Sha256(Encoding.UTF8.GetBytes(Nod));
        _game.Web.Replies["ddlAsset"] = BundleText.Write(Encoding.UTF8.GetBytes(Nod));
        // All four assets get the same reply, but "three" promises a hash that can't match. The
        // downloads run in the order of the list: "one" and "two" arrive, "three" fails and "four"
        // isn't tried, which gives 2 of 4. Going on after the failure would give 3.
        _game.Web.Replies["getAllAssets"] = Records.ToJson(new JSONStreamingAssets
        {
            jsonStreamingAssets = [Asset("one", hash), Asset("two", hash), Asset("three", "other"), Asset("four", hash)],
        });
        var screens = _game.World.Interface;
        screens.Open<StreamingAssetManager>();
        _game.World.Run(0.1f);
        screens.Click("download-all");
        _game.World.Run(0.5f);
        Assert.Equal("2 of 4 are here", screens.Find<Label>("downloaded")!.Text);
        Assert.Equal(Roles.Failure, screens.Find("notice")!.Role);
        // The button has to be usable again after a failure so that the player can try once more.
        Assert.True(screens.Find("download-all")!.IsUsable);
    }

    /// <summary>
    /// The parts are joined by "†", and characters that could split a path or that some file
    /// systems refuse become "-": "12:30" turns into "12-30" and "../7" into "..-7", which no
    /// longer leads to another folder.
    /// </summary>
    [Theory]
    [InlineData("7", "Sun: rise", "2026-01-01 12:30", "Flag†7†Sun- rise†2026-01-01 12-30")]
    [InlineData("../7", "a/b\\c", "\n", "Flag†..-7†a-b-c†-")]
    public void Flags_have_safe_file_names(string id, string name, string date, string file)
    {
        Assert.Equal(file, ClanFlags.getFileName(id, name, date));
        Assert.True(PrivateStorage.IsSafeName(file));
    }

    private static JSONStreamingAssets.JSONStreamingAsset Asset(string id, string hash) =>
        new() { id = id, asset_name = id, asset_category = "Test", asset_data = hash };
}
