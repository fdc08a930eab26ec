using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The memory of native code, to which drivers without a graphics card add all textures and meshes.</summary>
public static unsafe partial class NativeHeap
{
    private const int DirectFrom = -3;
    private const int KeptFree = -1;
    private const int Pools = -8;
    private const int FillNow = 23;
    private const int Page = 4096;

    /// <summary>What a driver adds to what it's asked for.</summary>
    private const int Margin = 512;

    /// <summary>The most that Linux lets a limit for direct pieces be.</summary>
    private const int Largest = 32 * 1024 * 1024;

    /// <summary>Each further one keeps free memory of its own, and Linux would make one for every thread that ever ran.</summary>
    private const int MostPools = 4;

    /// <summary>
    /// Drivers take and give back smaller pieces in each frame; new memory for those would triple its time. What they hand over to be drawn fills
    /// pieces of a megabyte and a few bytes.
    /// </summary>
    private const int Large = 1088 * 1024;

    /// <summary>The same for what lasts. Pages have a quarter of it.</summary>
    private const int Lastingly = 16 * 1024;

    /// <summary>What they fill and free in each frame of a large place.</summary>
    private const int Spare = 32 * 1024 * 1024;

    /// <summary>The most that a driver without a graphics card fills for one picture and then gives back.</summary>
    private const int Picture = 128 * 1024 * 1024;

    /// <summary>What drivers without a graphics card take for a frame: the large ones for what they are handed, the others for what becomes of it.</summary>
    private static readonly (nuint Size, int Count)[] FramePieces = [((1024 * 1024) + 64, 4), ((64 * 1024) + 64, 128)];

    private static bool _isLasting;

    /// <summary>
    /// Lets large pieces go back to the system as soon as they are free. Else the allocator of Linux keeps more and more
    /// of them for later, with gaps between that nothing fits into. Call it first of all: once some threads run, it is too late to limit
    /// their pools.
    /// </summary>
    public static void KeepTidy()
    {
        Set(DirectFrom, Large);
        Set(KeptFree, Picture);
        Set(Pools, MostPools);
    }

    /// <summary>
    /// Gives the system all that is free between smaller pieces, but for what the next frames fill. For after much was made at once, not for each
    /// frame. Call it on the thread that draws: others take from other pools.
    /// </summary>
    public static void GiveBack()
    {
        if (OperatingSystem.IsLinux())
        {
            // Only what is free goes, and a driver takes the same pieces again that were free before.
            nint[] kept = [.. FramePieces.SelectMany(static p => Enumerable.Range(0, p.Count).Select(_ => (nint)NativeMemory.Alloc(p.Size)))];
            Trim(Spare);
            Array.ForEach(kept, static piece => NativeMemory.Free((void*)piece));
        }
    }

    /// <summary>Gives back also what frames fill and free, so that <see cref="Lasting"/> finds no room in between.</summary>
    internal static void GiveBackAll() => Trim(0);

    /// <summary>
    /// Until the end of the scope, also smaller pieces are new memory, of which only what is filled counts, and that goes back whole.
    /// For what stays for long: without a graphics card the driver takes over two megabytes for each drawing program, and fills less than half.
    /// </summary>
    internal static LastingScope Lasting()
    {
        bool isOuter = !_isLasting;
        if (isOuter)
        {
            _isLasting = true;
            Set(DirectFrom, Lastingly);
        }

        return new LastingScope(isOuter);
    }

    /// <summary>
    /// Until the end of the scope, pieces of these sizes lie where memory is ready to be filled. New memory comes page by page, each with a halt of its own,
    /// which some machines take ten microseconds for: a texture of a megabyte would hold up a frame by five milliseconds. Ready in one go it's a tenth.
    /// </summary>
    internal static ReadyScope Ready(params ReadOnlySpan<int> sizes)
    {
        Set(DirectFrom, Largest);
        if (OperatingSystem.IsLinux())
        {
            Span<nint> pieces = stackalloc nint[sizes.Length];
            for (int i = 0; i < sizes.Length; i++)
            {
                if (sizes[i] is > Page and < Largest)
                {
                    nuint size = (nuint)(sizes[i] + Margin);
                    pieces[i] = (nint)NativeMemory.Alloc(size);
                    nint first = (pieces[i] + Page - 1) & -Page;
                    _ = Advise(first, (nuint)(pieces[i] + (nint)size - first), FillNow);
                }
            }

            foreach (nint piece in pieces)
            {
                NativeMemory.Free((void*)piece);
            }
        }

        return default;
    }

    private static void Trim(nint spare)
    {
        if (Find("malloc_trim") is var trim and not 0)
        {
            ((delegate* unmanaged<nint, int>)trim)(spare);
        }
    }

    private static void Set(int what, int value)
    {
        if (Find("mallopt") is var set and not 0)
        {
            ((delegate* unmanaged<int, int, int>)set)(what, value);
        }
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), function, out nint found) ? found : 0;

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint first, nuint size, int what);

    internal readonly ref struct ReadyScope
    {
        public void Dispose() => Set(DirectFrom, _isLasting ? Lastingly : Large);
    }

    internal readonly ref struct LastingScope(bool isOuter)
    {
        public void Dispose()
        {
            if (isOuter)
            {
                _isLasting = false;
                Set(DirectFrom, Large);
            }
        }
    }
}
