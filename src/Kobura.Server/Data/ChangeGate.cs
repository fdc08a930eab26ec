namespace Kobura.Server.Data;

/// <summary>SQLite takes one writer at a time; waiting here is cheaper than being turned away by the file.</summary>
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
