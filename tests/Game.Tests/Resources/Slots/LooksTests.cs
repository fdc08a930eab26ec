/*
 * Checks how the player's looks are kept, renamed, shared and worn, mostly through the
 * OutfitSaveManager screen. Its "Kept here" tab works on files in outfits-safes and
 * outfits-pictures, its "Online" tab on replies set in _game.Web. The results are read from the
 * equipment in SaveGame. Two tests skip the screen and ask Dresser directly which look a set of
 * clothing keys gives.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Slots;

public sealed class LooksTests : IDisposable
{
    /// <summary>
    /// The listing for the online tests: one look of the player's own, "Rain", with 1 of 30 places
    /// taken.
    /// </summary>
    private const string LookList = """{"Total":1,"Rows":[{"Id":7,"Number":1,"Name":"Rain","IsOwn":true}],"Taken":1,"Places":30}""";

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    /// <summary>
    /// Fetched at each use, because wearing a look may put another object in place of the old one.
    /// </summary>
    private EquippedKobura Worn => SaveGame.Instance.getKoburasEquipment();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_look_kept_on_this_machine_comes_back_whole_but_for_what_the_hands_hold()
    {
        Screens.Open<OutfitSaveManager>();
        Screens.Click("Kept here");
        Worn.hair_KEY = "HAIR_STYLE_5";
        Worn.SCEPTER_L = 1;
        Keep("club:tea");
        Worn.hair_KEY = "HAIR_STYLE_6";
        Worn.SCEPTER_L = 2;

        // The typed "club:tea" is listed under its file name, in which the colon became an
        // underscore.
        Screens.Click("club_tea");
        Screens.Click("use");
        // The hair comes from the kept look, but SCEPTER_L stays at 2, the value from just before
        // "use", not the kept 1.
        Assert.Equal(("HAIR_STYLE_5", 2), (Worn.hair_KEY, Worn.SCEPTER_L));

        Screens.Click("delete");
        Assert.NotNull(Screens.Find("club_tea"));
        Screens.Click("yes");
        Assert.Null(Screens.Find("club_tea"));
    }

    [Theory]
    [InlineData("Hat", "Hat", "scarf")]
    [InlineData("Scarf", "hat", "scarf")]
    public void A_kept_look_can_get_other_capitals_but_not_the_name_of_another_look(string name, params string[] names)
    {
        _game.Storage.WriteText("outfits-safes/hat", "{}");
        _game.Storage.WriteText("outfits-safes/scarf", "{}");
        _game.Storage.WriteText("outfits-pictures/hat", "picture");
        Screens.Open<OutfitSaveManager>();
        Screens.Click("Kept here");
        Screens.Click("hat");
        Screens.Click("rename");
        Screens.Find<TextField>("new-name")!.Text = name;
        Screens.Click("yes");
        Assert.Equal(names, _game.Storage.Files("outfits-safes"));
        // The picture has to carry the same name as its look, whether the renaming worked or not.
        Assert.Equal(names[0], Assert.Single(_game.Storage.Files("outfits-pictures")));
    }

    [Fact]
    public void A_damaged_look_leaves_the_avatar_as_it_is()
    {
        _game.Storage.WriteText("outfits-safes/old", "{ half a");
        Screens.Open<OutfitSaveManager>();
        Screens.Click("Kept here");
        var before = Worn;
        Screens.Click("old");
        Screens.Click("use");
        // Tests for the same object: a look that can't be read mustn't lead to fresh equipment
        // with default values.
        Assert.Same(before, Worn);
        Assert.Equal(Roles.Failure, Screens.Find("notice")!.Role);
    }

    [Fact]
    public void Unknown_clothes_of_others_show_the_default_and_are_logged_once()
    {
        var worn = new EquippedKobura { uniform_KEY = "SPACE_SUIT", hair_KEY = "HAIR_OF_GLASS", lense_KEY = "LENSE_PLAID" };
        // The accessories of the result are emptied first, so they don't count in the comparison.
        Assert.Equal(new Look(), Dresser.LookOf(EquippedKoburaTransfer.Of(worn)) with { Accessories = [] });
        // The same clothes again: the log below must still hold three lines, not six.
        Assert.Equal(new Look(), Dresser.LookOf(EquippedKoburaTransfer.Of(worn)) with { Accessories = [] });
        // Takes the text between the first two quotation marks of each line, which is the unknown
        // key, and sorts the keys because the order of logging doesn't matter.
        Assert.Equal(["HAIR_OF_GLASS", "LENSE_PLAID", "SPACE_SUIT"], _game.World.Log.Recent.Select(static line => line.Split('"')[1]).Order());
        // The key has the usual form but an impossible number, and must still give some hair.
        Assert.NotEmpty(Dresser.LookOf(EquippedKoburaTransfer.Of(new EquippedKobura { hair_KEY = "HAIR_STYLE_-3" })).Hair);
    }

    [Theory]
    [InlineData("TEACHER_3", "TEACHER3")]
    [InlineData("uniforms/BOY_YUKATA", "YUKATA_TAICHI")]
    [InlineData("BLAZER_WINTER_TIGHTS", "BLAZER_WINTER_SHORT_SOCKS")]
    public void Clothes_with_another_name_in_the_catalogue_show_their_own_model(string key, string outfit) =>
        Assert.Equal(outfit, Dresser.LookOf(EquippedKoburaTransfer.Of(new EquippedKobura { uniform_KEY = key })).Outfit);

    [Theory]
    [InlineData("OK", true, "")]
    [InlineData("LIMIT", false, "Summer")]
    [InlineData("", false, "Summer")]
    public void Keeping_a_look_online_sends_it_with_its_picture_and_keeps_the_name_for_another_try(string reply, bool isGood, string left)
    {
        _game.Web.Replies["listCreations"] = LookList;
        _game.Web.Replies["uploadCreation"] = reply;
        PersonBuilder.Build(_game.World.Create("avatar"), new Look()).Object.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        Screens.Open<OutfitSaveManager>();
        Screens.Click("Online");
        Keep("Summer");
        Assert.True(_game.World.RunUntil(() => _game.World.Find("Portrait") is not null));
        // Plays the camera's part once the screen has set up the portrait: the call hands over a
        // picture of 216 by 288, and the upload can go on.
        _game.World.Find("Portrait")!.Get<Camera>()!.Photographed!(new Picture(216, 288));
        _game.World.Run(0.1f);

        // Single also makes sure that the look was sent just once.
        var sent = _game.Web.Requests.Single(static a => a["func"] == "uploadCreation");
        // The data is Base64 around UTF-8 JSON, so it is unpacked in that order before the uniform
        // is compared.
        Assert.Equal(Worn.uniform_KEY, Records.FromJson<EquippedKobura>(Encoding.UTF8.GetString(Convert.FromBase64String(sent["data"]))).uniform_KEY);
        Assert.NotNull(Portrait.Read(Convert.FromBase64String(sent["picture"])));
        Assert.Equal(isGood ? Roles.Success : Roles.Failure, Screens.Find("notice")!.Role);
        // A failed upload, an empty reply included, leaves "Summer" in the field, while success
        // clears it.
        Assert.Equal(left, Screens.Find<TextField>("slot-name")!.Text);
        Assert.True(Screens.Find("save")!.IsUsable);
    }

    /// <summary>
    /// A good reply is "OK", the sign † and the packed look. In the other two cases the hair stays
    /// HAIR_STYLE_1, as set at the start.
    /// </summary>
    [Theory]
    [InlineData("OK†eyJoYWlyX0tFWSI6IkhBSVJfU1RZTEVfOSJ9", "HAIR_STYLE_9")]
    [InlineData("OK†broken", "HAIR_STYLE_1")]
    [InlineData("FAIL†There is no such outfit", "HAIR_STYLE_1")]
    public void A_look_from_the_server_is_worn_only_if_it_came_whole(string reply, string hair)
    {
        Worn.hair_KEY = "HAIR_STYLE_1";
        _game.Web.Replies["listCreations"] = LookList;
        _game.Web.Replies["downloadCreation"] = reply;
        Screens.Open<OutfitSaveManager>();
        Screens.Click("Online");
        // Gives the listing time to arrive, since "Rain" can't be clicked before.
        _game.World.Run(0.1f);
        Screens.Click("Rain");
        Screens.Click("use");
        _game.World.Run(0.1f);
        Assert.Equal(hair, Worn.hair_KEY);
        Assert.True(Screens.Find("use")!.IsUsable);
    }

    private void Keep(string name)
    {
        Screens.Find<TextField>("slot-name")!.Text = name;
        Screens.Click("save");
    }
}
