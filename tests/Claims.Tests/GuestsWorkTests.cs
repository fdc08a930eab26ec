/*
 * Plays a guest, Ann, against a host, Ben, and checks which of her buildings she gets back when
 * she is put out, leaves, loses her connection or finds her work gone. A test brings the two
 * together with Meet, changes benches or cubes through her grounds or through BensGame.Edit, and
 * waits with Until for the other side to see it. Rest then lets game time pass, but not before
 * both games hold the same entries. Returned things are read from the "world-safes" folder, and
 * returned lands mostly from the "uploadNewVoxelMap" requests in Web.Asked, which LandsKept sums
 * up. Numbers of things and cubes are chosen so that a lost, doubled or mixed building gives a
 * different count.
 */
using System.Numerics;
using System.Text;
using Kobura.Game.Builder;
using Kobura.Game.Multiplayer;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Game.Player;
using Kobura.Game.UserContent.Worlds;
using Kobura.Protocol.Building;
using Kobura.Protocol.Rooms;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

/// <summary>Ann builds in Ben's room, and Ben has had enough of her.</summary>
public sealed class GuestsWorkTests(RoomsFixture rooms) : GameWithBen(rooms)
{
    /// <summary>
    /// Storage folder in which the game keeps its draft of a guest's work. The tests read and write
    /// "things" and "land" below it, so it has to match the name the game itself uses.
    /// </summary>
    private const string Draft = "guests-work";

    /// <summary>
    /// Map in which the scene already has a CubeGround. Tests that meet here fetch it with
    /// World.First, while those on the Meadow have to create one.
    /// </summary>
    private const int CubeLand = 4;

    [Theory]
    [InlineData("")]
    [InlineData("taken away")]
    [InlineData("heaped up")]
    [InlineData("taken away and heaped up in one go")]
    public async Task Who_is_put_out_has_what_they_built_there_among_their_worlds(string before)
    {
        await Meet(Meadow);
        var ground = World.First<BuildingGround>()!;
        // The benches differ only in x, from 0 to 11, which is what lets the last assertion tell
        // them apart.
        for (int i = 0; i < 12; i++)
        {
            ground.Place(ThingKind.Find("bench")!, ground.Transform.Position + new Vector3(i, 0f, 0f), Quaternion.Identity);
        }

        var built = BensGame.Document(DocumentKind.Things);
        await Until(() => built.Count == 12);
        await Rest(3f);
        if (before.Length > 0)
        {
            // An entry with an empty value is a removal. Both arrays keep the numbers of the
            // entries, so they speak of the very benches she placed.
            DocumentEntry[] gone = [.. built.All.Select(static e => e with { Value = [] })], heaped = [.. built.All.Select(static e => e with { Value = Heaped(e.Value) })];
            // In the combined case each number occurs twice in one edit, first removed and then
            // heaped up. The order counts: the other way round the benches would end up gone.
            BensGame.Edit(DocumentKind.Things, before == "taken away" ? gone : before == "heaped up" ? heaped : [.. gone, .. heaped]);
            // All is true of an empty list as well, so this one condition fits benches that are
            // gone and benches that lie at the origin.
            await Until(() => ground.Things.All(static t => t.Form.Place == default));
            await Rest(3f);
        }

        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        await Until(() => GameState.Storage.Files("world-safes").Count > 0);
        // Single throws if there is more than one file, so a second copy of her work fails the
        // test here.
        var kept = new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!;
        // Counts different x positions and not entries: twelve benches saved as the host heaped
        // them up would share one x and give 1.
        Assert.Equal(12, kept.jsonJSONSaveObjects.DistinctBy(static t => t.pos.x).Count());
    }

    /// <summary>
    /// With isNew the host swaps each bench for one with another id; without it he keeps the id and
    /// changes only the maker. Either way the bench is no longer hers an instant after she placed
    /// it.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whose_things_the_host_makes_somebody_elses_at_once_has_them_all_the_same(bool isNew)
    {
        await Meet(Meadow);
        var (ground, built) = (World.First<BuildingGround>()!, BensGame.Document(DocumentKind.Things));
        for (int i = 0; i < 12; i++)
        {
            var bench = ground.Place(ThingKind.Find("bench")!, ground.Transform.Position + new Vector3(i, 0f, 0f), Quaternion.Identity)!;
            // Ben can only replace what has reached him, so each bench is waited for before he
            // edits it.
            await Until(() => built[Number(bench)] is not null);

            // She sees no difference.
            var theirs = bench with { Id = isNew ? PlacedThing.NewId() : bench.Id, Maker = 999 };
            // A thing travels as the UTF-8 bytes of its text, under the number that its id stands
            // for.
            var changed = new DocumentEntry(Number(theirs), 0, Encoding.UTF8.GetBytes(theirs.ToText()));
            bool isDone = false;
            // The removal of the old number goes into the same edit as the new bench, so there is
            // no moment between two edits at which the bench is missing. With the same id, one
            // entry simply overwrites the other.
            BensGame.Edit(DocumentKind.Things, isNew ? [new DocumentEntry(Number(bench), 0, []), changed] : [changed], _ => isDone = true);
            await Until(() => isDone);
        }

        await Rest(3f);
        // Twelve on her ground shows that the swaps neither lost nor doubled a bench before the
        // host clears the land.
        Assert.Equal(12, ground.Things.Count);
        // Clears what now bears another maker, and waits until she sees it, so that the copy
        // cannot come from benches that still stand when she is put out.
        BensGame.Edit(DocumentKind.Things, [.. built.All.Select(static e => e with { Value = [] })]);
        await Until(() => ground.Things.Count == 0);
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        await Until(() => World.Room is null);
        // Here the plain count matters: a copy that held both her benches and the host's versions
        // of them would have more than 12.
        Assert.Equal(12, new SaveSlots<WorldRecord>("world-safes").Load(Assert.Single(GameState.Storage.Files("world-safes")))!.jsonJSONSaveObjects.Count);

        // Ids are hexadecimal text, and the document's key is the same value as a number: an id of
        // "1f" would give 31.
        static long Number(PlacedThing thing) => Convert.ToInt64(thing.Id, 16);
    }

