using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using SQLitePCL;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class ManyReadersTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    /// <summary>
    /// With SQLite, 24 simultaneous searches among 300,000 names take 13 seconds instead of one. No other test here may use SQLite before a server.
    /// </summary>
    [Fact]
    public async Task Who_reads_waits_for_no_count_of_the_memory_that_others_take()
    {
        using var scope = rooms.Service<IServiceScopeFactory>().CreateScope();
        await scope.ServiceProvider.GetRequiredService<KoburaDb>().Players.CountAsync();
        Assert.Equal(0, raw.sqlite3_memory_used());
    }
}
