namespace Kobura.Engine;

/// <summary>Makes a worker lay meshes out shortly before the graphics card takes them. All at once they would fill the memory.</summary>
internal sealed class LayoutAhead(IReadOnlyList<Mesh> meshes)
{
    private const int MeshesPerBatch = 48;

    private Task _work = Task.CompletedTask;
    private int _begun;

    public bool IsReady(int number)
    {
        if (number == _begun && _work.IsCompleted)
        {
            Mesh[] next = [.. meshes.Skip(_begun).Take(MeshesPerBatch)];
            _begun += MeshesPerBatch;
            _work = Task.Run(() => Array.ForEach(next, static m => m.Prepare()));
        }

        return _work.IsCompleted;
    }
}
