using System.Text.Json;
using Kobura.Protocol.Social;
using Kobura.Server.Data;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Infrastructure;
using Microsoft.EntityFrameworkCore.Migrations;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class EarlierDatabaseTests : IClassFixture<WebFixture>
{
    private readonly WebFixture _game;

    public EarlierDatabaseTests(WebFixture game) => _game = game;

    [Fact]
    public async Task Players_keep_their_accounts_and_what_is_too_old_is_kept_aside()
    {
        string device = await _game.NewPlayer();
        string name = await _game.Name(device);

        await LetItBeOf("20261225011329_MakersInLists");
        await _game.Restart();
        Assert.Null(_game.Server.Aside);
        Assert.Equal(name, await _game.Name(device));

        await LetItBeOf("20261224133343_CreationOrders");
        await _game.Restart();
        string aside = _game.Server.Aside!;
        Assert.NotEqual(name, await _game.Name(device));

        using var scope = _game.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>().Database;
        string names = $"""SELECT "Name" FROM "{(db.IsSqlite() ? "aside" : aside)}"."Players" """;
        if (db.IsSqlite())
        {
            await db.OpenConnectionAsync();
            await db.ExecuteSqlAsync($"ATTACH {Path.Combine(_game.Folder, aside)} AS aside");
        }

        Assert.Contains(name, await db.SqlQueryRaw<string>(names).ToListAsync());
        if (db.IsSqlite())
        {
            await db.ExecuteSqlRawAsync("DETACH aside");
        }

        await _game.Restart();
        Assert.Null(_game.Server.Aside);
    }

    /// <summary>Earlier versions let Ben and Cem say yes to Ann's old requests after she had blocked them. Dora was her friend.</summary>
    [Fact]
    public async Task Whom_somebody_has_blocked_is_no_friend_by_an_earlier_request()
    {
        string ann = await _game.NewPlayer(), ben = await _game.NewPlayer(), cem = await _game.NewPlayer(), dora = await _game.NewPlayer();
        long id = (await _game.Profile(ann)).GetProperty("accountNumber").GetInt64();
        var blocked = DateTime.UtcNow.AddDays(-1);
        foreach (string device in new[] { ben, cem, dora })
        {
            await _game.Change(device, (other, db) => db.AddRange(
                new Acquaintance { PlayerId = id, OtherId = other.Id, IsBlocked = true, HadAdded = true, Since = blocked },
                new SentLetter { PlayerId = other.Id, FromId = id, Kind = device == dora ? Letter.Notice : Letter.FriendRequest, Text = "", Sent = blocked }));
        }

        await _game.Change(cem, (his, db) => db.Add(new Acquaintance { PlayerId = his.Id, OtherId = id, Since = blocked.AddHours(1) }));
        await _game.Change(dora, (her, db) => db.Add(new Acquaintance { PlayerId = her.Id, OtherId = id, Since = blocked.AddHours(-1) }));
        using (var scope = _game.Server.Services.CreateScope())
        {
            await scope.ServiceProvider.GetRequiredService<KoburaDb>().GetService<IMigrator>().MigrateAsync("ReadPlayers", TestContext.Current.CancellationToken);
        }

        await _game.Restart();
        Assert.StartsWith("OK", await _game.Ask(ben, "addNewFriend", ("new_friend", $"{id}")));
        Assert.Equal([(Ties.Added, 0), (Ties.Added, 0), (Ties.Friends, 1)], await Task.WhenAll(new[] { ben, cem, dora }.Select(async device => (
            JsonSerializer.Deserialize<Circle>(await _game.Ask(device, "getAllmyFriends"))!.People.Single().Player.Ties,
            JsonSerializer.Deserialize<Inbox>(await _game.Ask(device, "getLogs"))!.Letters.Count))));
    }

    /// <summary>Gives the database the history of an earlier version.</summary>
    private async Task LetItBeOf(string migration)
    {
        using var scope = _game.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>().Database;
        await db.MigrateAsync(db.GetMigrations().First());
        await db.ExecuteSqlAsync($"""DELETE FROM "__EFMigrationsHistory" """);
        await db.ExecuteSqlAsync($"""INSERT INTO "__EFMigrationsHistory" VALUES ('20261222201228_Accounts', '10'), ({migration}, '10')""");
    }
}
