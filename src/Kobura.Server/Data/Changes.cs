using Microsoft.EntityFrameworkCore;
using Npgsql;

namespace Kobura.Server.Data;

/// <summary>Makes a change completely or not at all. A player's changes run one after the other.</summary>
public sealed class Changes(KoburaDb db, ChangeGate gate)
{
    private const int MostTries = 5;

    private readonly List<Action> _whenSaved = [];

    /// <summary>The change itself must read the data on which it depends, as another change may run first.</summary>
    /// <param name="mayRunAgain">
    /// Whether the change can be repeated. It must not use records that were read before it began. If PostgreSQL refuses one of two simultaneous
    /// changes, the refused one runs again.
    /// </param>
    public async Task<T> Make<T>(long playerId, Func<Task<T>> change, bool mayRunAgain = false)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                using var entered = await gate.Enter();
                return await Try(playerId, change);
            }
            catch (Exception e) when (mayRunAgain && i < MostTries && db.Database.IsNpgsql() && IsTooLate(e))
            {
                db.ChangeTracker.Clear();
            }
        }
    }

    public void WhenSaved(Action act) => _whenSaved.Add(act);

    private async Task<T> Try<T>(long playerId, Func<Task<T>> change)
    {
        _whenSaved.Clear();
        await using var transaction = await db.Database.BeginTransactionAsync();
        await db.Lock(playerId);
        var result = await change();
        await db.SaveChangesAsync();
        await transaction.CommitAsync();
        _whenSaved.ForEach(static act => act());
        return result;
    }

    private static bool IsTooLate(Exception? e) =>
        e is DbUpdateConcurrencyException
            or PostgresException { SqlState: PostgresErrorCodes.UniqueViolation or PostgresErrorCodes.ForeignKeyViolation or PostgresErrorCodes.DeadlockDetected }
        || (e?.InnerException is { } inner && IsTooLate(inner));
}
