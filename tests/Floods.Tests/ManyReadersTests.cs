using Kobura.Server.Data;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using SQLitePCL;
using Xunit;

namespace Kobura.GameTests.Multiplayer;

public sealed class ManyReadersTests(RoomsFixture rooms) : IClassFixture<RoomsFixture>
{
    /// <summary>SQLite can turn its statistics off only before its first use, so no test in this project may use it before a server starts.</summary>
    [Fact]
    public async Task Sqlites_memory_statistics_are_off()
    {
        using var scope = rooms.Service<IServiceScopeFactory>().CreateScope();
        await scope.ServiceProvider.GetRequiredService<KoburaDb>().Players.CountAsync();
        Assert.Equal(0, raw.sqlite3_memory_used());
    }
}
