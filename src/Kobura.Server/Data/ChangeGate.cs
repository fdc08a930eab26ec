namespace Kobura.Server.Data;

/// <summary>Lets one change at a time write to SQLite. Waiting here is cheaper than retries on a locked file.</summary>
public sealed class ChangeGate(ServerOptions options) : IDisposable
{
    private readonly SemaphoreSlim _one = new(1);

    public async Task<IDisposable?> Enter()
    {
        if (options.Postgres is not null)
        {
            return null;
        }

        await _one.WaitAsync();
        return new Leave(_one);
    }

    public void Dispose() => _one.Dispose();

    private sealed class Leave(SemaphoreSlim one) : IDisposable
    {
        public void Dispose() => one.Release();
    }
}
