/*
 * Follows photos through their whole life: taken, kept in the album, put online, liked, reported,
 * approved, deleted and hung in frames. The first test runs against a KoburaServer started for it,
 * so it must wait for real answers; others put canned ones into Web.Replies and count the recorded
 * requests. Each test builds its own GameFixture, since that first one has to pass in a different
 * web. Clicks only start a request, and the answer takes effect while the world runs, which is why
 * the order of clicks and Run calls matters here.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Builder;
using Kobura.Game.Poses;
using Kobura.Game.Social;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.UserContent;

public sealed class PhotosTests
{
    private const string SharedPhotoList = """{"Total":1,"Rows":[{"Id":7,"Name":"Sunset","Owner":"Somebody","State":2,"Likes":4}]}""";

    [Fact]
    public async Task A_photo_is_kept_online_as_the_game_took_it_and_shown_to_others_only_with_the_skill()
    {
        // Disposal runs in reverse order, so the server stops before the game whose storage holds
        // its data, and the web connection goes last.
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        GameState.ServerAddress = server.Address;
        await WebApi.Ask("getBasicInformationV3");
        string photo = await Keep("What is this?");
        // The same picture and caption a second time must get a name of its own, or one photo
        // would overwrite the other.
        string other = await Keep("What is this?");
        Assert.NotEqual(photo, other);

        Assert.True(PrivateStorage.IsSafeName(photo), photo);
        var screens = game.World.Interface;
        screens.Open<PhotoMenu>();
        // The album lists the newest photo first, so row 1 is the first photo kept and row 0 the
        // second.
        screens.Click(screens.Find<ScrollList>("album")!.Reveal(1)!);
        Press("keep-online", () => screens.Find("notice")?.Role == Roles.Success);

        Press("Online", () => screens.Find("What is this?") is not null);
        screens.Click("What is this?");
        // This player lacks the skill, so sharing ends in a failure notice although the photo is
        // already online.
        Press("share", () => screens.Find("notice")?.Role == Roles.Failure);
        screens.Click("Album");
        screens.Click(screens.Find<ScrollList>("album")!.Reveal(0)!);
        // Replaces the stored file, which then no longer fits the hash noted when the photo was
        // kept. Keeping it online must therefore fail.
        game.Storage.WriteBytes("pictures/" + other, PictureFiles.EncodePng(new Picture(8, 8)));
        Press("keep-online", () => screens.Find("notice")?.Role == Roles.Failure);
        Press("delete", () => screens.Find("yes") is not null);
        screens.Click("yes");
        // Deleting takes away both the album entry and the file, and leaves the other photo alone.
        Assert.Equal((photo, false), (Assert.Single(PhotoAlbum.All), game.Storage.Exists("pictures/" + other)));

        void Press(string button, Func<bool> isDone)
        {
            // The server answers in its own time, so the button may appear or become usable late.
            // Clicking before that would test nothing.
            Assert.True(game.World.RunUntil(() => screens.Find(button) is { IsUsable: true }, 20f));
            screens.Click(button);
            Assert.True(game.World.RunUntil(isDone, 20f));
        }
    }

    [Fact]
    public void A_photo_taken_just_before_the_game_closes_is_in_the_album()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        Assert.Empty(PhotoAlbum.All);
        // The task is dropped on purpose: the picture is large and its saving may still be under
        // way when the game closes.
        _ = PhotoAlbum.Keep(new Picture(2048, 1536), "Sunset", 0);
        // Finish has to come before the save object is destroyed, so that the photo's entry is
        // there when the game is saved for the last time.
        Errands.Finish();
        SaveGame.Instance.Object.Destroy();
        game.World.Step(0.02f);
        Assert.Equal("Sunset", PhotoAlbum.CaptionOf(Assert.Single(PhotoAlbum.All)));
    }

    [Fact]
    public void Liking_twice_at_once_asks_once_and_a_refusal_changes_nothing()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["listCreations"] = SharedPhotoList;
        game.Web.Replies["likeCreation"] = "OK†1";
        game.Web.Replies["favouriteCreation"] = "FAIL†Not now";
        var screens = game.World.Interface;
        screens.Open<PhotoMenu>();
        screens.Click("Online");
        screens.Click("Everybody's");
        game.World.Run(0.1f);
        screens.Click("Sunset");
        Assert.False(screens.Find("delete") is { IsShown: true });

        // No time passes between the two clicks, so the second falls before the answer to the
        // first.
        screens.Click("like");
        screens.Click("like");
        game.World.Run(0.1f);
        Assert.Single(game.Web.Requests, static a => a["func"] == "likeCreation");
        Assert.True(screens.Find<Button>("like")!.Selected);

        screens.Click("favour");
        game.World.Run(0.1f);
        // After a refusal the button must not stay selected, and the player has to see why.
        Assert.Equal((false, Roles.Failure), (screens.Find<Button>("favour")!.Selected, screens.Find("notice")!.Role));
    }

    /// <summary>The server lets moderators approve only photos that they have downloaded.</summary>
    [Fact]
    public void A_moderator_sees_the_whole_small_picture_before_approving_a_photo()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        AllStaticMemberVariable.IS_ADMIN = true;
        game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":7,"Name":"Sunset","Owner":"Somebody","State":1}]}""";
        game.Web.Replies["getCreationPictures"] = "OK†AAAA";
        game.Web.Replies["downloadCreation"] = "OK†AAAA";
        var screens = game.World.Interface;

        screens.Open<ReportsPage>();
        game.World.Run(1f);
        Press("photos", "Sunset", "approve", "photo-check");
        // The first press of photo-check has fetched the picture but decided nothing. The second
        // press, below, sends the decision.
        Assert.DoesNotContain(game.Web.Requests, static a => a["func"] == "decideCreation");
        Assert.Contains(game.Web.Requests, static a => a["func"] == "downloadCreation");
        Press("photo-check");
        Assert.Single(game.Web.Requests, static a => a["func"] == "decideCreation");

        void Press(params string[] buttons)
        {
            foreach (string button in buttons)
            {
                screens.Click(button);
                game.World.Run(1f);
            }
        }
    }

    [Fact]
    public void Dismissing_a_complaint_does_not_publish_a_photo_for_friends()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        AllStaticMemberVariable.IS_ADMIN = true;
        // The entry carries one report, so the button must offer to dismiss it and not to publish
        // the photo.
        game.Web.Replies["listCreations"] = """{"Total":1,"Rows":[{"Id":7,"Name":"Sunset","Owner":"Somebody","State":0,"Reports":1}]}""";
        game.World.Interface.Open<PhotoMenu>().OpenPhotosToCheck();
        game.World.Run(1f);
        game.World.Interface.Click("Sunset");
        Assert.Equal("Nothing wrong", game.World.Interface.Find<Button>("approve")!.Tip);
    }

    [Fact]
    public void Delete_removes_the_photo_chosen_last_even_if_an_answer_comes_meanwhile()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["listCreations"] = """{"Total":2,"Rows":[{"Id":7,"Name":"Sunset","IsOwn":true},{"Id":8,"Name":"Blurred","IsOwn":true}]}""";
        game.Web.Replies["shareCreation"] = "OK†1";
        var screens = game.World.Interface;
        screens.Open<PhotoMenu>();
        screens.Click("Online");
        game.World.Run(0.1f);
        screens.Click("Sunset");
        // Sharing photo 7 is still unanswered when photo 8 is chosen. The answer arrives during
        // the next Run and must not bring the choice back to 7.
        screens.Click("share");
        screens.Click("Blurred");
        game.World.Run(0.1f);
        screens.Click("delete");
        screens.Click("yes");
        game.World.Run(0.1f);
        Assert.Equal("8", Assert.Single(game.Web.Requests, static a => a["func"] == "deleteCreation")["id"]);
    }

    [Fact]
    public void A_photo_can_be_seen_and_reported_by_its_code()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["openCreationCode"] = "NOT_FOUND";
        var screens = game.World.Interface;
        screens.Open<PhotoMenu>();
        screens.Click("By code");
        var code = screens.Find<TextField>("code-field")!;
        code.Text = "vfx-r";
        // An incomplete code can't be sent; two more characters make it long enough.
        Assert.False(screens.Find("open-code")!.Enabled);
        code.Text = "vfx-rke";
        screens.Click("open-code");
        game.World.Run(0.1f);
        Assert.Equal((Roles.Failure, false), (screens.Find("notice")!.Role, screens.Find("coded-photo") is not null));

        // The fields are separated by †, and the first one, 7, is the number that the report below
        // must carry.
        game.Web.Replies["openCreationCode"] = "OK†7†Beach†Ann";
        game.Web.Replies["reportCreation"] = "OK";
        screens.Click("open-code");
        game.World.Run(0.1f);
        Assert.NotNull(screens.Find("coded-photo"));
        screens.Click("report-coded");
        screens.Click("yes");
        game.World.Run(0.1f);
        Assert.Equal("7", Assert.Single(game.Web.Requests, static a => a["func"] == "reportCreation")["id"]);
    }

    [Fact]
    public void A_framed_photo_is_shown_as_long_as_the_server_shows_it()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(new Picture(160, 120)));
        // Built once and put into both worlds from its text, so the frame has the same id and
        // photo in each.
        var frame = new PlacedThing(
            PlacedThing.NewId(), ThingKind.Find("photo-frame")!, new Form(default, Quaternion.Identity, Vector3.One), 0)
        {
            Photo = 7,
        };
        Assert.True(Shows(game.World));
        Assert.Equal("7", Assert.Single(game.Web.Requests, static a => a["func"] == "downloadCreation")["id"]);

        // The photo is already on the wall when the server begins to refuse it, so the frame has
        // to ask again by itself.
        game.Web.Replies["downloadCreation"] = "FAIL†There is no such photo";
        var sheet = Assert.Single(game.World.All<FramedPhoto>()).Sheet;
        game.World.Run(60f, 0.1f);
        Assert.True(game.World.RunUntil(() => sheet.Material.Texture is null, 10f));
        // One more second shows that the picture is not put back after it was removed.
        game.World.Run(1f);
        Assert.Null(sheet.Material.Texture);

        // A new world over the same storage stands for a later start of the game. The reply is
        // still a refusal, so the picture seen earlier must not appear.
        using var later = new World(GameComposition.Catalogue());
        GameState.Reset(later, game.Storage, game.Web);
        GameState.ServerAddress = "http://127.0.0.1";
        Assert.False(Shows(later));

        bool Shows(World world)
        {
            var ground = world.Create("Ground").Add<BuildingGround>();
            world.Run(0.1f);
            ground.Put(PlacedThing.Read(frame.ToText())!);
            // A width of 160 is that of the canned picture, so another texture would not count as
            // shown.
            return world.RunUntil(() => ground.ObjectOf(frame.Id)?.Get<FramedPhoto>()!.Sheet.Material.Texture is { Width: 160 }, 10f);
        }
    }

    [Fact]
    public void Of_many_framed_photos_the_nearest_are_whole_and_the_farthest_are_not_loaded()
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var world = game.World;
        game.Web.Replies["downloadCreation"] = "OK†" + Convert.ToBase64String(PictureFiles.EncodePng(new Picture(640, 360)));
        // With the eye at the origin and frame i at z = i, a frame's index is also its distance.
        world.Get<Graphics>().Eye = default(Vector3);
        FramedPhoto[] frames = [.. Enumerable.Range(0, 800).Select(i => world.Spawn("props/photo-frame", new Vector3(0f, 0f, i)).Get<FramedPhoto>()!)];
        for (int i = 0; i < frames.Length; i++)
        {
            // Whole-number division gives neighbours the same photo: frames 0 and 1 show photo 1,
            // and frames 798 and 799 show photo 400.
            frames[i].Photo = 1 + (i / 2);
        }

        Assert.True(world.RunUntil(() => Shown().Length == 680, 60f, 0.1f));
        // The nearest 80 frames get the full 640 pixels, the next 600 a version 256 wide, and the
        // last 120 nothing.
        Assert.Equal([.. Enumerable.Repeat(640, 80), .. Enumerable.Repeat(256, 600)], Shown().Select(static t => t.Width));
        // Two frames with the same photo share one texture, so 680 shown frames need 340.
        Assert.Equal(340, Shown().Distinct().Count());

        // Moves the eye past the far end, which reverses the order: the last frame is now 1 unit
        // away and the first 800.
        world.Get<Graphics>().Eye = new Vector3(0f, 0f, frames.Length);
        Assert.True(world.RunUntil(() => frames[^1].Sheet.Material.Texture is { Width: 640 } && frames[0].Sheet.Material.Texture is null, 60f, 0.1f));
        // The upper limit shows that textures of the old neighbourhood are given up and not added
        // to.
        Assert.InRange(Shown().Distinct().Count(), 1, 340);

        Texture[] Shown() => [.. frames.Select(static f => f.Sheet.Material.Texture).OfType<Texture>()];
    }

    /// <summary>
    /// Enters the photo in the save as well, because Keep in the album returns the name and hash
    /// without this test relying on it to note them.
    /// </summary>
    private static async Task<string> Keep(string caption)
    {
        var (name, hash) = await PhotoAlbum.Keep(new Picture(640, 360), caption, 3);
        SaveGame.Instance.addTakenPictures(name);
        SaveGame.Instance.addTakenPicturesHash(name, hash);
        return name;
    }
}
