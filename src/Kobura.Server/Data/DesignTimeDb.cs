using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Design;

namespace Kobura.Server.Data;

/// <summary>Lets "dotnet ef migrations add NAME" see the schema without starting the server.</summary>
internal sealed class DesignTimeDb : IDesignTimeDbContextFactory<KoburaDb>
{
    public KoburaDb CreateDbContext(string[] args) => new(new DbContextOptionsBuilder<KoburaDb>().UseSqlite("Data Source=unused.db").Options);
}