    /// <summary>
    /// The cubes she sets have the value 1. The first case puts the same value back, the second a
    /// different one in the same cells.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(8)]
    public async Task Whose_cubes_the_host_takes_away_and_puts_there_again_or_similar_ones_has_the_land_all_the_same(byte cube)
    {
        await Meet(Meadow);
        var (ground, built) = (World.Create("Cubes").Add<CubeGround>(), BensGame.Document(DocumentKind.Cubes));
        World.Run(0.1f);
        // Two rounds, with i at 0 and at 60, fill the cells 0 to 59 and then 60 to 119. The edit
        // covers the whole document, so the first sixty are taken away and put back a second time
        // in round two.
        for (int i = 0; i < 120; i += 60)
        {
            Enumerable.Range(i, 60).ToList().ForEach(n => ground.Set(n, 1));
            await Until(() => built.Count == i + 60);
            bool isDone = false;
            // Each entry becomes a pair, removal first and new cube second, so 60 entries make 120
            // changes and the cells end up filled. In the reverse order the land would end up
            // empty.
            BensGame.Edit(DocumentKind.Cubes, [.. built.All.SelectMany(e => new[] { e with { Value = [] }, e with { Value = [cube] } })], _ => isDone = true);
            await Until(() => isDone);
        }

        await Until(() => ground.Cubes.Count == 120);
        await Rest(3f);
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        // A land is handed to the web server and not written into "world-safes", so its sign is a
        // request whose "func" names the upload. The cubes are in its "content" as text.
        await Until(() => Web.Asked.Exists(static a => a["func"] == "uploadNewVoxelMap"));
        Assert.Equal(120, CubeText.Read(Web.Asked.First(static a => a["func"] == "uploadNewVoxelMap")["content"])!.Count);
    }

    /// <summary>She has built a street, too, which still stands there.</summary>
    [Fact]
    public async Task Whose_house_the_host_takes_out_of_a_larger_land_has_it_all_the_same()
    {
        await Meet(Meadow);
        var (ground, built) = (World.Create("Cubes").Add<CubeGround>(), BensGame.Document(DocumentKind.Cubes));
        World.Run(7f);
        // The cells 0 to 59 are the house that the host will take, and 60 to 159 the street that
        // he leaves standing.
        Enumerable.Range(0, 160).ToList().ForEach(n => ground.Set(n, 1));
        // Waits for both sides: Ben has to hold the cubes before he can remove some, and her
        // ground has to show them too.
        await Until(() => built.Count == 160 && ground.Cubes.Count == 160);
        await Rest(3f);
        BensGame.Edit(DocumentKind.Cubes, [.. built.All.Where(static e => e.Number < 60).Select(static e => e with { Value = [] })]);
        await Until(() => ground.Cubes.Count == 100);
        await Rest(3f);
        World.Room!.Leave();
        await Until(() => World.Room is null);
        World.Run(1f);
        // One land of 160 is expected, house and street together. A 60 would be the house alone, a
        // 100 only what still stood when she left.
        Assert.Equal([160], LandsKept());
    }

    [Fact]
    public async Task Who_builds_anew_after_the_host_took_all_away_keeps_both_and_nothing_that_they_took_away_themselves()
    {
        await Meet(Meadow);
        var ground = World.First<BuildingGround>()!;
        var built = BensGame.Document(DocumentKind.Things);
        // Each round places a row of 13 and takes one bench away by her own hand, which leaves 12.
        // The rows lie at z = 0 and z = 3, so the second does not cover the places of the first.
        foreach (float side in new[] { 0f, 3f })
        {
            for (int i = 0; i < 13; i++)
            {
                ground.Place(ThingKind.Find("bench")!, ground.Transform.Position + new Vector3(i, 0f, side), Quaternion.Identity);
            }

            // The count is 13 in the second round too, because the host's edit has emptied the
            // document in between.
            await Until(() => built.Count == 13);
            ground.TakeAway(ground.Things.First().Id);
            await Until(() => built.Count == 12);
            await Rest(3f);
            // Only the first row is taken by the host. The second still stands when she leaves.
            if (side == 0f)
            {
                BensGame.Edit(DocumentKind.Things, [.. built.All.Select(static e => e with { Value = [] })]);
                await Until(() => ground.Things.Count == 0);
            }
        }

        World.Room!.Leave();
        await Until(() => GameState.Storage.Files("world-safes").Count > 0);
        // 12 taken by the host and 12 still standing make 24. The two benches she took away
        // herself would make it 26.
        Assert.Equal(24, new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects.Count);
    }

