using Microsoft.EntityFrameworkCore;

namespace Kobura.Server.Data;

/// <summary>Makes a change wholly or not at all. Changes of one player happen one after the other.</summary>
public sealed class Changes(KoburaDb db, ChangeGate gate)
{
    /// <summary>
    /// Runs the change in a transaction and saves what it did. Read inside it what it decides by. An exception undoes it.
    /// </summary>
    public async Task<T> Make<T>(long playerId, Func<Task<T>> change)
    {
        using var entered = await gate.Enter().ConfigureAwait(false);
        await using var transaction = await db.Database.BeginTransactionAsync().ConfigureAwait(false);
        if (db.Database.IsNpgsql())
        {
            await db.Database.ExecuteSqlAsync($"SELECT pg_advisory_xact_lock({playerId})").ConfigureAwait(false);
        }

        var result = await change().ConfigureAwait(false);
        await db.SaveChangesAsync().ConfigureAwait(false);
        await transaction.CommitAsync().ConfigureAwait(false);
        return result;
    }
}
