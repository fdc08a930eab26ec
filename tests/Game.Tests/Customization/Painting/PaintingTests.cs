/*
 * Checks how paintings are drawn, saved, combined, exchanged with the server and worn. Many tests
 * work the interface by the names of its buttons, with Paint and Stroke as the hand on the board,
 * while others call Paintings, Template or OpaqueCloth directly. The server is played by the
 * fixture: a test puts replies under the name of a function before the step that asks for them,
 * and reads the requests afterwards. Saving and loading go on while the world runs, so results are
 * awaited with RunUntil or Run.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Painting;
using Kobura.Game.Poses;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization.Painting;

public sealed class PaintingTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so each one gets its own game,
    /// and Dispose ends it.
    /// </summary>
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    /// <summary>
    /// Looked up again at each use, so a condition in RunUntil sees the equipment as it is at that
    /// moment.
    /// </summary>
    private static StreamingTextureAsset Worn => SaveGame.Instance.getKoburasEquipment().STREAMING_TEXTURE_ASSET;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_stroke_is_kept_and_worn_at_once_and_can_be_undone()
    {
        var screens = _game.World.Interface;
        screens.Open<PaintMenu>();
        screens.Click("Hair");
        // Two things are awaited in turn: first that the board has taken a stroke, then that the
        // saved painting has a name in the equipment. Only after the second can the file be read.
        Assert.True(_game.World.RunUntil(() => Paint(screens), 30f));
        Assert.True(_game.World.RunUntil(static () => Worn.hairID.Length > 0, 30f));
        Assert.Contains(Pixels(), static p => p == 255);

        screens.Click("undo");
        Assert.True(_game.World.RunUntil(() => Pixels().All(static p => p == 0), 30f));

        // Pixels are stored as four bytes with the opacity last, so every fourth byte tells
        // whether something is painted there.
        IEnumerable<byte> Pixels() => PictureFiles.Decode(Paintings.ReadOwn(Worn.hairID)!)!.Pixels.Where(static (_, i) => i % 4 == 3);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_painter_who_returns_at_once_still_has_the_last_stroke(bool closes)
    {
        var screens = _game.World.Interface;
        Open();
        Assert.True(_game.World.RunUntil(() => Paint(screens), 30f));
        Assert.True(_game.World.RunUntil(static () => Worn.hairID.Length > 0, 30f));
        int stroke = Painted();

        // No step of the world comes between this stroke and leaving the board, so it cannot have
        // been saved before the menu closes or the part changes.
        Stroke(screens, -90f);
        if (closes)
        {
            screens.Screen<PaintMenu>()!.Close();
            Open();
        }
        else
        {
            screens.Click("Eyes");
            screens.Click("Hair");
        }

        Assert.True(_game.World.RunUntil(() => Paint(screens, 90f), 30f));
        // Three strokes of the same size, at 0, -90 and 90, should cover about three times the
        // first one. If the middle stroke were lost it would be about twice, which is below 2.5.
        Assert.True(_game.World.RunUntil(() => Painted() > stroke * 2.5f, 10f));

        int Painted() => PictureFiles.Decode(Paintings.ReadOwn(Worn.hairID)!)!.Pixels.Where(static (_, i) => i % 4 == 3).Count(static p => p == 255);

        void Open()
        {
            screens.Open<PaintMenu>();
            screens.Click("Hair");
        }
    }

    [Fact]
    public void Saving_a_template_again_does_not_replace_one_that_was_painted_on()
    {
        string folder = _game.Storage.Root, first = Save();
        // An untouched template is found again under the same path. After the text below has
        // replaced its content, saving must choose another path and leave the changed file alone.
        Assert.Equal(first, Save());
        File.WriteAllText(first, "painted for hours");
        Assert.NotEqual(first, Save());
        Assert.Equal("painted for hours", File.ReadAllText(first));

        string Save() => Template.Write(folder, "Sailor", new Picture(2, 2));
    }

    [Fact]
    public void A_painting_that_a_full_disk_refused_is_saved_once_there_is_room()
    {
        // A file in the place of the folder makes saving fail, as on a full disk.
        string folder = _game.Storage.FullPath("paintings");
        File.WriteAllText(folder, "");
        var screens = _game.World.Interface;
        List<string> told = [];
        screens.Noticed += told.Add;
        screens.Open<PaintMenu>();
        screens.Click("Hair");
        Assert.True(_game.World.RunUntil(() => Paint(screens), 30f));
        // The player has to be told about the failure. Waiting for the notice also makes sure that
        // saving was tried while the folder was still blocked.
        Assert.True(_game.World.RunUntil(() => told.Count > 0, 30f));
        File.Delete(folder);
        // Another stroke gives the game a reason to save again, now that the way is free.
        Stroke(screens, 10f);
        Assert.True(_game.World.RunUntil(static () => Worn.hairID.Length > 0, 30f));
        Assert.NotNull(Paintings.ReadOwn(Worn.hairID));
    }

    [Fact]
    public void An_uploaded_painting_is_worn_where_it_belongs_even_if_another_part_is_being_painted()
    {
        // The number after the sign is the one the server gives to the uploaded painting, and the
        // hair has to wear it in the end.
        _game.Web.Replies["uploadCreation"] = "OK†5";
        PersonBuilder.Build(_game.World.Create("avatar"), new Look()).Object.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        var screens = _game.World.Interface;
        screens.Open<PaintMenu>();
        screens.Click("Hair");
        Assert.True(_game.World.RunUntil(() => Paint(screens), 30f));
        Assert.True(_game.World.RunUntil(static () => Worn.hairID.Length > 0, 30f));
        screens.Click("Online");
        _game.World.Run(0.1f);
        screens.Find<TextField>("slot-name")!.Text = "Waves";
        screens.Click("save");
        Assert.True(_game.World.RunUntil(() => _game.World.Find("Portrait") is not null));
        // The upload waits for a portrait. The test takes the camera's part and hands a blank
        // picture to its callback.
        _game.World.Find("Portrait")!.Get<Camera>()!.Photographed!(new Picture(216, 288));
        Assert.True(_game.World.RunUntil(() => _game.Web.Requests.Any(static a => a["func"] == "uploadCreation")));
        // The request is out, but its result may not be used yet. Changing to the eyes now shows
        // whether the number goes to the part that was uploaded or to the one on the board.
        screens.Click("Paint");
        screens.Click("Eyes");
        _game.World.Run(0.5f);
        Assert.Equal(("5", ""), (Worn.hairID, Worn.faceID));
    }

    [Fact]
    public void Another_server_has_other_paintings_under_the_same_numbers()
    {
        // The path is made before the server's address changes, so this copy belongs to the former
        // server. The new one must not find it, which the request shows by naming 0 as the known
        // copy instead of a painting in hand.
        _game.Storage.WriteBytes(ServerFiles.Shared("paintings-online/12"), PictureFiles.EncodePng(new Picture(4, 4)));
        GameState.ServerAddress = "https://ann.example";
        _game.Web.Replies["downloadCreation"] = "OK†";
        var somebody = _game.World.Create("somebody");
        somebody.Dress(new EquippedKoburaTransfer { STREAMING_TEXTURE_ASSET = { uniformID = "12" } });
        _game.World.Run(0.5f);
        Assert.Equal(("", "0"), (somebody.Get<Person>()!.Look.ClothesPainting, Assert.Single(_game.Web.Requests, static a => a["func"] == "downloadCreation")["known"]));
    }

    /// <summary>
    /// Only the answer that there is no such texture takes the painting off. Another refusal, or an
    /// empty reply as without a connection, leaves the stored copy in use. The first row gets a
    /// picture appended below.
    /// </summary>
    [Theory]
    [InlineData("OK†", "12")]
    [InlineData("FAIL†There is no such texture", "")]
    [InlineData("FAIL†Too many requests, please wait a moment", "12")]
    [InlineData("", "12")]
    public void A_painting_removed_by_the_server_is_not_worn_but_without_a_server_the_last_copy_is(string reply, string shown)
    {
        string picture = Convert.ToBase64String(PictureFiles.EncodePng(new Picture(4, 4)));
        _game.Storage.WriteBytes(ServerFiles.Shared("paintings-online/12"), Convert.FromBase64String(picture));
        _game.Storage.WriteBytes(ServerFiles.Shared("paintings-online/13"), Convert.FromBase64String(picture));
        // The empty file beside painting 13 marks it as the player's own. The same replies apply
        // to it, yet it has to stay readable at the end, even when the server says that it is
        // gone.
        _game.Storage.WriteBytes(ServerFiles.Shared("paintings-online/13.own"), []);
        _game.Web.Replies["downloadCreation"] = reply == "OK†" ? reply + picture : reply;
        var somebody = _game.World.Create("somebody");
        // The last value is no number but a path that leads out of the folder. It has to end as no
        // painting at all.
        somebody.Dress(new EquippedKoburaTransfer { STREAMING_TEXTURE_ASSET = { uniformID = "12", hairID = "13", faceID = "../save" } });
        _game.World.Run(0.5f);
        Assert.Equal((shown, ""), (somebody.Get<Person>()!.Look.ClothesPainting, somebody.Get<Person>()!.Look.EyePainting));

        Assert.NotNull(Paintings.ReadOwn("13"));
    }

    [Fact]
    public void Ever_new_paintings_of_others_do_not_fill_the_disk()
    {
        var paintings = _game.World.Get<Paintings>();
        paintings.Keep(1, [1], isOwn: true);
        // Stores 898 paintings of others, of one byte each. The upper bound of 700 files proves
        // that some are deleted, the lower one that not nearly all are, and the player's own,
        // though the oldest, has to remain.
        for (int i = 2; i < 900; i++)
        {
            paintings.Keep(i, [1], isOwn: false);
        }

        Assert.InRange(_game.Storage.Files(ServerFiles.Shared("paintings-online")).Count, 100, 700);
        Assert.NotNull(Paintings.ReadOwn("1"));
    }

    /// <summary>
    /// Transparent paint shows the cloth, a strong colour shows itself, and a colour like skin
    /// turns grey. Grey means a saturation below 0.16: #FFDFC8 has (255 - 200) / 255 = 0.22 and
    /// #93603F has 0.57, so neither would pass unchanged.
    /// </summary>
    [Theory]
    [InlineData("#00000000", "#4F82D8")]
    [InlineData("#DB4A48", "#DB4A48")]
    [InlineData("#FFDFC8", "grey")]
    [InlineData("#93603F", "grey")]
    public void Clothes_stay_clothes_whatever_is_painted_on_them(string painted, string shown)
    {
        var (paint, cloth) = (new Picture(1, 1), new Picture(1, 1));
        (paint[0, 0], cloth[0, 0]) = (painted.Length == 9 ? Color.Clear : Color.FromHex(painted), Color.FromHex("#4F82D8"));
        var seen = OpaqueCloth.Of(paint, cloth)[0, 0];
        Assert.True(shown == "grey" ? seen.ToHsv().Saturation < 0.16f : seen == Color.FromHex(shown), seen.ToHex());
        Assert.Equal(255, seen.A);
    }

    [Fact]
    public void Several_paintings_are_worn_together_and_cover_each_other_material_by_material()
    {
        var paintings = _game.World.Get<Paintings>();
        var (top, skirt, sleeve) = ((100, 100), (100, 400), (500, 100));
        Keep(1, Color.FromHex("#DB4A48"), top, skirt);
        Keep(2, Color.FromHex("#4F82D8"), skirt);
        Keep(3, Color.FromHex("#56A368"), skirt, sleeve);
        // Paintings are put on one after the other, the latest on top. The second covers only the
        // skirt, which the third covers too, so nothing of it would show and its name is dropped.
        // The first still shows at the top and stays.
        string worn = paintings.CombineNames(paintings.CombineNames(paintings.CombineNames("", "1"), "2"), "3");
        Assert.Equal("1+3", worn);

        var shown = paintings.Reader(PaintedPart.Clothes, worn)()!;
        // The text is cut after seven characters, the sign and six digits, to compare the colour
        // without any opacity that follows.
        Assert.Equal(["#DB4A48", "#56A368", "#56A368"], new[] { top, skirt, sleeve }.Select(at => shown[at.Item1, at.Item2].ToHex()[..7]));

        void Keep(long id, Color color, params (int X, int Y)[] spots)
        {
            var picture = new Picture(PaintedPart.Clothes.Width, PaintedPart.Clothes.Height);
            Array.ForEach(spots, at => picture[at.X, at.Y] = color);
            paintings.Keep(id, PictureFiles.EncodePng(picture), isOwn: false);
        }
    }

    [Fact]
    public void A_painting_that_a_look_names_many_times_is_read_only_a_few_times()
    {
        var paintings = _game.World.Get<Paintings>();
        paintings.Keep(1, PictureFiles.EncodePng(new Picture(2000, 2000)), isOwn: false);
        long once = AllocatedBytes("1");
        // Decoding the picture for each of the 60 names would need about 60 times the memory of
        // one. The bound of 10 leaves room for a few readings.
        Assert.InRange(AllocatedBytes(string.Join('+', Enumerable.Repeat("1", 60))), once, 10 * once);

        long AllocatedBytes(string worn)
        {
            // Counts what this thread allocates. That works because the reader is called right
            // here and not handed to another thread.
            long before = GC.GetAllocatedBytesForCurrentThread();
            paintings.Reader(PaintedPart.Clothes, worn)();
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    [Fact]
    public void Paintings_are_tried_on_one_after_the_other()
    {
        _game.Web.Replies["listCreations"] =
            """{"Total":2,"Rows":[{"Id":5,"Name":"Sea","IsOwn":true,"Category":"UNIFORM"},{"Id":6,"Name":"Sky","IsOwn":true,"Category":"UNIFORM"}]}""";
        _game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(new Picture(64, 64)));
        var screens = _game.World.Interface;
        screens.Open<PaintMenu>();
        screens.Click("Online");
        _game.World.Run(0.2f);
        screens.Click("Sea");
        foreach (string button in (string[])["use", "next", "next", "before"])
        {
            screens.Click(button);
            _game.World.Run(0.2f);
        }

        // Four clicks but three downloads: the list has only two paintings, so one of the clicks
        // must not cause a request.
        Assert.Equal(["5", "6", "5"], _game.Web.Requests.Where(static a => a["func"] == "downloadCreation").Select(static a => a["id"]));
    }

    [Fact]
    public void The_filter_for_your_outfit_follows_when_a_painting_brings_another_outfit()
    {
        _game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":5,"Name":"Sea","IsOwn":true,"Category":"UNIFORM","Text":"BLAZER_WINTER_DEFAULT top"}]}""";
        _game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(new Picture(64, 64)));
        var screens = _game.World.Interface;
        screens.Open<PaintMenu>();
        screens.Click("Online");
        _game.World.Run(0.2f);
        screens.Click("Sea");
        screens.Click("use");
        _game.World.Run(0.2f);
        // The first word of the painting's text names the outfit it was made for, and using the
        // painting puts that outfit on.
        Assert.Equal("BLAZER_WINTER_DEFAULT", SaveGame.Instance.getKoburasEquipment().uniform_KEY);
        screens.Click("find");
        // Choosing the second entry asks for the list again. The last request counts, since
        // opening the page already sent one, and its filter has to name the new outfit and not the
        // one worn when the menu opened.
        screens.Find<DropDown>("facet-outfit")!.Index = 1;
        _game.World.Run(0.2f);
        Assert.Equal("outfit=BLAZER_WINTER_DEFAULT", _game.Web.Requests.Last(static a => a["func"] == "listCreations")["facets"]);
    }

    /// <summary>On clothes, this painting is shrunk and loses its red lines. Eyes show them, so moderators have to see the original.</summary>
    [Fact]
    public async Task A_moderator_sees_a_whole_painting_before_approving_it()
    {
        var painting = new Picture(64, 2048);
        for (int i = 0; i < painting.Width * painting.Height; i++)
        {
            var (x, y) = (i % painting.Width, i / painting.Width);
            painting[x, y] = y % 2 == 0 ? new Color(255, 0, 0) : new Color(128, 128, 128);
        }

        AllStaticMemberVariable.IS_ADMIN = true;
        _game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":5,"Name":"Sea","Category":"FACE","State":1}]}""";
        _game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(painting));
        _game.Web.Replies["getCreationPictures"] = "OK†";
        var screens = _game.World.Interface;
        screens.Open<PaintMenu>();
        // The loop checks before each click that no decision has been sent, so approve alone must
        // not send it. Only the last button, in the view of the photo, may do so.
        foreach (string button in (string[])["Online", "To check", "Sea", "approve", "photo-check"])
        {
            Assert.DoesNotContain(_game.Web.Requests, static a => a["func"] == "decideCreation");
            if (button == "photo-check")
            {
                var shown = PictureFiles.Decode((await Assert.Single(screens.Screen<PhotoView>()!.Photos).Picture.Fetch())!)!;
                // A red line passes, as 255 > 0 + 60, and a grey one does not, as 128 < 128 + 60.
                // The test therefore needs a red pixel in the picture that the moderator is shown.
                Assert.Contains(Enumerable.Range(0, shown.Width * shown.Height).Select(i => shown[i % shown.Width, i / shown.Width]), static c => c.R > c.G + 60);
            }

            screens.Click(button);
            _game.World.Run(1f);
        }

        Assert.Contains(_game.Web.Requests, static a => a["func"] == "decideCreation");
    }

    [Fact]
    public void Each_pattern_of_the_wardrobe_has_its_recipe_and_each_recipe_its_place_there()
    {
        var patterns = Wearables.All.Where(static w => PaintedPart.All.Any(p => p.PrintSlot == w.type)).Select(static w => w.key);
        // Comparing the two sorted lists checks both directions at once, and a name that occurs
        // twice on one side only fails as well.
        Assert.Equal(TextTable.Read("prints").Blocks.Select(static b => b.Name).Order(), patterns.Order());
    }

    /// <param name="aside">Distance of the stroke from the middle of the board, to the right, in units of the interface.</param>
    private static bool Paint(UserInterface screens, float aside = 0f)
    {
        // Made to be called again and again by RunUntil: it makes a stroke at each call until undo
        // becomes usable, since early strokes may meet a board that is not ready.
        if (screens.Find("undo") is { IsUsable: true })
        {
            return true;
        }

        Stroke(screens, aside);
        return false;
    }

    /// <summary>
    /// Presses, drags by 20 to the right and 10 along the other axis, and releases, without a step
    /// of the world in between. The board has to be open, or Find returns null.
    /// </summary>
    private static void Stroke(UserInterface screens, float aside)
    {
        var at = screens.Find("board")!.Area.Center + new Vector2(aside, 0f);
        screens.MovePointer(at);
        screens.PressPointer();
        screens.MovePointer(at + new Vector2(20f, 10f));
        screens.ReleasePointer();
    }
}
