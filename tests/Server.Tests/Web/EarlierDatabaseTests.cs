/*
 * Checks what a restart does with a database whose migration history names other migrations than
 * the current ones. SetLastMigration takes the schema back and forges the history, and
 * WebFixture.Restart then lets the server open that database. With the first forged name the
 * account survives, while with the second the server starts afresh and reports the old database in
 * ReplacedDatabase.
 */
using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class EarlierDatabaseTests : IClassFixture<WebFixture>
{
    private readonly WebFixture _web;

    public EarlierDatabaseTests(WebFixture game) => _web = game;

    [Fact]
    public async Task Accounts_survive_an_upgrade_and_a_too_old_database_is_kept_aside()
    {
        string device = await _web.NewPlayer();
        string name = await _web.Name(device);

        await SetLastMigration("20270101171038_NamesThenAndWhoWasHere");
        await _web.Restart();
        Assert.Null(_web.Server.ReplacedDatabase);
        Assert.Equal(name, await _web.Name(device));

        await SetLastMigration("20261225011329_MakersInLists");
        await _web.Restart();
        string aside = _web.Server.ReplacedDatabase!;
        Assert.NotEqual(name, await _web.Name(device));

        using var scope = _web.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>().Database;
        string names = $"""SELECT "Name" FROM "{(db.IsSqlite() ? "aside" : aside)}"."Players" """;
        if (db.IsSqlite())
        {
            // ATTACH holds only for its connection, so the connection must stay open until the
            // query below has run.
            await db.OpenConnectionAsync();
            await db.ExecuteSqlAsync($"ATTACH {Path.Combine(_web.Folder, aside)} AS aside");
        }

        Assert.Contains(name, await db.SqlQueryRaw<string>(names).ToListAsync());
        if (db.IsSqlite())
        {
            await db.ExecuteSqlRawAsync("DETACH aside");
        }

        // The new database has an untouched history, so another restart must not replace it again.
        await _web.Restart();
        Assert.Null(_web.Server.ReplacedDatabase);
    }

    private async Task SetLastMigration(string migration)
    {
        using var scope = _web.Server.Services.CreateScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>().Database;
        // Migrating to the first migration undoes the later ones, so the tables really match an
        // early state before the history is rewritten.
        await db.MigrateAsync(db.GetMigrations().First());
        await db.ExecuteSqlAsync($"""DELETE FROM "__EFMigrationsHistory" """);
        await db.ExecuteSqlAsync($"""INSERT INTO "__EFMigrationsHistory" VALUES ('20261222201228_Accounts', '10'), ({migration}, '10')""");
    }
}
