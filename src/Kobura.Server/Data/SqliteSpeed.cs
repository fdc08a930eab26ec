using System.Data.Common;
using Microsoft.EntityFrameworkCore.Diagnostics;

namespace Kobura.Server.Data;

/// <summary>Makes SQLite write faster. A power cut can then lose the last changes, but a killed process can't.</summary>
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