    /// <summary>
    /// With isGone the host has lost part of her work when she returns. Otherwise everything is as
    /// she left it, and no copy may appear.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_comes_back_to_a_host_has_what_is_gone_of_all_that_they_had_left_there(bool isGone)
    {
        await Meet(Meadow);
        var (things, cubes) = (BensGame.Document(DocumentKind.Things), BensGame.Document(DocumentKind.Cubes));
        var (ground, land) = (World.First<BuildingGround>()!, World.Create("Cubes").Add<CubeGround>());
        World.Run(61f);
        ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
        // Ben's own hundred cubes lie at 1000 to 1099, far from her cells 0 to 59, so his part and
        // hers can be cut apart by number.
        BensGame.Edit(DocumentKind.Cubes, Enumerable.Range(1000, 100).Select(static i => new DocumentEntry(i, 0, [2])));
        Enumerable.Range(0, 60).ToList().ForEach(i => land.Set(i, 5));
        await Until(() => things.Count == 14 && cubes.Count == 160 && land.Cubes.Count == 160);
        await Rest(3f);
        // Copies of both documents, taken while the room still exists. Sorting by number puts her
        // 60 cubes first and Ben's 100 after them, and the slices below rely on that.
        DocumentEntry[] built = [.. things.All], put = [.. cubes.All.OrderBy(static c => c.Number)];
        World.Room!.Leave();
        await Until(() => World.First<BuildingGround>() is null && World.Room is null);
        // Leaving alone gives no copy as long as the host still has her work.
        Assert.Empty(GameState.Storage.Files("world-safes"));

        // On another day.
        await Meet(Meadow, () =>
        {
            // Three of her 14 benches are still there in the lossy case.
            BensGame.Edit(DocumentKind.Things, isGone ? built[..3] : built);
            // Leaves out the positions 20 to 59, so 40 of her cubes are missing while her first 20
            // and Ben's 100 remain: 120 in all.
            BensGame.Edit(DocumentKind.Cubes, isGone ? [.. put[..20], .. put[60..]] : put);
        });
        land = World.Create("Cubes").Add<CubeGround>();
        await Until(() => land.Cubes.Count == (isGone ? 120 : 160) && World.First<BuildingGround>()!.Things.Count == (isGone ? 3 : 14));
        // Remembers how many requests there have been, so that the last assertion looks only at
        // uploads from this second visit.
        int asked = Web.Asked.Count;
        World.Run(65f);
        // She gets the 14 benches she had left and not just the 11 that are missing.
        Assert.Equal(isGone ? [14] : [], GameState.Storage.Files("world-safes").Select(static f => new SaveSlots<WorldRecord>("world-safes").Load(f)!.jsonJSONSaveObjects.Count));
        // Likewise 60 and not 40; and Ben's hundred cubes, which would make it 160, stay out of
        // her land.
        Assert.Equal(isGone ? [60] : [], LandsKept(asked));
    }

    /// <summary>
    /// Six ways in which a host may receive her later. Only the last one lets her see her work
    /// again, so it alone expects no copy.
    /// </summary>
    [Theory]
    [InlineData("puts her out")]
    [InlineData("puts her out when her connection is just back")]
    [InlineData("is never there again")]
    [InlineData("is gone with their own server")]
    [InlineData("has another land there")]
    [InlineData("lets her in again")]
    public async Task What_somebody_has_left_with_a_host_is_theirs_if_they_may_never_see_it_again(string host)
    {
        // Her game connects through this cable, which lets the test break her connection by
        // setting IsCut.
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        await Meet(Meadow);
        var (ground, land) = (World.First<BuildingGround>()!, World.Create("Cubes").Add<CubeGround>());
        World.Run(7f);
        ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
        Enumerable.Range(0, 60).ToList().ForEach(i => land.Set(i, 5));
        await Until(() => BensGame.Document(DocumentKind.Things).Count == 14 && BensGame.Document(DocumentKind.Cubes).Count == 60);
        await Rest(3f);
        World.Room!.Leave();
        await Until(() => World.First<BuildingGround>() is null && World.Room is null);
        // Leaving writes a record of what stays with the host. The full paths are needed because
        // the test changes these files directly, past the game's storage.
        string[] left = [.. GameState.Storage.Files("left-with-hosts").Select(static f => GameState.Storage.FullPath($"left-with-hosts/{f}"))];
        // Two records and no copy yet: whatever is found in "world-safes" at the end must come
        // from the second visit.
        Assert.Equal((2, 0), (left.Length, GameState.Storage.Files("world-safes").Count));
        // Makes the records fifteen days old by their write time. This is done in the case where
        // she is let in again as well, so age alone must not hand her a copy.
        Array.ForEach(left, static f => File.SetLastWriteTimeUtc(f, DateTime.UtcNow.AddDays(-15)));

        string room = BensGame.Room!.Name;
        bool isElsewhere = host == "is gone with their own server";
        if (isElsewhere)
        {
            // A server's name and an @ in front of the file name turn the record into one of a
            // host on a different server.
            Array.ForEach(left, static f => File.Move(f, Path.Combine(Path.GetDirectoryName(f)!, "ben.example.org@" + Path.GetFileName(f))));
        }

        if (isElsewhere || host == "is never there again")
        {
            var cleo = await Another("Cleo");
            // The assignment inside the argument also changes the room that she enters below, so
            // in these cases she visits Cleo and not Ben.
            cleo.Create(new RoomSettings(room = Rooms.NewRoomName(), 4) { Properties = new Dictionary<string, object?> { ["map"] = Meadow } });
            await Until(() => cleo.Room is not null);
        }

        if (host == "has another land there")
        {
            bool isLent = false;
            // Marks both the things and the cubes of the room as lent. The test waits for the
            // reply, since she must find the room already changed when she enters.
            var lent = new Dictionary<string, object?> { [RoomKeys.Lent(DocumentKind.Things)] = true, [RoomKeys.Lent(DocumentKind.Cubes)] = true };
            BensGame.ChangeRoom(lent, done: _ => isLent = true);
            await Until(() => isLent);
        }

        // A refused entry fails the test at once with its reason and does not leave it waiting.
        RoomVisit.Instance.Enter(room, null, static why => Assert.Fail($"{why}"));
        await Until(() => World.First<BuildingGround>() is not null && World.Room is not null);
        World.Create("Cubes").Add<CubeGround>();
        await Rest(3f);
        if (host == "puts her out when her connection is just back")
        {
            // Cuts her off just long enough for the game to notice, and puts her out straight
            // after the connection is back, with no game time in between.
            cable.IsCut = true;
            await Until(() => World.Room!.State == ConnectionState.Reconnecting);
            World.Run(2.1f);
            cable.IsCut = false;
            await Until(() => World.Room!.State == ConnectionState.Connected);
        }

        // Both cases that begin with these words end in the same way; they differ only in the
        // broken connection before it.
        if (host.StartsWith("puts her out", StringComparison.Ordinal))
        {
            BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
            await Until(() => World.Room is null);
        }

        World.Run(1f);
        bool isGiven = host != "lets her in again";
        Assert.Equal(isGiven ? [14] : [], GameState.Storage.Files("world-safes").Select(static f => new SaveSlots<WorldRecord>("world-safes").Load(f)!.jsonJSONSaveObjects.Count));

        // On another server nobody knows who of this machine it was.
        int[] lands = isElsewhere ? [60, 60] : isGiven ? [60] : [];
        // The lands are read here from the files that wait for their upload. Sizes are not made
        // distinct, so two lands of 60 count as two.
        Assert.Equal(lands, GameState.Storage.Files("waiting-lands").Select(static f => CubeText.Read(GameState.Storage.ReadText($"waiting-lands/{f}")!)!.Count));
    }

