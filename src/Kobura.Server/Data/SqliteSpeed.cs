using System.Data.Common;
using Microsoft.EntityFrameworkCore.Diagnostics;

namespace Kobura.Server.Data;

/// <summary>
/// Sets SQLite's synchronization to "normal". With the write-ahead log, a killed
/// process then loses no confirmed change, but a power cut can lose the last moments.
/// </summary>
internal sealed class SqliteSpeed : DbConnectionInterceptor
{
    public override void ConnectionOpened(DbConnection connection, ConnectionEndEventData eventData) => Set(connection);

    public override Task ConnectionOpenedAsync(DbConnection connection, ConnectionEndEventData eventData, CancellationToken cancellationToken = default)
    {
        Set(connection);
        return Task.CompletedTask;
    }

    private static void Set(DbConnection connection)
    {
        using var command = connection.CreateCommand();
        command.CommandText = "PRAGMA synchronous=NORMAL";
        command.ExecuteNonQuery();
    }
}
