/*
 * Runs creations through their whole life against a test server: upload, sharing, a moderator's
 * decision, downloads, likes, reports, codes, lists and new versions. Some tests call the store
 * directly through Do, which wraps the call in Changes.Make and meets refusals as a Refusal
 * exception. The others send requests by name with web.Ask and compare the text answers, whose
 * parts are divided by "†". The server and its data are shared by the tests of the class, so a
 * test makes its own players and, where it counts rows, its own kind or edition. Approvals need a
 * fixed order: the maker shares, the moderator downloads, then the moderator decides.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using Kobura.Protocol.Creations;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Kobura.Server.Web;
using Kobura.ServerTests.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Creations;

public sealed class CreationTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Handed straight to the store, so the tests that use it depend on the small limits of Kite
    /// below and not on those of a kind in the game.
    /// </summary>
    private static readonly Kite Kites = new();

    [Fact]
    public async Task Shared_creations_need_approval_and_only_moderators_take_them_down()
    {
        var (maker, moderator) = (await Player(), await Player("Moderator"));
        // The first two are unverified and the last three verified, which the count of reports
        // further down depends on.
        var others = new[] { await Player(), await Player(), await Player(isVerified: true), await Player(isVerified: true), await Player(isVerified: true) };
        long id = (await Do(store => store.Upload(maker, Kites, "QZ", new CreationDraft("Red kite", "paper"))))!.Id;
        // Before it is handed in, a creation is private: a stranger can neither download it nor
        // hand it in, and a moderator can't look at it either.
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.Download(others[0], Kites, id)));
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.HandIn(others[0], Kites, id)));
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.Download(moderator, Kites, id)));

        Assert.Equal(CreationState.HandedIn, await Do(store => store.HandIn(maker, Kites, id)));
        // The creation waits for a decision now, so its own maker can't delete it. Delete gives no
        // result, so the lambda returns true to fit Do.
        await Assert.ThrowsAsync<Refusal>(() => Do(async store =>
        {
            await store.Delete(maker, Kites, id);
            return true;
        }));
        Assert.Empty(await Public());
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.Decide(maker, Kites, id, approve: true)));
        // The download counts as the moderator's look at the creation, so it has to come before
        // the approval.
        await Do(store => store.Download(moderator, Kites, id));
        await Do(store => store.Decide(moderator, Kites, id, approve: true));

        Assert.Equal("paper", await Do(store => store.Download(others[0], Kites, id)));
        await Do(store => store.Download(others[0], Kites, id));
        // ToggleLike returns whether the player likes the creation after the call. The tuple is
        // evaluated from left to right, so the first player's second call takes the like back and
        // one like, from others[1], is left.
        Assert.Equal((true, true, false), (await Like(others[0]), await Like(others[1]), await Like(others[0])));
        // An even number of toggles ends where it began, so others[1] still likes the creation. An
        // odd number here would make the expected count 0.
        for (int i = 0; i < 20; i++)
        {
            await Like(others[1]);
        }

        var row = Assert.Single(await Public());
        // Three downloads have succeeded by now, one by the moderator and two by the same player,
        // but the row shows 2.
        Assert.Equal((maker.Name, 1, 2), (row.Owner, row.Likes, row.Downloads));

        // Changes and Acquaintances come from the same scope, so the block is made inside the
        // change that Make runs.
        using (var scope = web.Server.Services.CreateScope())
        {
            await scope.ServiceProvider.GetRequiredService<Changes>().Make(0, async () =>
            {
                await scope.ServiceProvider.GetRequiredService<Acquaintances>().Block(others[1], maker.Id);
                return true;
            });
        }

        // A block hides the maker's public creations from the list of the player who blocked,
        // while other viewers still see them.
        Assert.Empty(await Listed(others[1], CreationShelf.Public));

        // A public creation is on the moderators' list once three verified players have reported it, but stays visible.
        await Report(others[0], others[1], others[2], others[2], others[2], others[3]);
        Assert.Empty(await Listed(moderator, CreationShelf.HandedIn));
        // The third different verified player brings the creation onto the moderators' list with
        // exactly 3 reports.
        await Report(others[4]);
        Assert.Equal(3, Assert.Single(await Listed(moderator, CreationShelf.HandedIn)).Reports);
        Assert.Single(await Public());
        await Do(store => store.Decide(moderator, Kites, id, approve: false));
        Assert.Empty(await Public());
        // After it is taken down the creation is no longer handed in, so a moderator can't simply
        // approve it again.
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.Decide(moderator, Kites, id, approve: true)));

        async Task Report(params Player[] players)
        {
            foreach (var player in players)
            {
                await Do(async store =>
                {
                    await store.Report(player, Kites, id);
                    return true;
                });
            }
        }

        Task<bool> Like(Player who) => Do(store => store.ToggleLike(who, Kites, id));
    }

    /// <summary>
    /// The cases cover a thing that can be worn, an unknown shape, a part that is too heavy, and 6
    /// places to wear it where 5 are allowed.
    /// </summary>
    [Theory]
    [InlineData("shapes/ball", "OK")]
    [InlineData("props/no-such-thing", "FAIL†This can't be worn")]
    [InlineData("build/bunk-bed", "FAIL†Each part can weigh at most 9")]
    [InlineData("shapes/ball", "FAIL†A way to wear something has at most 5 places", 6)]
    public async Task Handmade_things_are_kept_if_they_can_be_worn(string shape, string answer, int places = 1)
    {
        // With three dollar signs only triple braces are filled in, so the double braces that
        // close the JSON objects stay as text. The second string has no double braces of its own
        // and needs just two dollar signs. With places = 6 the node "Head" is listed six times.
        string thing =
            $$$"""{"item":{"rootName":"Ball","jsonUserGeneratedItemList":[{"resourcePath":"{{{shape}}}","scale":{"x":0.1,"y":0.1,"z":0.1}}]},"""
            + $$""" "jsonUserGeneratedItemMappings":[{{string.Join(',', Enumerable.Repeat("""{"node":"Head"}""", places))}}]}""";
        // Paint returns text with a comma in it, and the requests take the part after that comma.
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string said = await web.Ask(
            await web.NewPlayer(), "uploadCreation", ("kind", "handmade"), ("name", "Ball"),
            ("data", Convert.ToBase64String(Encoding.UTF8.GetBytes(thing))), ("picture", picture));
        // Only the start is compared, because a successful upload also returns the new id after
        // "OK†".
        Assert.StartsWith(answer, said, StringComparison.Ordinal);
    }

    [Fact]
    public async Task Photos_of_blocked_makers_and_unchecked_photos_dont_load_by_themselves()
    {
        var (maker, ann, judge) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        // Photos can be shared after buying a skill with loyalty. Without these two steps
        // shareCreation would refuse and nothing would reach the moderator.
        await web.Change(maker, static p => p.Loyalty = 100);
        await web.Ask(maker, "unlockSharePhoto");
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        (string, string)[] photo =
            [("kind", "photo"), ("id", (await web.Ask(maker, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture))).Split('†')[1])];
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "1")]);
        await web.Ask(judge, "downloadCreation", photo);
        await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1")]);
        // Ann has never opened the photo herself, but it is public now, so it may load by itself
        // for her.
        await AssertAutomaticLoad("OK†", ann);
        // The block has to come after the successful load above, so that the change from "OK†" to
        // "FAIL" can be put down to the block alone.
        await web.Ask(ann, "blockForever", ("player", (await web.Profile(maker)).GetProperty("accountNumber").GetRawText()));
        await AssertAutomaticLoad("FAIL", ann);

        await AssertAutomaticLoad("OK†", judge);
        // The photo gets new content and is handed in again. The moderator's earlier look was at
        // the old content, so automatic loading stops until the new one has been opened on
        // purpose.
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "0")]);
        await web.Ask(maker, "updateCreation", [.. photo, ("data", picture), ("picture", picture)]);
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "1")]);
        await AssertAutomaticLoad("FAIL", judge);
        // The same picture request without "known" counts as made on purpose, so a moderator can
        // still see an unchecked photo.
        Assert.StartsWith("OK†", await web.Ask(judge, "getCreationPicture", photo));

        // One deliberate download is enough to let both automatic requests through again.
        await web.Ask(judge, "downloadCreation", photo);
        await AssertAutomaticLoad("OK†", judge);
        // A refusal ends automatic loading even for the moderator who has looked, and handing the
        // photo in once more doesn't bring it back.
        await web.Ask(judge, "decideCreation", [.. photo, ("approve", "0")]);
        await AssertAutomaticLoad("FAIL", judge);
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "1")]);
        await AssertAutomaticLoad("FAIL", judge);

        // Sends both requests with "known" set to 0, which marks them as automatic. Both must give
        // the same answer, or a photo that is held back could still show through its picture.
        async Task AssertAutomaticLoad(string answer, string player)
        {
            foreach (string func in (string[])["downloadCreation", "getCreationPicture"])
            {
                Assert.StartsWith(answer, await web.Ask(player, func, [.. photo, ("known", "0")]));
            }
        }
    }

    [Fact]
    public async Task A_code_opens_a_photo_to_friends_until_its_maker_or_many_reports_close_it()
    {
        var (maker, friend) = (await web.NewPlayer(), await web.NewPlayer());
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];

        // The photo can come from an edition in which no moderator plays.
        web.EditionPath = "/api/tcgVPS/mySQL_TCG_MarvostMultiplayerVPS.php";
        string uploaded = await web.Ask(maker, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture));
        // The fixture is shared by the whole class, so the path has to be put back or later
        // requests would go to the other edition.
        web.EditionPath = WebFixture.QZ;
        (string, string)[] photo = [("kind", "photo"), ("id", uploaded.Split('†')[1])];
        // Codes need the same skill as sharing, so the maker is refused until the next two steps.
        Assert.StartsWith("FAIL†Buy the skill", await web.Ask(maker, "getCreationCode", photo));
        await web.Change(maker, static p => p.Loyalty = 100);
        await web.Ask(maker, "unlockSharePhoto");

        string code = await Code();
        // A code is two groups of three characters with a hyphen between. The digits 0 and 1 don't
        // occur in it.
        Assert.Matches("^[A-Z2-9]{3}-[A-Z2-9]{3}$", code);
        // Asking again returns the same code, so one that was already passed on keeps working.
        Assert.Equal(code, await Code());
        // That a code exists opens nothing yet: a player has to type it before downloading.
        Assert.StartsWith("FAIL", await web.Ask(friend, "downloadCreation", photo));
        // Five characters can't be a code, so this gets NOT_FOUND, while the real code typed by a
        // stranger gets the answer about friends.
        Assert.Equal("NOT_FOUND", await Open("AAA-AA"));
        Assert.StartsWith("FAIL†Only friends", await Open(code));
        await Befriend(friend);
        // Small letters and a missing hyphen are accepted. The answer carries the id, the name and
        // the maker's name.
        Assert.Equal($"OK†{photo[1].Item2}†Beach†{await web.Name(maker)}", await Open(code.ToLowerInvariant().Replace("-", "")));
        // This first download has to come before the gate is taken below, as only players who have
        // downloaded the photo before are let through without waiting.
        Assert.StartsWith("OK†", await web.Ask(friend, "downloadCreation", photo));
        // The gate is held until the end of the block. A request that needed it couldn't finish
        // meanwhile, and WaitAsync would turn that into a TimeoutException instead of a test that
        // hangs.
        using (await web.Server.Services.GetRequiredService<ChangeGate>().Enter())
        {
            // A player who has downloaded the photo before doesn't wait for other players' changes.
            Assert.StartsWith("OK†", await web.Ask(friend, "downloadCreation", photo).WaitAsync(TimeSpan.FromSeconds(20)));
        }

        // Turning sharing off makes the code useless and also shuts out a friend who had already
        // opened and downloaded the photo.
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "0")]);
        Assert.Equal("NOT_FOUND", await Open(code));
        Assert.StartsWith("FAIL", await web.Ask(friend, "downloadCreation", photo));

        // The old code was closed, so the maker asks for one again before the part about reports.
        code = await Code();
        string judge = await web.NewPlayer();
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Ask(judge, "openCreationCode", photo[0], ("code", code));
        // A photo that is open by code hasn't been handed in, so there is nothing for a moderator
        // to approve yet.
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1")]));
        string[] others = [await web.NewPlayer(), await web.NewPlayer()];
        await Task.WhenAll(others.Select(web.MarkVerified));
        // Three friends report the photo. Unlike a public creation, which needs three verified
        // reporters, this one reaches the moderators with the first report, and from then on its
        // maker can't delete it.
        foreach (string player in (string[])[friend, .. others])
        {
            await Befriend(player);
            Assert.StartsWith("OK†", await web.Ask(player, "openCreationCode", photo[0], ("code", code)));

            Assert.True(await ReportReachesModerator(player));
            Assert.StartsWith("FAIL", await web.Ask(maker, "deleteCreation", photo));
        }

        // Three reports, two of them from players marked as verified here, have closed the code
        // before any moderator decided.
        Assert.Equal("NOT_FOUND", await Open(code));

        await Approve();
        Assert.Equal("OK", await web.Ask(maker, "updateCreation", [.. photo, ("data", picture), ("picture", picture)]));
        // New content ends the access that friends had, so they have to open the code again, which
        // the next step does.
        Assert.StartsWith("FAIL", await web.Ask(friend, "downloadCreation", [.. photo, ("known", "0")]));
        await Open(code);
        Assert.True(await ReportReachesModerator(friend));
        await Approve();
        Assert.StartsWith("OK†", await Open(code));
        // An approval after reports only clears the photo for those with the code. It doesn't make
        // it public, so a player without the code is still refused.
        Assert.StartsWith("FAIL", await web.Ask(await web.NewPlayer(), "downloadCreation", photo));
        await web.Ask(maker, "blockForever", ("player", await Number(friend)));
        // A block undoes the friendship, so the right code gets the same answer as it does from a
        // stranger.
        Assert.StartsWith("FAIL†Only friends", await Open(code));
        await web.Ask(maker, "updateCreation", [.. photo, ("data", picture), ("picture", picture)]);

        Assert.StartsWith("OK†", await web.Ask(others[0], "openCreationCode", photo[0], ("code", code)));
        // The player opens the photo first and blocks its maker after that. The report must still
        // reach the moderators, so a block doesn't stop a complaint about something already seen.
        await web.Ask(others[0], "blockForever", ("player", await Number(maker)));
        Assert.True(await ReportReachesModerator(others[0]));

        Assert.StartsWith("OK†", await web.Ask(others[1], "openCreationCode", photo[0], ("code", code)));
        // A moderator's refusal ends access for others[1], who has just opened the code, and the
        // maker can't restore it by sharing the photo again.
        Assert.Equal("OK", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "0")]));
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "1")]);
        Assert.StartsWith("FAIL", await web.Ask(others[1], "downloadCreation", [.. photo, ("known", "0")]));

        // Reports the photo and tells whether it is then in the first 50 rows of the moderators'
        // list. The comma after the id keeps 12 from matching 123.
        async Task<bool> ReportReachesModerator(string player)
        {
            Assert.Equal("OK", await web.Ask(player, "reportCreation", photo));
            return (await web.Ask(judge, "listCreations", photo[0], ("shelf", $"{(int)CreationShelf.HandedIn}"), ("order", "0"), ("page", "0"), ("limit", "50")))
                .Contains($"\"Id\":{photo[1].Item2},", StringComparison.Ordinal);
        }

        // Downloads before deciding, because an approval without a look at the current content is
        // refused.
        async Task Approve()
        {
            await web.Ask(judge, "downloadCreation", photo);
            Assert.StartsWith("OK", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1")]));
        }

        // Both players have to add each other before they count as friends for a code. Repeating
        // it for the same player, as the loop above does, does no harm.
        async Task Befriend(string other)
        {
            await web.Ask(maker, "addNewFriend", ("new_friend", await Number(other)));
            await web.Ask(other, "addNewFriend", ("new_friend", await Number(maker)));
        }

        async Task<string> Number(string device) => (await web.Profile(device)).GetProperty("accountNumber").GetRawText();

        async Task<string> Code() => (await web.Ask(maker, "getCreationCode", photo)).Split('†')[1];

        Task<string> Open(string typed) => web.Ask(friend, "openCreationCode", photo[0], ("code", typed));
    }

    [Fact]
    public async Task A_maker_cant_change_a_creation_between_a_moderators_look_and_approval()
    {
        var (maker, judge) = (await web.NewPlayer(), await web.NewPlayer());
        await web.Change(maker, static p => p.Loyalty = 100);
        await web.Change(judge, static p => p.Role = "Moderator");
        await web.Ask(maker, "unlockSharePhoto");
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1], other = new RecipePicture("disc", "27365E F9D65C").Paint().Split(',')[1];
        string id = (await web.Ask(maker, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture))).Split('†')[1];
        (string, string)[] photo = [("kind", "photo"), ("id", id)];
        await web.Ask(maker, "shareCreation", [.. photo, ("on", "1")]);
        await web.Ask(judge, "downloadCreation", photo);
        // The update itself is allowed, but it makes the moderator's look out of date, so the
        // approval that follows must fail.
        Assert.Equal("OK", await web.Ask(maker, "updateCreation", [.. photo, ("data", other), ("picture", picture)]));
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1")]));

        // After a new name moderators must look at the photo again. Automatic requests of their game don't count as a look.
        var known = ("known", DateTime.UtcNow.Ticks.ToString(CultureInfo.InvariantCulture));
        await web.Ask(maker, "renameCreation", [.. photo, ("name", "Seaside")]);
        // This request carries "known", so it is an automatic one and must not count as the new
        // look that the rename made necessary.
        await web.Ask(judge, "downloadCreation", [.. photo, known]);

        Assert.StartsWith("FAIL", await web.Ask(judge, "downloadCreation", [.. photo, ("known", "0")]));
        // The "saved" time is fresh here, so the approval fails for want of a look and not because
        // of an old list.
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1"), await Listed()]));

        // Taken before the picture changes, so that it is out of date by the time the moderator
        // decides.
        var listed = await Listed();
        await web.Ask(maker, "setCreationPicture", [.. photo, ("picture", other)]);
        await web.Ask(judge, "downloadCreation", photo);
        // Now the look is fresh but the "saved" time is old. An approval needs both, and the next
        // line succeeds with the same look and a new time.
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1"), listed]));
        Assert.Equal("OK", await web.Ask(judge, "decideCreation", [.. photo, ("approve", "1"), await Listed()]));

        // Gives the time at which the listed row was last saved, as a field for decideCreation.
        // Single throws if the photo is missing from the list or is there twice.
        async Task<(string, string)> Listed() => ("saved", JsonSerializer.Deserialize<CreationPage>(await web.Ask(
            judge, "listCreations", photo[0], ("shelf", $"{(int)CreationShelf.HandedIn}"), ("order", "0"), ("page", "0"), ("limit", "50")))!
            .Rows.Single(r => $"{r.Id}" == id).Saved.Ticks.ToString(CultureInfo.InvariantCulture));
    }

    [Fact]
    public async Task A_maker_cant_change_a_creation_while_a_moderator_approves_it()
    {
        var (maker, judge) = (await Player(), await Player("Moderator"));
        // An edition of its own keeps this kite, which stays handed in, out of the "QZ" lists that
        // other tests expect to be empty.
        long id = (await Do(store => store.Upload(maker, Kites, "SWAP", new CreationDraft("Kite", "paper"))))!.Id;
        await Do(store => store.HandIn(maker, Kites, id));
        await Do(store => store.Download(judge, Kites, id));
        // Starts as a finished task, so if the approval were never started, the last assertion
        // would fail.
        var decided = Task.CompletedTask;
        using var scope = web.Server.Services.CreateScope();
        // The maker's change is still open while the approval starts in another scope. The
        // approval has to wait for it and then find content the moderator hasn't seen.
        await scope.ServiceProvider.GetRequiredService<Changes>().Make(maker.Id, async () =>
        {
            await scope.ServiceProvider.GetRequiredService<CreationStore>().Replace(maker, Kites, id, "mud", "");
            decided = Task.Run(() => Do(store => store.Decide(judge, Kites, id, approve: true)));
            // Waits half a second at most. Awaiting the approval itself would never end, since it
            // waits for this change to finish. WhenAny returns the finished task without throwing
            // its error, so a refusal only surfaces at the assertion below.
            return await Task.WhenAny(decided, Task.Delay(500));
        });
        await Assert.ThrowsAsync<Refusal>(() => decided);
    }

    [Fact]
    public async Task Only_administrators_hide_and_restore_the_games_own_creations()
    {
        var (moderator, admin, kind) = (await Player("Moderator"), await Player("Admin"), CreationKind.Find("walk")!);
        using var scope = web.Server.Services.CreateScope();
        var lists = scope.ServiceProvider.GetRequiredService<CreationLists>();
        // Needs at least one ready-made walk on the first page, otherwise the index throws.
        long id = (await Listed(CreationShelf.Public))[0];
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.Decide(moderator, kind, id, approve: false)));
        // Hiding moves the game's own creation from the public shelf to the moderators' one, from
        // which it can be restored.
        await Do(store => store.Decide(admin, kind, id, approve: false));
        Assert.DoesNotContain(id, await Listed(CreationShelf.Public));
        Assert.Contains(id, await Listed(CreationShelf.HandedIn));
        // Administrators too must look before they approve. Restoring it also leaves the shared
        // data as it was for other tests.
        await Do(store => store.Download(admin, kind, id));
        await Do(store => store.Decide(admin, kind, id, approve: true));
        Assert.Contains(id, await Listed(CreationShelf.Public));

        async Task<long[]> Listed(CreationShelf shelf) =>
            [.. (await lists.List(new CreationQuery(kind.Name, "QZ", admin.Id) { Shelf = shelf })).Rows
                .Where(static r => r.Text == ListedCreation.ReadyMade).Select(static r => r.Id)];
    }

    /// <summary>
    /// The cases stand on both sides of each limit: 41 prizes are enough and 40 are not, 2 days in
    /// a row are enough and 1 is not. Both conditions have to hold.
    /// </summary>
    [Theory]
    [InlineData(41, 2, "OK")]
    [InlineData(40, 2, "FAIL")]
    [InlineData(41, 1, "FAIL")]
    public async Task Players_with_many_wheel_prizes_and_a_streak_share_photos_for_free(int wins, int daysInRow, string answer)
    {
        string maker = await web.NewPlayer(), picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string uploaded = await web.Ask(maker, "uploadCreation", ("kind", "photo"), ("name", "Beach"), ("data", picture), ("picture", picture));
        // The maker gets no loyalty and buys no skill, so only the prizes and the streak can make
        // sharing possible.
        await web.Change(maker, p => p.PlayStreakRecord = daysInRow);
        using (var scope = web.Server.Services.CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            // The test knows the maker only by the name used for requests, so it reads the
            // player's id from the uploaded photo.
            long id = long.Parse(uploaded.Split('†')[1]), owner = db.Set<Creation>().Single(c => c.Id == id).PlayerId;
            db.AddRange(Enumerable.Range(1, wins).Select(i => new Possession { PlayerId = owner, Kind = Possession.Wheel, Key = $"{i}" }));
            await db.SaveChangesAsync();
        }

        Assert.StartsWith(answer, await web.Ask(maker, "shareCreation", ("kind", "photo"), ("id", uploaded.Split('†')[1]), ("on", "1")));
    }

    [Fact]
    public async Task The_game_has_poses_and_players_with_two_runes_can_share_more()
    {
        var (maker, judge) = (await Player(), await Player("Moderator"));
        var kind = CreationKind.Find("pose")!;
        var ready = await Poses("");
        // Poses asks for 50 rows per page, so all 16 fit. With the default of 10 the count would
        // be wrong.
        Assert.Equal((16, 4), (ready.Count, ready.Select(static r => r.Category).Distinct().Count()));
        long id = (await Do(store => store.Upload(maker, kind, "QZ", new CreationDraft("Bridge", "e30="))))!.Id;
        // One rune isn't enough to hand in a pose and the second one is, so the limit is tested
        // from both sides.
        await Rune("1");
        await Assert.ThrowsAsync<Refusal>(() => Do(store => store.HandIn(maker, kind, id)));
        await Rune("2");
        Assert.Equal(CreationState.HandedIn, await Do(store => store.HandIn(maker, kind, id)));
        await Do(store => store.Download(judge, kind, id));
        await Do(store => store.Decide(judge, kind, id, approve: true, rating: 4, category: "Action"));
        // The moderator's category and rating are stored with the approval. The newest pose comes
        // first, so "Bridge" leads its category.
        Assert.Equal(("Bridge", 4), (await Poses("Action")).Select(static r => (r.Name, r.Rating)).First());
        using var scope = web.Server.Services.CreateScope();
        var rated = new CreationQuery("pose", "QZ", maker.Id) { LeastRating = 4 };
        var lists = scope.ServiceProvider.GetRequiredService<CreationLists>();
        // The least rating includes its own value: 4 finds the pose rated 4, while 5 finds
        // nothing.
        Assert.Equal((1, 0), ((await lists.List(rated)).Total, (await lists.List(rated with { LeastRating = 5 })).Total));
        // Runes are a condition and not a price: both are still there after sharing.
        Assert.Equal(2, scope.ServiceProvider.GetRequiredService<KoburaDb>().Possessions.Count(p => p.PlayerId == maker.Id && p.Kind == Possession.Rune));

        async Task Rune(string key)
        {
            using var scope = web.Server.Services.CreateScope();
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            db.Add(new Possession { PlayerId = maker.Id, Kind = Possession.Rune, Key = key });
            await db.SaveChangesAsync();
        }

        async Task<IReadOnlyList<ListedCreation>> Poses(string category)
        {
            using var scope = web.Server.Services.CreateScope();
            return (await scope.ServiceProvider.GetRequiredService<CreationLists>().List(new CreationQuery("pose", "QZ", 0) { Category = category, PageSize = 50 })).Rows;
        }
    }

    [Fact]
    public async Task Lists_are_searched_sorted_and_divided_into_pages()
    {
        var maker = await Player();
        using var scope = web.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        // Written straight to the database, so the search key in small letters is set here by
        // hand. The kind "many" belongs to this test alone, which makes the totals exact. Likes
        // run from 0 to 9 and repeat.
        db.AddRange(Enumerable.Range(1, 25).Select(i => new Creation
        {
            PlayerId = maker.Id,
            Kind = "many",
            Edition = "QZ",
            Number = i,
            Name = $"No. {i}",
            NameKey = $"no. {i}",
            State = CreationState.Public,
            Likes = i % 10,
        }));
        await db.SaveChangesAsync();

        var query = new CreationQuery("many", "QZ", 0);
        // The owner's name is searched too, by any part of it and in capitals or small letters.
        // The total counts all 25 matches although the page holds one.
        Assert.Equal((25, "25"), await List(query with { Search = maker.Name[1..].ToUpperInvariant(), PageSize = 1 }));
        // Pages count from 0 and hold 10 rows by default, newest first: page 0 is 25 to 16, so
        // page 1 is 15 to 6.
        Assert.Equal((25, "15 14 13 12 11 10 9 8 7 6"), await List(query with { Page = 1 }));
        // Numbers 19 and 9 have 9 likes, 18 and 8 have 8. Equal likes are sorted by newest first.
        Assert.Equal((25, "19 9 18 8"), await List(query with { Order = CreationOrder.Likes, PageSize = 4 }));
        // "no. 2" is part of the names of 2 and of 20 to 25, which makes 7, and the two oldest are
        // 2 and 20.
        Assert.Equal((7, "2 20"), await List(query with { Search = "O. 2", Order = CreationOrder.Oldest, PageSize = 2 }));
        Assert.Equal((0, ""), await List(query with { Search = "nobody at all" }));
        // Quotation marks ask for the whole name, so 20 to 25 no longer match. The next line shows
        // the same for an owner's name.
        Assert.Equal((1, "2"), await List(query with { Search = "\"No. 2\"" }));
        Assert.Equal((25, "25"), await List(query with { Search = $"\"{maker.Name}\"", PageSize = 1 }));
        // On a player's own shelf the owner's name isn't searched, as it would match everything
        // there.
        Assert.Equal((0, ""), await List(query with { Search = $"\"{maker.Name}\"", Shelf = CreationShelf.Own, Viewer = maker.Id }));

        async Task<(int, string)> List(CreationQuery asked)
        {
            var page = await scope.ServiceProvider.GetRequiredService<CreationLists>().List(asked);
            return (page.Total, string.Join(' ', page.Rows.Select(static r => r.Number)));
        }
    }

    [Fact]
    public async Task Users_of_a_public_thing_get_a_new_version_after_an_administrators_approval()
    {
        var (maker, judge, wearer) = (await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer());
        await web.Change(judge, static p => p.Role = "Moderator");
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string id = (await web.Ask(maker, "uploadCreation", ("kind", "handmade"), ("name", "Ball"), ("data", Ball(0.1f)), ("picture", picture))).Split('†')[1];
        (string, string)[] ball = [("kind", "handmade"), ("id", id)];
        Assert.StartsWith("FAIL†You need 5 runes", await web.Ask(maker, "shareCreation", [.. ball, ("on", "1")]));
        // Puts five runes straight into the database, the number that the refusal above asks for.
        using (var scope = web.Server.Services.CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            long owner = db.Set<Creation>().Single(c => c.Id == long.Parse(id)).PlayerId;
            db.AddRange(Enumerable.Range(1, 5).Select(i => new Possession { PlayerId = owner, Kind = Possession.Rune, Key = $"{i}" }));
            await db.SaveChangesAsync();
        }

        Assert.StartsWith("OK", await web.Ask(maker, "shareCreation", [.. ball, ("on", "1")]));
        // A moderator can't approve a handmade thing. The same account is made an administrator
        // next and then succeeds after a look.
        Assert.StartsWith("FAIL", await web.Ask(judge, "decideCreation", [.. ball, ("approve", "1")]));
        await web.Change(judge, static p => p.Role = "Admin");
        await web.Ask(judge, "downloadCreation", ball);
        Assert.StartsWith("OK", await web.Ask(judge, "decideCreation", [.. ball, ("approve", "1")]));
        // Once public, the thing may be in use by others, so its maker can neither withdraw nor
        // delete it.
        Assert.StartsWith("FAIL", await web.Ask(maker, "shareCreation", [.. ball, ("on", "0")]));
        Assert.StartsWith("FAIL", await web.Ask(maker, "deleteCreation", ball));

        (string, string)[] known = [.. ball, ("known", $"{DateTime.UtcNow.Ticks}")];
        // The wearer says when their copy is from, and nothing is newer, so the answer holds no
        // data.
        Assert.Equal("OK†", await web.Ask(wearer, "downloadCreation", known));
        string first = await web.Ask(wearer, "getCreationPicture", ball), better = new RecipePicture("star", "E2604F F9D65C").Paint().Split(',')[1];
        // Changes to a public thing gather in a new version that waits for approval. The wearer's
        // answers further down stay the same, while the maker already gets the new data.
        Assert.StartsWith("OK", await web.Ask(maker, "updateCreation", [.. ball, ("data", Ball(0.2f)), ("picture", picture)]));
        Assert.StartsWith("OK", await web.Ask(maker, "renameCreation", [.. ball, ("name", "Globe")]));
        Assert.StartsWith("OK", await web.Ask(maker, "setCreationPicture", [.. ball, ("picture", better)]));
        Assert.StartsWith("FAIL", await web.Ask(maker, "deleteCreation", ball));
        Assert.Equal(("OK†", first), (await web.Ask(wearer, "downloadCreation", known), await web.Ask(wearer, "getCreationPicture", ball)));
        Assert.Equal($"OK†{Ball(0.2f)}", await web.Ask(maker, "downloadCreation", ball));
        // The maker sees a single row with the public id, the new name and both states. If the
        // list doesn't hold exactly one row, the pattern gives the default tuple and the assertion
        // fails.
        Assert.Equal((long.Parse(id), "Globe", CreationState.Public, CreationState.HandedIn), await List(maker, CreationShelf.Own) is [var own]
            ? (own.Id, own.Name, own.State, own.NewVersion) : default);

        // In the moderators' list the new version is a row with an id of its own, which is used to
        // look at it and decide. The maker can't delete it by that id either.
        var next = Assert.Single(await List(judge, CreationShelf.HandedIn));
        Assert.StartsWith("FAIL", await web.Ask(maker, "deleteCreation", ball[0], ("id", $"{next.Id}")));
        await web.Ask(judge, "downloadCreation", ball[0], ("id", $"{next.Id}"));
        Assert.Equal("OK", await web.Ask(judge, "decideCreation", ball[0], ("id", $"{next.Id}"), ("approve", "1")));
        // The approved data appears under the old public id, and as it is newer than the time in
        // "known", it is sent in full.
        Assert.Equal($"OK†{Ball(0.2f)}", await web.Ask(wearer, "downloadCreation", known));
        Assert.NotEqual(first, await web.Ask(wearer, "getCreationPicture", ball));
        Assert.Equal("Globe", (await List(wearer, CreationShelf.Public))[0].Name);

        string worn = await web.Ask(wearer, "downloadCreation", ball);
        // Deleting the account keeps the public thing available with the same data, but under
        // another owner's name.
        Assert.StartsWith("OK", await web.Ask(maker, "deleteAccount"));
        Assert.Equal(worn, await web.Ask(wearer, "downloadCreation", ball));
        Assert.Equal("Kobura", (await List(wearer, CreationShelf.Public))[0].Owner);

        // Without its maker nobody could hand the thing in again, so it stays in the moderators' list.
        Assert.Equal("OK", await web.Ask(judge, "decideCreation", [.. ball, ("approve", "0")]));
        Assert.StartsWith("FAIL", await web.Ask(wearer, "downloadCreation", ball));
        await web.Ask(judge, "downloadCreation", ball);
        Assert.Equal("OK", await web.Ask(judge, "decideCreation", [.. ball, ("approve", "1")]));
        Assert.Equal(worn, await web.Ask(wearer, "downloadCreation", ball));

        async Task<List<ListedCreation>> List(string who, CreationShelf shelf) => JsonSerializer.Deserialize<CreationPage>(
            await web.Ask(who, "listCreations", ball[0], ("shelf", $"{(int)shelf}"), ("order", "0"), ("page", "0"), ("limit", "9")))!.Rows;

        // Only the width depends on the size, which is enough to tell versions apart. The
        // invariant culture matters, because a decimal comma would break the JSON.
        static string Ball(float size) => Convert.ToBase64String(Encoding.UTF8.GetBytes(
            ("""{"item":{"rootName":"Ball","jsonUserGeneratedItemList":[{"resourcePath":"shapes/ball","scale":{"x":SIZE,"y":0.1,"z":0.1}}]},"""
            + """ "jsonUserGeneratedItemMappings":[{"node":"Head"}]}""")
                .Replace("SIZE", size.ToString(System.Globalization.CultureInfo.InvariantCulture), StringComparison.Ordinal)));
    }

    [Fact]
    public async Task Lists_are_filtered_by_facts_from_the_data()
    {
        var maker = await Player();
        // "red long" is read as color = red and tail = long. The edition "KX" belongs to this
        // test, and two kites are just what a player has room for.
        long red = (await Do(store => store.Upload(maker, Kites, "KX", new CreationDraft("One", "red long"))))!.Id;
        await Do(store => store.Upload(maker, Kites, "KX", new CreationDraft("Two", "blue long")));
        Assert.Equal(["One", "Two"], await Names(("tail", "long")));
        // Several facets must all match: both kites have a long tail but only one is red.
        Assert.Equal(["One"], await Names(("tail", "long"), ("color", "red")));
        await Do(async store =>
        {
            // Replacing the data must also replace its facts, so "One" is now found as blue and no
            // longer as red.
            await store.Replace(maker, Kites, red, "blue short", "");
            return true;
        });
        Assert.Equal(["One", "Two"], await Names(("color", "blue")));
        Assert.Empty(await Names(("color", "red")));
        // Poses have no facet called color. The request is refused with a message instead of
        // returning an empty list.
        Assert.Equal("FAIL†Nothing can be found by this", await web.Ask(
            await web.NewPlayer(), "listCreations", ("kind", "pose"), ("shelf", "0"), ("order", "0"), ("page", "0"), ("limit", "5"), ("facets", "color=red")));

        async Task<IEnumerable<string>> Names(params (string, string)[] facets)
        {
            using var scope = web.Server.Services.CreateScope();
            // Nothing has been shared here, so the search is on the maker's own shelf. Sorting by
            // name makes the order predictable.
            var asked = new CreationQuery(Kites.Name, "KX", maker.Id) { Shelf = CreationShelf.Own, Facets = facets, Order = CreationOrder.Name };
            return (await scope.ServiceProvider.GetRequiredService<CreationLists>().List(asked)).Rows.Select(static r => r.Name);
        }
    }

    [Fact]
    public async Task Players_who_are_banned_from_building_cant_share_worlds()
    {
        var maker = await Player();
        // Set on the object that is passed to HandIn and not stored through web.Change, so the
        // refusal depends on the player that the caller passes.
        maker.BannedFromBuilding = true;
        var kind = CreationKind.Find("world")!;
        long id = (await Do(store => store.Upload(maker, kind, "QZ", new CreationDraft("Camp", "e30="))))!.Id;
        // Uploading still works and only sharing is refused. The message is compared to tell this
        // refusal from others, such as one for missing runes.
        Assert.Equal("You may not build with others", (await Assert.ThrowsAsync<Refusal>(() => Do(store => store.HandIn(maker, kind, id)))).Message);
    }

    [Fact]
    public async Task A_world_keeps_its_last_three_pictures_and_counts_its_versions()
    {
        var (maker, fan, admin) = (await Player(), await Player(), await Player("Admin"));
        var kind = CreationKind.Find("world")!;
        long id = (await Do(store => store.Upload(maker, kind, "QZ", new CreationDraft("Harbour", "e30=", "a"))))!.Id;
        await Run(store => store.AddPicture(maker, kind, id, "b"));
        // Sets the state directly and so goes around the conditions of HandIn, which this test
        // isn't about. Make saves the change, or the approval could not follow.
        await Do(async store => (await store.Own(maker, kind, id)).State = CreationState.HandedIn);
        await Approve(id);

        await Run(store => store.AddPicture(maker, kind, id, "c"));
        await Run(store => store.Replace(maker, kind, id, "e30=", "d"));
        await Run(store => store.AddPicture(maker, kind, id, "e"));
        // The three changes above went to a new version, so others still see the approved
        // pictures, newest first.
        Assert.Equal(["b", "a"], await Do(store => store.Pictures(fan, kind, id)));
        // A waiting version is a row of its own with a negative number, which is how the test
        // finds it.
        await Approve(Assert.Single(Listed(), static c => c.Number < 0).Id);
        // Five pictures were added in the order a to e and the last three stay, so b and a are
        // dropped.
        Assert.Equal(["e", "d", "c"], await Do(store => store.Pictures(fan, kind, id)));
        // The approved version has been merged into the public row, so one row is left. Its three
        // changes were approved together and raise the version by one.
        Assert.Equal(2, Assert.Single(Listed()).Version);

        await Assert.ThrowsAsync<Refusal>(() => Run(store => store.DeletePicture(fan, kind, id, 0)));
        // Places count from the newest. Deleting 0 removes "e" and leaves d, c. Deleting 1 then
        // removes "c" and leaves "d".
        await Run(store => store.DeletePicture(admin, kind, id, 0));
        await Run(store => store.DeletePicture(admin, kind, id, 1));
        Assert.Equal(["d"], await Do(store => store.Pictures(fan, kind, id)));
        // The last picture can't be deleted, not even by an administrator.
        await Assert.ThrowsAsync<Refusal>(() => Run(store => store.DeletePicture(admin, kind, id, 0)));

        async Task Approve(long seen)
        {
            await Do(store => store.Download(admin, kind, seen));
            await Do(store => store.Decide(admin, kind, seen, approve: true));
        }

        Task Run(Func<CreationStore, Task> act) => Do(async store =>
        {
            await act(store);
            return true;
        });

        // Reads in a new scope, so it gets the stored rows and not objects left over from an
        // earlier change.
        List<Creation> Listed()
        {
            using var scope = web.Server.Services.CreateScope();
            return [.. scope.ServiceProvider.GetRequiredService<KoburaDb>().Set<Creation>().Where(c => c.PlayerId == maker.Id)];
        }
    }

    [Fact]
    public async Task Paintings_are_found_by_their_outfit_and_by_linked_outfits()
    {
        string picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];
        string painter = await web.NewPlayer();
        Assert.StartsWith("OK", await web.Ask(
            painter, "uploadCreation", ("kind", "texture"), ("name", "Stripes"), ("text", "JACKET_1 sleeves"), ("data", picture), ("picture", picture)));
        // The painting's text names an outfit and a part of it. A search for the outfit alone
        // finds it, and a search with a part needs that part to match.
        Assert.Equal((1, 0), (await Found("JACKET_1"), await Found("JACKET_2")));
        Assert.Equal((1, 0), (await Found("JACKET_1 sleeves"), await Found("JACKET_1 collar")));

        (string, string)[] both = [("outfit_id", "JACKET_2"), ("alternative_outfit_id", "JACKET_1")];
        Assert.StartsWith("FAIL", await web.Ask(painter, "createAlternative", both));
        await web.Change(painter, static p => p.Role = "Admin");
        // Links JACKET_2 to JACKET_1, so a search for the first also finds paintings of the
        // second.
        Assert.StartsWith("OK", await web.Ask(painter, "createAlternative", both));
        Assert.Equal((1, 1), (await Found("JACKET_1"), await Found("JACKET_2")));
        // The same request a second time removes the link again.
        Assert.StartsWith("OK", await web.Ask(painter, "createAlternative", both));
        Assert.Equal((0, 0), (await Found("JACKET_2"), await Found("JACKET_2 sleeves")));
        // With a material the link holds for that part only: "JACKET_2 sleeves" finds the
        // painting, but JACKET_2 as a whole doesn't.
        Assert.StartsWith("OK", await web.Ask(painter, "createAlternative", [.. both, ("material", "sleeves")]));
        Assert.Equal((0, 1), (await Found("JACKET_2"), await Found("JACKET_2 sleeves")));

        async Task<int> Found(string outfit) => JsonDocument.Parse(await web.Ask(
            painter, "listCreations", ("kind", "texture"), ("shelf", "0"), ("order", "0"), ("page", "0"),
            ("limit", "5"), ("facets", "outfit=" + outfit))).RootElement.GetProperty("Total").GetInt32();
    }

    [Fact]
    public async Task Worlds_of_single_editions_move_into_the_shared_list_with_their_likes()
    {
        var (worlds, maker, fan) = (CreationKind.Find("world")!, await Player(), await Player());
        var here = (await Do(store => store.Upload(maker, worlds, "QZ", new CreationDraft("Garden", "e30="))))!;
        var there = (await Do(store => store.Upload(maker, worlds, "VW", new CreationDraft("Palace", "e30="))))!;
        using var scope = web.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var first = db.Set<Creation>().First(c => c.Kind == "world" && c.Text == ListedCreation.ReadyMade);
        // Imitates a ready-made world that a second edition has under the same number and name,
        // which the move has to merge instead of listing twice.
        var copy = new Creation
        {
            PlayerId = first.PlayerId, Kind = "world", Edition = "VW", Number = first.Number, Name = first.Name, NameKey = first.NameKey,
        };
        (copy.State, int likes) = (CreationState.Public, first.Likes);
        db.Add(copy);
        db.SaveChanges();
        // Gives the copy a like of its own, so it can be seen whether it goes over to the world
        // that stays.
        await Do(store => store.ToggleLike(fan, worlds, copy.Id));

        // Runs twice on purpose: the second run must find nothing to move and must not add the
        // likes again.
        JoinedLists.Prepare(db);
        JoinedLists.Prepare(db);
        // Without this Find would return the objects already tracked in this scope, with the
        // values from before the move.
        db.ChangeTracker.Clear();
        // The uploaded world keeps its id but moves to "QZ" and takes the number after the maker's
        // world there, so the two don't clash.
        Assert.Equal(("QZ", here.Number + 1), (db.Find<Creation>(there.Id)!.Edition, db.Find<Creation>(there.Id)!.Number));
        Assert.Equal(likes + 1, db.Find<Creation>(first.Id)!.Likes);
        // Returning false means a like was taken back, so the fan's like itself has moved and not
        // just the count.
        Assert.False(await Do(store => store.ToggleLike(fan, worlds, first.Id)));
    }

    /// <summary>
    /// Looks at the kites of "QZ" as no particular player. The approval test expects this list to
    /// be empty at times, so other tests must not leave public kites in that edition.
    /// </summary>
    private Task<IReadOnlyList<ListedCreation>> Public() => Listed(null, CreationShelf.Public);

    private async Task<IReadOnlyList<ListedCreation>> Listed(Player? viewer, CreationShelf shelf)
    {
        using var scope = web.Server.Services.CreateScope();
        return (await scope.ServiceProvider.GetRequiredService<CreationLists>().List(new CreationQuery(Kites.Name, "QZ", viewer?.Id ?? 0) { Shelf = shelf }))
            .Rows;
    }

    /// <summary>
    /// Gives each call a scope and a change of its own, as separate requests would have. The store
    /// comes from the same scope as Changes, so what it alters is saved with that change. A Refusal
    /// passes through to the caller.
    /// </summary>
    private async Task<T> Do<T>(Func<CreationStore, Task<T>> change)
    {
        using var scope = web.Server.Services.CreateScope();
        return await scope.ServiceProvider.GetRequiredService<Changes>().Make(0, () => change(scope.ServiceProvider.GetRequiredService<CreationStore>()));
    }

    /// <summary>
    /// Creates the account through the web, then sets its role, marks it verified or not and makes
    /// it a day older. The object is kept from inside the change, so setting its properties later
    /// stores nothing by itself.
    /// </summary>
    private async Task<Player> Player(string role = "", bool isVerified = false)
    {
        Player? found = null;
        await web.Change(await web.NewPlayer(), player => (player.Role, player.Verified, player.Created, found) = (role, isVerified, player.Created.AddDays(-1), player));
        return found!;
    }

    /// <summary>
    /// A kind with small limits and readable data, so that the store's rules can be tested without
    /// valid data of a real kind.
    /// </summary>
    private sealed class Kite : CreationKind
    {
        public override string Name => "kite";

        /// <summary>
        /// A test that uploads a third kite for the same maker would go past this number.
        /// </summary>
        public override int PlacesPerPlayer => 2;

        public override int MostDataCharacters => 100;

        public override bool IsHeldWhileChecked => true;

        public override IReadOnlyList<string> Facets => ["color", "tail"];

        /// <summary>
        /// Pairs the facets with the words of the data in order. Zip stops at the shorter side, so
        /// "paper" gives color = paper and no tail, and a third word would be ignored.
        /// </summary>
        public override CreationFacts Read(string data) => new(0, [.. Facets.Zip(data.Split(' '))]);
    }
}