    /// <summary>
    /// Each day she adds 6 benches and 30 cubes, and after three days the host has nothing of it.
    /// She must get the sum, 18 and 90, and not just the share of one day.
    /// </summary>
    [Fact]
    public async Task Who_builds_a_little_each_day_with_a_host_has_all_of_it_when_it_is_gone()
    {
        const int Days = 3, Things = 6, Cubes = 30;
        // These carry the host's documents from one day to the next. Come reads them when it is
        // called, so they have to be set before each call.
        DocumentEntry[] things = [], cubes = [];
        for (int day = 0; day < Days; day++)
        {
            await Come();
            var (ground, land) = (World.First<BuildingGround>()!, World.First<CubeGround>()!);
            // The range goes on where the day before ended: day 1 takes 6 to 11, which puts its
            // benches at x = 3 to 5.5, beside the earlier ones.
            ground.Bring([.. Enumerable.Range(day * Things, Things).Select(i =>
                new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i / 2f, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
            Enumerable.Range(day * Cubes, Cubes).ToList().ForEach(i => land.Set(i, 5));
            var (built, put) = (BensGame.Document(DocumentKind.Things), BensGame.Document(DocumentKind.Cubes));
            // Waits for the sum of the days so far, since the host starts each day with what was
            // there before.
            await Until(() => built.Count == (day + 1) * Things && put.Count == (day + 1) * Cubes);
            await Rest(3f);
            (things, cubes) = ([.. built.All], [.. put.All]);
            World.Room!.Leave();
            await Until(() => World.First<BuildingGround>() is null && World.Room is null);
        }

        Assert.Empty(GameState.Storage.Files("world-safes"));
        (things, cubes) = ([], []);
        // The documents were emptied just above, so the coming visit finds a bare land. Requests
        // from earlier days are left out of the count.
        int asked = Web.Asked.Count;
        await Come();
        World.Run(65f);
        Assert.Equal([Days * Things], GameState.Storage.Files("world-safes").Select(static f => new SaveSlots<WorldRecord>("world-safes").Load(f)!.jsonJSONSaveObjects.Count));
        Assert.Equal([Days * Cubes], LandsKept(asked));

        // Starts a visit with what the two arrays hold at that moment, and returns only when she
        // sees just as many cubes and things. With empty arrays it therefore waits for an empty
        // land.
        async Task Come()
        {
            await Meet(Meadow, () =>
            {
                BensGame.Edit(DocumentKind.Things, things);
                BensGame.Edit(DocumentKind.Cubes, cubes);
            });
            var land = World.Create("Cubes").Add<CubeGround>();
            await Until(() => land.Cubes.Count == cubes.Length && World.First<BuildingGround>()!.Things.Count == things.Length);
        }
    }

    /// <param name="each">So many of them the host heaps up before each of her short visits.</param>
    /// <param name="clears">Whether she takes the heap away before she goes.</param>
    [Theory]
    [InlineData(14, false)]
    [InlineData(7, false)]
    [InlineData(14, true)]
    public async Task Who_only_looks_in_where_the_host_has_heaped_up_what_they_had_built_has_it_all_the_same(int each, bool clears)
    {
        // The loop below makes one visit if each is 14 and two if it is 7, in which case the
        // entries 0 to 6 are heaped up before the first and 7 to 13 before the second.
        await Meet(Meadow);
        var (ground, built) = (World.First<BuildingGround>()!, BensGame.Document(DocumentKind.Things));
        World.Run(7f);
        ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
        await Until(() => built.Count == 14);
        // Taken before the host touches anything, so it holds the benches at the places where she
        // put them.
        DocumentEntry[] all = [.. built.All];
        for (int heaped = 0; heaped < 14; heaped += each)
        {
            await ComeBack(7f, all[heaped..(heaped + each)]);
        }

        if (clears)
        {
            ground = World.First<BuildingGround>()!;
            // Taking away changes the list of things, so the ids are collected first.
            ground.TakeAway([.. ground.Things.Select(static t => t.Id)]);
            await Until(() => built.Count == 0);
        }

        // A last and longer visit, before which the host changes nothing. The copy is expected
        // after this one.
        await ComeBack(65f);
        var kept = new SaveSlots<WorldRecord>("world-safes").Load(Assert.Single(GameState.Storage.Files("world-safes")))!;
        // As heaped benches share one x, 14 different positions prove that the places are those
        // from before the heaping.
        Assert.Equal(14, kept.jsonJSONSaveObjects.DistinctBy(static t => t.pos.x).Count());

        // Leaves, lets the host heap up the given entries while she is away, and enters the same
        // room again for so many seconds. Rest comes first because it needs the room she is still
        // in.
        async Task ComeBack(float stays, params DocumentEntry[] heaped)
        {
            await Rest(3f);
            World.Room!.Leave();
            await Until(() => World.First<BuildingGround>() is null && World.Room is null);
            bool isDone = false;
            BensGame.Edit(DocumentKind.Things, [.. heaped.Select(static e => e with { Value = Heaped(e.Value) })], _ => isDone = true);
            // With nothing to heap up, the test does not depend on an empty edit being answered.
            await Until(() => isDone || heaped.Length == 0);
            RoomVisit.Instance.Enter(BensGame.Room!.Name, null, static why => Assert.Fail($"{why}"));
            // Without a ground the left side is null and equals no number, so this also waits for
            // the scene to load.
            await Until(() => World.First<BuildingGround>()?.Things.Count == built.Count);
            World.Run(stays);
        }
    }

    /// <summary>
    /// The first visit builds, the second takes it down and builds anew, the third only looks. What
    /// is missing went by her own hand, so neither things nor land may come back as a copy.
    /// </summary>
    [Fact]
    public async Task Who_comes_back_to_a_host_and_builds_their_own_house_anew_has_no_copy_of_the_first_one()
    {
        await Meet(Meadow);
        var (things, cubes) = (BensGame.Document(DocumentKind.Things), BensGame.Document(DocumentKind.Cubes));
        int asked = Web.Asked.Count;
        for (int visit = 0; visit < 3; visit++)
        {
            var (ground, land) = (World.First<BuildingGround>()!, World.Create("Cubes").Add<CubeGround>());
            // She must see what the host has before she goes on. Otherwise the second visit would
            // have nothing to take away.
            await Until(() => ground.Things.Count == things.Count && land.Cubes.Count == cubes.Count);
            World.Run(65f);
            if (visit == 0)
            {
                ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
                    new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
                Enumerable.Range(0, 60).ToList().ForEach(i => land.Set(i, 5));
                await Until(() => things.Count == 14 && cubes.Count == 60);
            }
            else if (visit == 1)
            {
                ground.TakeAway([.. ground.Things.Select(static t => t.Id)]);
                // A cube of 0 empties the cell. Of her 60 cells 35 to 59 remain, which is 25; the
                // next step fills 0 to 29 with another cube and makes it 55.
                Enumerable.Range(0, 35).ToList().ForEach(i => land.Set(i, 0));
                await Until(() => things.Count == 0 && cubes.Count == 25);
                Enumerable.Range(0, 30).ToList().ForEach(i => land.Set(i, 8));
                await Until(() => cubes.Count == 55);
            }

            await Rest(3f);
            World.Room!.Leave();
            await Until(() => World.First<BuildingGround>() is null && World.Room is null);
            RoomVisit.Instance.Enter(BensGame.Room!.Name, null, static why => Assert.Fail($"{why}"));
            // Two avatars, hers and Ben's, show that she has arrived again.
            await Until(() => World.All<Avatar>().Count == 2);
        }

        Assert.Empty(GameState.Storage.Files("world-safes"));
        Assert.DoesNotContain(Web.Asked.Skip(asked), static a => a["func"] == "uploadNewVoxelMap");
    }

    /// <summary>
    /// Eleven of 48 benches are moved and none is removed. A friend who tidies up must not be taken
    /// for a host who destroys her work.
    /// </summary>
    [Fact]
    public async Task Who_builds_much_with_a_friend_has_no_copy_of_it_because_the_friend_moves_some()
    {
        await Meet(Meadow);
        var (ground, built) = (World.First<BuildingGround>()!, BensGame.Document(DocumentKind.Things));
        // Twelve to a row: bench 13 stands at x = 1, z = 1. The rows end at z = 3, so the moved
        // ones at z = 9 cannot be mistaken for others.
        ground.Bring([.. Enumerable.Range(0, 48).Select(i =>
            new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i % 12, 0f, i / 12), Quaternion.Identity, Vector3.One), ground.Builder))]);
        await Until(() => built.Count == 48);
        await Rest(3f);
        var aside = new Form(new Vector3(0f, 0f, 9f), Quaternion.Identity, Vector3.One);
        // Rewrites only the place. Id and maker stay, so the benches are still hers.
        BensGame.Edit(DocumentKind.Things, [.. built.All.Take(11).Select(e =>
            e with { Value = Encoding.UTF8.GetBytes((PlacedThing.Read(Encoding.UTF8.GetString(e.Value))! with { Form = aside }).ToText()) })]);
        await Until(() => ground.Things.Count(static t => t.Form.Place.Z > 8f) == 11);
        await Rest(3f);
        World.Room!.Leave();
        await Until(() => World.First<BuildingGround>() is null);
        Assert.Empty(GameState.Storage.Files("world-safes"));
    }

