/*
 * Plays the everyday requests of the game against the running test server: spins, play days,
 * counted events, avatars, looks, creations, back-ups, files and missions. Each test that needs a
 * player makes its own with NewPlayer and passes the returned device string along with its
 * requests, so tests can share one server and database. Replies are texts whose parts are
 * separated by "†", or JSON. Where a state can't be reached quickly by requests, a test changes
 * the player or the database directly and then lets the server react to the next request.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Kobura.Protocol;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.SmallAvatars;
using Kobura.Server.Web;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class PlayTests(WebFixture web) : IClassFixture<WebFixture>
{
    /// <summary>
    /// Tests compare what the server returns with this exact text. It is therefore rewritten once
    /// in advance, and the server's own rewriting must leave it unchanged. The split drops the part
    /// before the comma, so that only the Base64 text remains.
    /// </summary>
    private static readonly string Picture = Pictures.Rewrite(new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1], Pictures.MostBase64Characters);

    private static readonly (string, string) Outfit = ("kind", "outfit");

    [Fact]
    public async Task A_spin_is_paid_and_its_prize_is_drawn_by_the_server()
    {
        string device = await web.NewPlayer();
        // No spin has been drawn yet, so a slot named by the client wins nothing.
        Assert.Equal("NOT_ENOUGH_SPINS†", await web.Ask(device, "unlockSpin", ("wheel", "24"), ("hash", "forged")));

        string[] drawn = (await web.Ask(device, "spinWheel")).Split('†');
        Assert.Equal(["OK", "0", "1"], [drawn[0], drawn[2], drawn[3]]);
        int slot = int.Parse(drawn[1], CultureInfo.InvariantCulture);
        string[] slots = (await web.Ask(device, "getSpins")).Split('†');
        // Slots are numbered from 1 but the array starts at 0: slot 5 is slots[4]. Exactly one
        // slot may be marked.
        Assert.Equal(("1", 1), (slots[slot - 1], slots.Count(static s => s == "1")));

        Assert.EndsWith("won: " + Protocol.Economy.WheelSlot.All[slot - 1].Amount, await web.Ask(device, "getUntoldPrize"), StringComparison.Ordinal);
        // The first request told the prize, so the second has nothing left to tell.
        Assert.Equal("OK†", await web.Ask(device, "getUntoldPrize"));
        // Picks a slot that certainly wasn't drawn: 2 if slot 1 was drawn, otherwise 1. The wrong
        // slot is tried before the right one, while the prize is still open.
        Assert.Equal("FAIL", await web.Ask(device, "unlockSpin", ("wheel", slot == 1 ? "2" : "1")));
        Assert.Equal("OK", await web.Ask(device, "unlockSpin", ("wheel", drawn[1])));
        // The new player's only spin was used up by the draw above.
        Assert.Equal("NOT_ENOUGH_SPINS†", await web.Ask(device, "spinWheel"));
    }

    [Fact]
    public async Task Simultaneous_requests_cant_use_one_spin_twice()
    {
        string device = await web.NewPlayer();
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 8).Select(_ => web.Ask(device, "spinWheel")));
        // A new player has one spin, so exactly one of the eight replies may be a success,
        // whichever request comes first.
        Assert.Single(replies, static r => r.StartsWith("OK", StringComparison.Ordinal));
    }

    [Fact]
    public async Task Play_days_make_a_streak_and_bring_spins()
    {
        string device = await web.NewPlayer();
        // Sets the last play day back by one and leaves six days of streak, ten days in all and no
        // spins, so the next request counts as the seventh day in a row.
        await web.Change(device, static p => (p.LastDay, p.PlayStreak, p.PlayStreakRecord, p.DaysPlayed, p.Spins) = (p.LastDay - 1, 6, 6, 10, 0));
        // Asking for the profile is also what makes the server count the new day, so it has to
        // come before Days.
        Assert.Equal("1", (await web.Profile(device)).GetProperty("lastTimePlayed").GetString());
        // The order is streak, total days, spins. This day brings three spins, the later ones in
        // this test one each.
        Assert.Equal((7, 11, 3), await Days());

        // Days that are two apart in UTC can be successive days for the player.
        await web.Change(device, static p => p.LastDay -= 2);
        await web.Profile(device);
        Assert.Equal((8, 12, 4), await Days());

        // Two days back again, but now the streak clock has run out as well. That is the only
        // difference from the step before, and it makes the streak start again at 1, while total
        // days and spins go on growing.
        await web.Change(device, static (p, db) => (p.LastDay, db.Set<Clock>().Single(c => c.PlayerId == p.Id && c.Name == PlayDays.StreakClock).Ends) = (p.LastDay - 2, default));
        await web.Profile(device);
        Assert.Equal((1, 13, 5), await Days());

        async Task<(int, int, int)> Days()
        {
            var data = JsonDocument.Parse(await web.Ask(device, "getIData")).RootElement;
            return (data.GetProperty("RawPlayStreak").GetInt32(), data.GetProperty("RawTotal").GetInt32(), data.GetProperty("SpinsLeft").GetInt32());
        }
    }

    [Fact]
    public async Task Events_are_counted_up_to_a_rate_limit_and_reveal_secrets()
    {
        string device = await web.NewPlayer();
        Assert.Equal("NONE", await web.Ask(device, "getSecrets"));
        await Task.WhenAll(Enumerable.Range(0, 12).Select(_ => web.Ask(device, "incrementHighFive")));
        // Both groups are sent at once, but the limit differs by event: all twelve high fives are
        // counted, while only one of the twelve maze events gets through.
        string[] replies = await Task.WhenAll(Enumerable.Range(0, 12).Select(_ => web.Ask(device, "incrementMazeRunners")));

        // The request to try again is in the last part of a reply, hence the index from the end.
        Assert.Equal(11, replies.Count(static r => TryAgain.Is(r.Split('†')[^1])));
        Assert.Equal("CAPE", await web.Ask(device, "getSecrets"));

        using var scope = web.Server.Services.CreateScope();
        var counters = scope.ServiceProvider.GetRequiredService<KoburaDb>().Counters;
        string name = await web.Name(device);
        long id = await Id(name);
        // Sorted by name, the high fives come before the maze events. The refused requests must
        // have left no trace in the second value.
        Assert.Equal([12, 1], await counters.Where(c => c.PlayerId == id).OrderBy(static c => c.Name).Select(static c => c.Value).ToListAsync());
    }

    [Fact]
    public async Task A_picture_and_its_frame_change_independently()
    {
        string device = await web.NewPlayer();
        Assert.Equal("EMPTY", await web.Ask(device, "getMyAvatar2"));
        await web.Ask(device, "uploadAvatarFrame", ("frameNo", "12"));
        // The frame is kept even though there is no picture yet; the picture's part of the reply
        // is just empty.
        Assert.Equal("OK†††12", await web.Ask(device, "getMyAvatar2"));
        await web.Ask(device, "uploadAvatar", ("avatarbase64", Picture), ("idle", "0"));
        await web.Ask(device, "uploadAvatarFrame", ("frameNo", "50"));
        // Uploading a picture leaves the frame alone, and the request for frame 50 has no effect,
        // so 12 is still there.
        Assert.Equal($"OK†{Picture}††12", await web.Ask(device, "getMyAvatar2"));
    }

    [Fact]
    public async Task Players_see_each_others_outfits_and_borrow_them()
    {
        string device = await web.NewPlayer();
        string own = Look("LENSE_PURPLE"), theirs = Look("LENSE_BROWN");
        Assert.Equal("OK", await web.Ask(device, "addEquipment", ("equipment", own)));
        Assert.StartsWith("FAIL", await web.Ask(device, "addEquipment", ("equipment", "{}")));
        string other = await web.NewPlayer();
        // A look also reaches the server with this regular report, not only through addEquipment.
        await web.Ask(other, "inserHighscoreQZ", ("last_seen", "Lobby"), ("equipment", theirs));
        string[] got = await Task.WhenAll(Enumerable.Range(0, 10).Select(_ => web.Ask(device, "getRandomOutfit")));
        // The choice is random, so ten replies are checked. Other tests of this class share the
        // server and may have left looks too, so the test only demands that a player never gets
        // their own look, not that the reply is this one.
        Assert.All(got, reply => Assert.True(reply.StartsWith("OK†") && reply != "OK†" + own));

        // The name is sent in capitals, so it has to be found regardless of case.
        Assert.Equal(own, await web.Ask(other, "getEquipment", ("user_name", (await web.Name(device)).ToUpperInvariant())));
        Assert.Equal("", await web.Ask(other, "getEquipment", ("user_name", "Nobody at all")));

        static string Look(string eyes) => Convert.ToBase64String(Encoding.UTF8.GetBytes($$"""{"lense_KEY":"{{eyes}}"}"""));
    }

    [Fact]
    public async Task Three_places_for_looks_are_free_and_runes_open_the_others()
    {
        string device = await web.NewPlayer();
        string look = Convert.ToBase64String("""{"lense_KEY":"LENSE_BLUE"}"""u8);
        (string, string)[] worn = [("equipment", look), ("avatar", Picture)];
        Assert.Equal("OK", await Keep("3"));
        // The same slot can be filled again, as long as the request doesn't claim that it is
        // empty.
        Assert.Equal("OK", await Keep("3"));

        // The game believes that this slot is empty, but another machine has put a look there.
        Assert.StartsWith("FAIL", await web.Ask(device, "copyCurrentAvatarToSlot", [("slot", "3"), ("empty", "1"), .. worn]));
        // Slot 4 is the first that isn't free. The refusal must come before the runes are added
        // below, after which the same request succeeds.
        Assert.Equal("FAIL†You need at least 3 Runes", await Keep("4"));
        long id = await Id(await web.Name(device));
        using (var scope = web.Server.Services.CreateScope())
        {
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            // Three separate possessions with the keys 1 to 3, which is just the number that slot
            // 4 asks for.
            db.Possessions.AddRange(Enumerable.Range(1, 3).Select(i => new Possession { PlayerId = id, Kind = Possession.Rune, Key = i.ToString(CultureInfo.InvariantCulture) }));
            await db.SaveChangesAsync();
        }

        Assert.Equal("OK", await Keep("4"));
        // After splitting, the index is the slot number: 1 and 2 are empty, 3 and 4 hold the
        // picture, and 5 to 9 are empty.
        Assert.Equal($"OK†††{Picture}†{Picture}†††††", await web.Ask(device, "get3AvatarSlotsV2"));
        Assert.Equal("OK†" + look, await web.Ask(device, "useAvatarFromSlot", ("slot", "4")));

        string other = await web.NewPlayer();
        var page = JsonSerializer.Deserialize<PlayerProfile>(await web.Ask(other, "getWallboard", ("player", id.ToString(CultureInfo.InvariantCulture))))!;
        // The two kept looks appear on the player's page, and another player can fetch each by its
        // id.
        Assert.Equal(
            ["OK†" + look, "OK†" + look],
            await Task.WhenAll(page.Looks.Select(l => web.Ask(other, "getKeptLook", ("id", l.Id.ToString(CultureInfo.InvariantCulture))))));
        // Nothing was ever put in slot 5.
        Assert.StartsWith("FAIL", await web.Ask(device, "useAvatarFromSlot", ("slot", "5")));

        Task<string> Keep(string slot) => web.Ask(device, "copyCurrentAvatarToSlot", [("slot", slot), .. worn]);
    }

    [Fact]
    public async Task Each_new_partner_counts_once_for_runes()
    {
        string device = await web.NewPlayer();
        string[] partners = [await web.NewPlayer(), await web.NewPlayer(), await web.NewPlayer()];
        foreach (string partner in partners)
        {
            (string, string)[] hug = [("user_name_her", await web.Name(partner)), ("user_action", "HUG")];
            // The array's elements are awaited from left to right, so the second scan starts only
            // after the first was answered, and it is the repeated one that is refused.
            Assert.Equal(["UNIQUE_SCAN", "ERROR_7007"], [await web.Ask(device, "scanUnique", hug), await web.Ask(device, "scanUnique", hug)]);
        }

        // The task is found by its wording, so a change to that text on the server breaks this
        // search.
        var task = JsonDocument.Parse(await web.Ask(device, "getRuneTasks")).RootElement.GetProperty("tasks").EnumerateArray()
            .First(static t => t.GetProperty("Text").GetString()!.Contains("different players", StringComparison.Ordinal));
        // Six scans were sent, but only the first with each of the three partners counts.
        Assert.Equal(3, task.GetProperty("Done").GetInt32());
    }

    [Fact]
    public async Task Only_valid_pictures_are_stored_and_of_these_only_the_pixels()
    {
        string device = await web.NewPlayer();
        byte[] whole = Convert.FromBase64String(Picture);
        Assert.StartsWith("FAIL", await Upload(whole[..(whole.Length / 2)]));
        // The beginning is genuine and the rest is zeros, so a correct file header alone isn't
        // enough.
        Assert.StartsWith("FAIL", await Upload([.. whole[..8], .. new byte[300]]));
        string kept = await Upload([.. whole, .. "a letter behind it"u8]);
        // The bytes added behind the picture are gone: the download is equal to the picture
        // without them.
        Assert.Equal("OK†" + Picture, await web.Ask(device, "downloadCreation", ("kind", "texture"), ("id", kept.Split('†')[1])));

        // Only the data varies; the preview picture is always valid, so a refusal can only come
        // from the data.
        Task<string> Upload(byte[] file) => web.Ask(
            device, "uploadCreation", ("kind", "texture"), ("name", "Stars"), ("data", Convert.ToBase64String(file)), ("picture", Picture), ("category", "HAIR"));
    }

    [Fact]
    public async Task Outfits_are_kept_found_renamed_and_deleted_by_their_owner_only()
    {
        string device = await web.NewPlayer();
        foreach (string name in (string[])["Rainy day", "Sports", "Sunday"])
        {
            Assert.StartsWith("OK†", await web.Ask(device, "uploadCreation", Outfit, ("name", name), ("data", "e30="), ("picture", Picture), ("text", "2")));
        }

        var page = await Outfits("SUN");
        var found = Assert.Single(page.Rows);
        // The search ignores case. Sunday keeps its number 3 although it is the only row found,
        // and the places taken count all three outfits, not just the matches.
        Assert.Equal(("Sunday", 3, "2", true, 3, 30), (found.Name, found.Number, found.Text, found.IsOwn, page.Taken, page.Places));
        var id = ("id", found.Id.ToString(CultureInfo.InvariantCulture));
        Assert.Equal("OK†e30=", await web.Ask(device, "downloadCreation", Outfit, id));
        Assert.Equal("OK†" + Picture, await web.Ask(device, "getCreationPicture", Outfit, id));

        string other = await web.NewPlayer();
        // The outfit still exists here, so the refusals concern the other player and not a missing
        // id.
        Assert.StartsWith("FAIL", await web.Ask(other, "deleteCreation", Outfit, id));
        Assert.StartsWith("FAIL", await web.Ask(other, "getCreationPicture", Outfit, id));
        Assert.Equal("OK†Monday", await web.Ask(device, "renameCreation", Outfit, id, ("name", "Monday")));
        // The newest comes first, and a new name doesn't move an outfit to another position.
        Assert.Equal(["Monday", "Sports", "Rainy day"], (await Outfits("")).Rows.Select(static o => o.Name));
        Assert.Equal("OK", await web.Ask(device, "deleteCreation", Outfit, id));
        Assert.Equal(2, (await Outfits("")).Total);

        async Task<CreationPage> Outfits(string search) => JsonSerializer.Deserialize<CreationPage>(await web.Ask(
            device, "listCreations", Outfit, ("shelf", "0"), ("order", "0"), ("page", "0"), ("limit", "10"), ("search", search)))!;
    }

    [Fact]
    public async Task A_save_game_comes_back_unchanged_and_a_truncated_one_replaces_nothing()
    {
        string device = await web.NewPlayer();
        Assert.Equal("empty", await web.Ask(device, "loadBackup"));
        // 1.2 million characters, among them "+", "/", "=" and "†", which form encoding or the
        // splitting of replies could easily change.
        string save = string.Concat(Enumerable.Repeat("Ab+/=†", 200_000));
        Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", save)));
        Assert.NotEqual("OK", await web.Ask(device, "updateBackup", ("user_safe_game", "torn")));
        // The refused save must not have touched the good one, so the text has to be the first
        // one, whole.
        Assert.Equal(save, await web.Ask(device, "loadBackup"));
        Assert.StartsWith("Last back-up: ", await web.Ask(device, "getSafeGamePreview"));
    }

    [Fact]
    public async Task An_empty_game_from_a_new_machine_doesnt_replace_the_older_back_up()
    {
        string device = await web.NewPlayer();
        // The two short saves stand for the empty game. The second checks that the first of them
        // doesn't move into the older back-up's place when it is itself replaced.
        foreach (string save in (string[])[new('o', 30_000), new('n', 40_000), new('e', 25_000), new('e', 25_100)])
        {
            await BackUp(save);
        }

        // The save with 40,000 characters is expected: the last one before the game shrank, not
        // the very first.
        Assert.Equal(new string('n', 40_000), await web.Ask(device, "loadBackup", ("before", "1")));

        async Task BackUp(string save) => Assert.Equal("OK", await web.Ask(device, "updateBackup", ("user_safe_game", save)));
    }

    [Fact]
    public async Task Files_arrive_whole_and_nothing_else_can_be_fetched()
    {
        string device = await web.NewPlayer();
        var assets = JsonDocument.Parse(await web.Ask(device, "getAllAssets")).RootElement.GetProperty("jsonStreamingAssets");
        // Without assets the loop below would check nothing.
        Assert.NotEqual(0, assets.GetArrayLength());
        foreach (var asset in assets.EnumerateArray())
        {
            string reply = await web.Ask(device, "ddlAsset", ("address", "?assetId=" + Text(asset, "id")));
            // The list gives each asset's SHA-256 in lower-case hexadecimal, so a single changed
            // byte in the decoded file shows.
            Assert.Equal(Text(asset, "asset_data"), Convert.ToHexStringLower(SHA256.HashData(BundleText.Read(reply)!)));
        }

        // Besides an empty and an unknown id, these are paths, plain and percent-encoded, that
        // lead out of a folder.
        foreach (string id in (string[])["", "none", "../names", "..%2Fnames", "/etc/passwd"])
        {
            Assert.StartsWith("FAIL†", await web.Ask(device, "ddlAsset", ("address", "?assetId=" + id)));
        }
    }

    [Fact]
    public async Task Every_flag_has_a_picture()
    {
        // Flags are requested without a device, so no player is needed for them.
        var flags = JsonDocument.Parse(await web.Ask(null, "checkFlagAmount")).RootElement.GetProperty("jsonFlags");
        Assert.True(flags.GetArrayLength() > 5);
        foreach (var flag in flags.EnumerateArray())
        {
            var full = JsonDocument.Parse(await web.Ask(null, "downloadFlagWithID", ("flag_id", Text(flag, "FlagID")))).RootElement.GetProperty("jsonFlags")[0];
            // Bytes 1 to 3 of each PNG file are these letters; byte 0 isn't a letter and is
            // skipped. The split removes the part before the Base64 text.
            Assert.Equal("PNG"u8.ToArray(), Convert.FromBase64String(Text(full, "FlagBase64").Split(',')[1])[1..4]);
        }
    }

    private static string Text(JsonElement record, string member) => record.GetProperty(member).GetString()!;

    /// <summary>
    /// Throws unless exactly one player has this name, so a test can't go on with the wrong player.
    /// </summary>
    private async Task<long> Id(string name)
    {
        using var scope = web.Server.Services.CreateScope();
        return await scope.ServiceProvider.GetRequiredService<KoburaDb>().Players.Where(p => p.Name == name).Select(static p => p.Id).SingleAsync();
    }

    [Fact]
    public async Task A_mission_is_won_once()
    {
        string device = await web.NewPlayer();
        Assert.Equal("NONE", await web.Ask(device, "getAccomplishedMissions"));
        Assert.StartsWith("FAIL†", await web.Ask(device, "postNewMissionScore", ("mission_id", "4")));
        Assert.Equal("OK", await web.Ask(device, "postNewMissionScore", ("mission_id", "2")));
        Assert.Equal("DUPLICATE", await web.Ask(device, "postNewMissionScore", ("mission_id", "2")));
        // The repeated report hasn't added the mission a second time, and the refused mission 4
        // isn't listed.
        Assert.Equal("2", await web.Ask(device, "getAccomplishedMissions"));
    }
}
