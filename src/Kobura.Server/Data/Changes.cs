using Microsoft.EntityFrameworkCore;
using Npgsql;

namespace Kobura.Server.Data;

/// <summary>Makes a change wholly or not at all. Changes of one player happen one after the other.</summary>
public sealed class Changes(KoburaDb db, ChangeGate gate)
{
    /// <summary>Attempts for a change that PostgreSQL refuses because of a simultaneous one.</summary>
    private const int Tries = 5;

    private readonly List<Action> _whenSaved = [];

    /// <summary>
    /// Runs the change in a transaction and saves what it did. Read inside it what it decides by. An exception undoes it.
    /// </summary>
    /// <param name="mayRunAgain">
    /// Set it if the change reads all it needs itself. PostgreSQL may refuse one of two changes at the same time; then it runs again.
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
            catch (Exception e) when (mayRunAgain && i < Tries && db.Database.IsNpgsql() && IsTooLate(e))
            {
                db.ChangeTracker.Clear();
            }
        }
    }

    /// <summary>
    /// Runs an action once the running change is saved, and never if it is undone. Others who hear of the change then read the new data.
    /// </summary>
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