    /// <summary>
    /// The number kept serves twice: as the count of draft files while she is there, and as the
    /// count of worlds after she has left. It is 0 only where the host is there and has taken her
    /// things.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0)]
    [InlineData(false, false, 1)]
    [InlineData(true, true, 1)]
    public async Task Who_leaves_something_new_where_no_host_keeps_it_has_it_among_their_worlds(bool isHostThere, bool isTooHeavy, int kept)
    {
        await Meet(Meadow);
        World.Run(7f);
        var ground = World.First<BuildingGround>()!;
        // In the heavy case two more players join, so that four are in the room when she builds.
        foreach (string name in isTooHeavy ? ["Cleo", "Dan"] : Array.Empty<string>())
        {
            (await Another(name)).Join(BensGame.Room!.Name);
            await Until(() => World.Room!.Players.Any(p => p.Name == name));
        }

        bool isRefused = false;
        // Listens before anything is built, since the notice could otherwise pass unheard. The
        // flag stays set once it is.
        World.Interface.Noticed += news => isRefused |= news.StartsWith("Only you see", StringComparison.Ordinal);
        var kind = ThingKind.Find(isTooHeavy ? "lighthouse" : "bench")!;
        ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
            new PlacedThing(PlacedThing.NewId(), kind, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
        // Where the things are too heavy, the notice is waited for instead of the host's document,
        // which is not expected to fill.
        await Until(() => isTooHeavy ? isRefused : BensGame.Document(DocumentKind.Things).Count == 14);
        if (!isHostThere)
        {
            BensGame.Leave();
            await Until(() => World.Room!.Players.Count == 1);
        }

        await Rest(3f);
        await Until(() => GameState.Storage.Files(Draft).Count == kept);
        // Has to be read before she leaves, as leaving removes the draft. It is null where there
        // was none, and then the second half is skipped.
        string? draft = GameState.Storage.ReadText($"{Draft}/things");
        World.Room!.Leave();
        await Until(() => World.First<BuildingGround>() is null && GameState.Storage.Files(Draft).Count == 0);
        Assert.Equal(kept, GameState.Storage.Files("world-safes").Count);
        if (draft is not null)
        {
            // The same after a power cut, which leaves the draft where it was.
            GameState.Storage.Delete("world-safes/" + GameState.Storage.Files("world-safes").Single());
            // Puts the draft back as if she had not left properly, after the copy from leaving was
            // deleted; what is found below must then be made from the draft.
            GameState.Storage.WriteText($"{Draft}/things", draft);
            // Destroys the object that looks after the draft, so that a new one has to find the
            // file as after a fresh start.
            GuestsDraft.Instance.Object.Destroy();
            World.Run(0.1f);
            // Fetching the instance is the step under test: the assertion follows at once, without
            // any game time, so the copy has to be made by then.
            _ = GuestsDraft.Instance;
            Assert.Equal(14, new SaveSlots<WorldRecord>("world-safes").Load(GameState.Storage.Files("world-safes").Single())!.jsonJSONSaveObjects.Count);
        }
    }

    [Fact]
    public async Task Who_builds_anew_without_the_host_what_they_had_built_there_has_the_new_one()
    {
        await Meet(Meadow);
        var (ground, land) = (World.First<BuildingGround>()!, World.Create("Cubes").Add<CubeGround>());
        World.Run(0.1f);
        Build(0);
        await Until(() => BensGame.Document(DocumentKind.Things).Count == 14 && land.Cubes.Count == 60);
        World.Run(7f);
        BensGame.Leave();
        await Until(() => World.Room!.Players.Count == 1);
        // From here she works alone: she takes down the first building and makes a new one, with
        // benches in the same places but new ids, and cubes at 100 to 159 instead of 0 to 59.
        ground.TakeAway([.. ground.Things.Select(static t => t.Id)]);
        Enumerable.Range(0, 60).ToList().ForEach(i => land.Set(i, 0));
        Build(100);
        // There are 60 cubes before and after the change, so the count alone would hold too early.
        // The empty cell 0 shows that the old ones are gone.
        await Until(() => land.Cubes.Count == 60 && land.Cubes[0] == 0);
        await Rest(3f);
        World.Room!.Leave();
        await Until(() => World.First<BuildingGround>() is null && World.Room is null);
        Assert.Single(GameState.Storage.Files("world-safes"));
        // A land with the old and the new cubes together would have 120.
        await Until(() => LandsKept().SequenceEqual([60]));

        void Build(int from)
        {
            ground.Bring([.. Enumerable.Range(0, 14).Select(i =>
                new PlacedThing(PlacedThing.NewId(), ThingKind.Find("bench")!, new Form(new Vector3(i, 0f, 0f), Quaternion.Identity, Vector3.One), ground.Builder))]);
            Enumerable.Range(from, 60).ToList().ForEach(i => land.Set(i, 5));
        }
    }

    /// <summary>A mean host hides a sign where it is hardly seen, and complains about it when she plays on that land with others.</summary>
    [Fact]
    public async Task Who_is_put_out_and_has_the_land_is_not_said_to_have_built_what_the_host_has()
    {
        await Meet(Meadow);
        // Ben's thirty cubes at 1000 to 1029 stand apart from her sixty, so both can be told by
        // their maker in the land she is given.
        BensGame.Edit(DocumentKind.Cubes, Enumerable.Range(1000, 30).Select(static i => new DocumentEntry(i, 0, [5])));
        var ground = World.Create("Cubes").Add<CubeGround>();
        await Until(() => ground.Cubes.Count == 30);
        Enumerable.Range(0, 60).ToList().ForEach(n => ground.Set(n, 1));
        await Until(() => ground.Cubes.Count == 90);
        await Rest(3f);
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        await Until(() => Web.Asked.Exists(static a => a["func"] == "uploadNewVoxelMap"));
        var land = CubeText.Read(Web.Asked.First(static a => a["func"] == "uploadNewVoxelMap")["content"])!;
        // She gets the whole land of 90 cubes, but Ben's thirty keep his account number while hers
        // have the maker 0. Order sorts the pairs by maker, which puts hers first.
        Assert.Equal([(0L, 60), (BensGame.Me!.Account, 30)], land.CountBy(static c => c.Maker).Select(static m => (m.Key, m.Value)).Order());
    }

    [Fact]
    public async Task Who_is_put_out_has_the_land_on_which_they_built_much_as_soon_as_the_server_takes_it()
    {
        await Meet(Meadow);
        var ground = World.Create("Cubes").Add<CubeGround>();
        World.Run(0.1f);
        for (int i = 0; i < 40; i++)
        {
            ground.Set(i, 5);
        }

        await Until(() => ground.Cubes.Count == 40);
        await Rest(3f);
        BensGame.PutOut(BensGame.Players.Single(static p => p.Name == "Ann"));
        // This first upload gets no success reply from the test. Only after it does the server
        // begin to answer with OK.
        await Until(() => Web.Asked.Exists(static a => a["func"] == "uploadNewVoxelMap"));
        (Web.Replies["uploadNewVoxelMap"], int before) = ("OK†1", Web.Asked.Count);
        World.Run(100f);
        // Exactly one more upload: the land is sent again after the failure, and no more once it
        // has been accepted.
        Assert.Single(Web.Asked.Skip(before), static a => a["func"] == "uploadNewVoxelMap");
        Assert.Equal(40, CubeText.Read(Web.Asked.First(static a => a["func"] == "uploadNewVoxelMap")["content"])!.Count);
    }

    /// <summary>
    /// With isHost the host takes the cubes away and both lands must be kept. Without it she clears
    /// them herself, and nothing may be kept.
    /// </summary>
    [Theory]
    [InlineData(false, 3f)]
    [InlineData(true, 3f)]
    [InlineData(true, 65f)]
    public async Task Who_builds_a_smaller_land_in_the_place_of_the_first_one_keeps_both_if_the_host_takes_them_away(bool isHost, float pause)
    {
        await Meet(Meadow);
        var (ground, built) = (World.Create("Cubes").Add<CubeGround>(), BensGame.Document(DocumentKind.Cubes));
        World.Run(0.1f);
        // The two lands differ in size and in cube, 60 / 15 = 4 and 45 / 15 = 3, so the second
        // cannot pass for a part of the first.
        foreach (int count in new[] { 60, 45 })
        {
            // A guest's hands take a while for so many.
            for (; built.Count < count; await Rest(0.5f))
            {
                // Sets only the cells that have not reached the host yet. Each round must bring at
                // least one more before the next, until the count is complete.
                Array.ForEach([.. Enumerable.Range(0, count).Where(i => built[i] is null)], i => ground.Set(i, (byte)(count / 15)));
                int before = built.Count;
                await Until(() => built.Count > before);
            }

            await Until(() => ground.Cubes.Count == count);
            await Rest(3f);
            // Runs only where she clears the land herself, again in rounds. The host's edit after
            // it then has nothing left to remove.
            for (; !isHost && built.Count > 0; await Rest(0.5f))
            {
                Array.ForEach([.. built.All], e => ground.Set((int)e.Number, 0));
                int before = built.Count;
                await Until(() => built.Count < before);
            }

            BensGame.Edit(DocumentKind.Cubes, [.. built.All.Select(static e => e with { Value = [] })]);
            await Until(() => ground.Cubes.Count == 0 && built.Count == 0);
            World.Run(pause);
        }

        World.Room!.Leave();
        await Until(() => World.Room is null);
        World.Run(1f);
        // From now on uploads succeed, and the hundred seconds give both lands time to be sent.
        Web.Replies["uploadNewVoxelMap"] = "OK†1";
        World.Run(100f);
        Assert.Equal(isHost ? [45, 60] : [], LandsKept().Order());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_a_guest_has_built_until_their_connection_broke_and_since_then_is_one_land_however_they_go(bool waits)
    {
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        await Meet(Meadow);
        var ground = World.Create("Cubes").Add<CubeGround>();
        await Rest(7f);
        Build(0);
        await Until(() => BensGame.Document(DocumentKind.Cubes).Count == 20);
        await Rest(3f);
        cable.IsCut = true;
        await Until(() => World.Room!.State == ConnectionState.Reconnecting);
        // These cells, 20 to 39, are built while she is cut off, after the first twenty have
        // reached the host.
        Build(20);
        await Rest(3f);
        if (waits)
        {
            // With no patience left the game gives up the connection by itself; in the other case
            // she walks out through the exit.
            World.Room!.Patience = 0;
        }
        else
        {
            MapExit.Instance.Leave();
        }

        await Until(static () => RoomVisit.Instance.Client is null);
        Web.Replies["uploadNewVoxelMap"] = "OK†1";
        World.Run(100f);
        // One land of 40: an upload of only the first or only the later half would appear as a 20.
        Assert.Equal([40], LandsKept());

        void Build(int from)
        {
            for (int i = from; i < from + 20; i++)
            {
                ground.Set(i, 5);
            }
        }
    }

    /// <summary>
    /// She never leaves here. The draft has to grow to all 120 cubes while she is still in the
    /// room.
    /// </summary>
    [Fact]
    public async Task A_land_that_no_host_keeps_is_written_down_while_it_is_built()
    {
        await Meet(Meadow);
        World.Run(7f);
        var ground = World.Create("Cubes").Add<CubeGround>();
        BensGame.Leave();
        await Until(() => World.Room!.Players.Count == 1);
        for (int i = 0; i < 120; i++)
        {
            ground.Set(i, 5);
        }

        // A missing file gives null, which does not match the pattern, so the test just waits on.
        await Until(() => GameState.Storage.ReadText($"{Draft}/land") is { } land && CubeText.Read(land)!.Count == 120);
    }

    [Fact]
    public async Task Who_goes_on_without_the_host_has_their_own_land_there_and_apart_from_it_what_they_built_without_a_connection()
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        // Her own land at home: the cells 0 to 49 with cube 1. It has to be stored before the map
        // opens.
        GameState.Storage.WriteText(
            ServerFiles.Own($"cubes/{AllStaticMemberVariable.SCENE_GIRL_QZ_VOXEL}.txt"), CubeText.Write(Enumerable.Range(0, 50).Select(static i => new DocumentEntry(i, 0, [1]))));
        await Meet(CubeLand);
        // Set after the meeting, because her account number is known only once she is in a room.
        Web.Replies["getBasicInformationV3"] = $$"""{"userName":"Ann","loyalty":"3","accountNumber":{{World.Room!.Me!.Account}}}""";
        BensGame.Leave();
        await Until(() => World.Room!.Players.Count == 1);
        // The callback runs while the server is away, so the forty cubes are set without a
        // connection.
        await Rooms.Restart(async () =>
        {
            await Until(() => World.Room!.State == ConnectionState.Reconnecting);
            for (int i = 0; i < 40; i++)
            {
                World.First<CubeGround>()!.Set(i, 3);
            }
        });

        Rooms.Options.KeepNames = TimeSpan.Zero;
        await Until(() => World.Interface.Find("yes") is not null);
        World.Run(1.1f);
        World.Interface.Click("yes");
        await Until(() => World.First<CubeGround>() is { IsHome: true, IsCreators: true, Cubes.Count: > 0 });
        // Her cubes built offline lie on cells that the home land fills too, so the count would be
        // 50 even if they got mixed in. The highest cube shows it: it would then be 3 and not 1.
        Assert.Equal((50, 1), (World.First<CubeGround>()!.Cubes.Count, World.First<CubeGround>()!.Cubes.All.Max(static c => c.Cube)));
        await Until(() => LandsKept().SequenceEqual([40]));
    }

    /// <param name="isHostBack">Whether the host opens the room again while the guest waits for it, or a friend has gone on without them.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_a_guest_built_without_a_connection_comes_into_the_hosts_room_and_never_into_that_of_a_friend(bool isHostBack)
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        Web.Replies["getBasicInformationV3"] = """{"userName":"Ann"}""";
        using var cable = new Cable(Rooms.Address);
        GameState.ServerAddress = cable.Address;
        await Meet(CubeLand);
        string room = World.Room!.Room!.Name;
        // The options belong to the server that the tests share, so the usual values are kept here
        // and put back before the last assertion.
        var usual = (Rooms.Options.KeepPlace, Rooms.Options.KeepNames);
        Rooms.Options.KeepPlace = TimeSpan.Zero;
        Rooms.Options.KeepNames = isHostBack ? TimeSpan.MaxValue : TimeSpan.Zero;
        cable.IsCut = true;
        // Waits for both sides: her game is trying to reconnect, and Ben no longer has her among
        // his players.
        await Until(() => World.Room!.State == ConnectionState.Reconnecting && BensGame.Players.Count == 1);
        // Cell 70 is the one built without a connection. Where it turns up in the end is what the
        // test is about.
        World.First<CubeGround>()!.Set(70, 3);
        BensGame.Leave();
        var cleo = await Another("Cleo");
        if (!isHostBack)
        {
            Open(cleo, HarmlessTitle.InPlaceOf(room));
            await Until(() => cleo.Room is not null);
        }

        // The first click comes too early.
        var (isTooEarly, isWaiting) = (false, false);
        World.Interface.Noticed += news => isTooEarly |= news == Reasons.Of(RoomRefusal.NotConnected);
        World.Interface.Noticed += news => isWaiting |= news.StartsWith("Its host may come back first", StringComparison.Ordinal);
        // Makes her game give up soon, so that it asks whether to go on.
        World.Room!.Patience = 2;
        await Until(() => World.Interface.Find("yes") is not null);
        World.Run(1.1f);
        World.Interface.Click("yes");
        await Until(() => isTooEarly);

        // A busy machine needs a while to connect.
        RoomVisit.Instance.Client?.Patience = 60d;
        // Mended only after the early click was refused, so that the second one can get through.
        cable.IsCut = false;
        World.Run(1.2f);
        World.Interface.Click("yes");
        if (isHostBack)
        {
            // Ben opens the room again only once she has been told to wait for him; otherwise she
            // might just walk into an open room.
            await Until(() => isWaiting);
            Open(BensGame, room);
        }

        var host = isHostBack ? BensGame : cleo;
        await Until(() => host.Players.Count == 2 && World.Room is { State: ConnectionState.Connected } && World.First<CubeGround>() is not null);
        World.Run(0.5f);
        // Cell 71 is set after she is connected and serves as a mark in time: once it has arrived,
        // a missing cell 70 means that it was held back and not merely late.
        World.First<CubeGround>()!.Set(71, 3);
        await Until(() => host.Document(DocumentKind.Cubes)[71] is not null);
        (Rooms.Options.KeepPlace, Rooms.Options.KeepNames) = usual;
        Assert.Equal(isHostBack, host.Document(DocumentKind.Cubes)[70] is not null);

        static void Open(RoomsClient who, string room) =>
            who.Create(new RoomSettings(room, 4) { Properties = new Dictionary<string, object?> { [RoomKeys.Map] = CubeLand } });
    }

