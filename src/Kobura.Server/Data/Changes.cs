using Microsoft.EntityFrameworkCore;
using Npgsql;

namespace Kobura.Server.Data;

/// <summary>Makes a change wholly or not at all. Changes of one player happen one after the other.</summary>
public sealed class Changes(KoburaDb db, ChangeGate gate)
{
    private const int Tries = 5;

    private readonly List<Action> _whenSaved = [];

    /// <summary>
    /// Runs the change in a transaction and saves what it did. Read inside it what it decides by. An exception undoes it.
    /// </summary>
    /// <param name="readsAll">
    /// It uses no record that was read before. Then it is run again where another player was faster with the same one, or where it was <see cref="Unprepared"/>.
    /// </param>
    public async Task<T> Make<T>(long playerId, Func<Task<T>> change, bool readsAll = false)
    {
        for (int i = 1; ; i++)
        {
            try
            {
                using var entered = await gate.Enter().ConfigureAwait(false);
                return await Try(playerId, change).ConfigureAwait(false);
            }
            catch (Exception e) when (readsAll && i < Tries && db.Database.IsNpgsql() && IsTooLate(e))
            {
                db.ChangeTracker.Clear();
            }
            catch (Unprepared e) when (readsAll && i < Tries)
            {
                db.ChangeTracker.Clear();
                await e.Prepare().ConfigureAwait(false);
            }
        }
    }

    /// <summary>
    /// Has something done as soon as the running change is saved; never if it is undone. Whoever is told of a change before could still read
    /// what was.
    /// </summary>
    public void WhenSaved(Action act) => _whenSaved.Add(act);

    private async Task<T> Try<T>(long playerId, Func<Task<T>> change)
    {
        _whenSaved.Clear();
        await using var transaction = await db.Database.BeginTransactionAsync().ConfigureAwait(false);
        await db.Hold(playerId).ConfigureAwait(false);
        var result = await change().ConfigureAwait(false);
        await db.SaveChangesAsync().ConfigureAwait(false);
        await transaction.CommitAsync().ConfigureAwait(false);
        _whenSaved.ForEach(static act => act());
        return result;
    }

    private static bool IsTooLate(Exception? e) =>
        e is DbUpdateConcurrencyException
            or PostgresException { SqlState: PostgresErrorCodes.UniqueViolation or PostgresErrorCodes.ForeignKeyViolation or PostgresErrorCodes.DeadlockDetected }
        || (e?.InnerException is { } inner && IsTooLate(inner));
}
