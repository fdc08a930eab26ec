/*
 * Makes copies of meshes and textures when they are first asked for and frees them when they are
 * no longer needed. The original keeps its copy in Device, and the list here holds the copy with a
 * weak reference to the original, so the list doesn't keep the original alive. Of compares
 * versions to find copies that are out of date. Tidy counts the frames and looks through part of
 * the list each time, for originals that are gone and finer textures that haven't been asked for
 * lately.
 */
namespace Kobura.Engine;

/// <summary>The copies of meshes and textures in the graphics card.</summary>
internal sealed class DeviceStore(Log log) : IDisposable
{
    private const int MostUnusedFinerTextureFrames = 100;

    private readonly List<(WeakReference Original, IDisposable Copy)> _copies = [];
    /// <summary>
    /// Where the next Tidy goes on in the list.
    /// </summary>
    private int _next;
    private int _frame;
    private int _lastFinerFrame = -1;

    public MeshCopy Of(Mesh mesh)
    {
        if (mesh.Device is MeshCopy known)
        {
            if (known.Version == mesh.Version)
            {
                return known;
            }

            // A changed mesh gets a new copy, while a changed texture renews the one it has.
            Free(known);
        }

        var copy = Copy(mesh);
        mesh.Device = copy;
        _copies.Add((new WeakReference(mesh), copy));
        return copy;
    }

    private MeshCopy Copy(Mesh mesh)
    {
        try
        {
            return new MeshCopy(mesh);
        }
        catch (Exception e)
        {
            log.Error($"The mesh \"{mesh.Name}\" can't be drawn", e);
            // An empty copy with the mesh's version counts as up to date, so the failure isn't
            // repeated and logged at each call until the mesh changes.
            return new MeshCopy(new Mesh([], [], []) { Parts = [] }) { Version = mesh.Version };
        }
    }

    public TextureCopy Of(Texture texture)
    {
        try
        {
            return Renewed(texture);
        }
        catch (Exception e)
        {
            log.Error($"The picture \"{texture.Name}\" can't be shown", e);
            // An empty picture of the same size takes the place of the one that failed. If that
            // fails too, the exception goes to the caller.
            texture.Update(new Picture(texture.Width, texture.Height));
            return Renewed(texture);
        }
    }

    private TextureCopy Renewed(Texture texture)
    {
        if (texture.Device is TextureCopy known)
        {
            if (known.Version != texture.Version && !texture.IsTarget)
            {
                known.Renew(texture);
            }

            return known;
        }

        var copy = new TextureCopy(texture);
        texture.Device = copy;
        _copies.Add((new WeakReference(texture), copy));
        return copy;
    }

    /// <summary>A patient caller waits for the finer texture. Other callers get the usual texture until the finer one is ready.</summary>
    public TextureCopy FinerOf(Texture texture, bool isPatient)
    {
        var copy = Of(texture);
        if (texture.FinerPicture is { } read)
        {
            copy.LastNearFrame = _frame;
            // Started once and kept in the copy, so later calls find the same task. The picture is
            // read outside the calling thread.
            copy.Finer ??= Task.Run(() => new Texture(read(), texture.Name) { OnlyShown = true, Repeats = texture.Repeats }.Prepare());
            // WaitAny doesn't throw if the task failed, so the caller gets the usual texture then.
            _ = isPatient ? Task.WaitAny(copy.Finer) : 0;
            // HasTurn comes last because asking uses up the turn of this frame. Patient callers
            // don't need one.
            return copy.Finer.IsCompletedSuccessfully && (isPatient || HasTurn(copy.Finer.Result)) ? Of(copy.Finer.Result) : copy;
        }

        return copy;
    }

    public void Tidy()
    {
        _frame++;
        // With 320 copies, it takes about 10 frames to get around once.
        Tidy(32);
    }

    public void TidyAll()
    {
        _next = 0;
        Tidy(_copies.Count);
    }

    public void Dispose()
    {
        foreach (var (original, copy) in _copies)
        {
            // Originals that still live lose their reference too, so that none keeps a disposed
            // copy.
            copy.Dispose();
            switch (original.Target)
            {
                case Mesh mesh:
                    mesh.Device = null;
                    break;
                case Texture texture:
                    texture.Device = null;
                    break;
            }
        }

        _copies.Clear();
    }

    /// <summary>Only one finer texture is copied in a frame, because each takes some milliseconds and a whole crowd may need them.</summary>
    private bool HasTurn(Texture finer)
    {
        // Already copied, so it costs no turn.
        if (finer.Device is not null)
        {
            return true;
        }

        bool isFirst = _lastFinerFrame != _frame;
        _lastFinerFrame = _frame;
        return isFirst;
    }

    private void Tidy(int count)
    {
        for (int i = 0; i < count && _copies.Count > 0; i++)
        {
            // Removals make the list shorter, also those in FreeUnusedFiner, so the place can lie
            // behind the end.
            _next = _next >= _copies.Count ? 0 : _next;
            if (_copies[_next].Original.IsAlive)
            {
                FreeUnusedFiner(_copies[_next++].Copy as TextureCopy);
                continue;
            }

            _copies[_next].Copy.Dispose();
            // The last entry fills the gap, and the place stays the same so that this entry is
            // looked at next.
            _copies[_next] = _copies[^1];
            _copies.RemoveAt(_copies.Count - 1);
        }
    }

    private void FreeUnusedFiner(TextureCopy? copy)
    {
        // A task that still runs is left alone. Clearing it lets a later FinerOf read the picture
        // again.
        if (copy?.Finer is { IsCompleted: true } finer && _frame - copy.LastNearFrame > MostUnusedFinerTextureFrames)
        {
            copy.Finer = null;
            if (finer.IsCompletedSuccessfully && finer.Result.Device is TextureCopy unused)
            {
                Free(unused);
            }
        }
    }

    /// <summary>
    /// The copy has to be in the list. Device isn't cleared here, so the caller replaces it or lets
    /// go of the original.
    /// </summary>
    private void Free(IDisposable copy)
    {
        copy.Dispose();
        int at = _copies.FindIndex(c => c.Copy == copy);
        _copies[at] = _copies[^1];
        _copies.RemoveAt(_copies.Count - 1);
    }
}