    /// <summary>
    /// Turns an entry's bytes into those of the same thing at the origin, unturned and at its usual
    /// size. Id and maker stay, so it still goes under its old number. The bytes have to hold a
    /// readable thing, so it is not for entries whose value was emptied.
    /// </summary>
    private static byte[] Heaped(byte[] thing)
    {
        var told = PlacedThing.Read(Encoding.UTF8.GetString(thing))!;
        return Encoding.UTF8.GetBytes((told with { Form = new(default, Quaternion.Identity, Vector3.One) }).ToText());
    }

    /// <summary>So many seconds go by in Ann's game. They are over at once, so before that it hears all that Ben's has heard, however busy the machine is.</summary>
    private async Task Rest(float seconds)
    {
        // Compares the two games only while both are in the same room. If Ben has left or she
        // visits somebody else, their documents need not ever agree, and the wait would not end.
        // Ann has to be in a room, so this must be called before she leaves.
        await Until(() => BensGame.Room?.Name != World.Room!.Room!.Name || Told(World.Room!).SetEquals(Told(BensGame)));
        World.Run(seconds);

        // Writes each entry as text, since byte arrays with equal contents are not equal as
        // objects. As sets, the two sides may hold their entries in different order.
        static HashSet<string> Told(RoomsClient game) => [.. game.Document(DocumentKind.Things).All.Concat(game.Document(DocumentKind.Cubes).All)
            .Select(static e => $"{e.Number} {e.Maker} {Convert.ToHexString(e.Value)}")];
    }

    /// <summary>How many cubes each land has that the game wanted to keep online since so many requests.</summary>
    private IEnumerable<int> LandsKept(int since = 0) =>
        Web.Asked.Skip(since).Where(static a => a["func"] == "uploadNewVoxelMap").Select(static a => CubeText.Read(a["content"])!.Count).Distinct();
}
