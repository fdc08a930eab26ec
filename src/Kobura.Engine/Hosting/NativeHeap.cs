using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The heap of native code. Drivers without a graphics card keep all textures and meshes there.</summary>
public static unsafe partial class NativeHeap
{
    /// <summary>Option of mallopt: size from which a piece is mapped directly (M_MMAP_THRESHOLD).</summary>
    private const int DirectFrom = -3;

    /// <summary>Option of mallopt: free memory that is kept at the top of the heap (M_TRIM_THRESHOLD).</summary>
    private const int KeptFree = -1;

    /// <summary>Option of mallopt: number of pools (M_ARENA_MAX).</summary>
    private const int Pools = -8;

    /// <summary>Advice for madvise: provide the pages now (MADV_POPULATE_WRITE).</summary>
    private const int FillNow = 23;

    /// <summary>Bytes of a page of memory.</summary>
    private const int Page = 4096;

    /// <summary>Bytes that a driver adds to a requested size.</summary>
    private const int Margin = 512;

    /// <summary>Largest size in bytes that Linux allows for <see cref="DirectFrom"/>.</summary>
    private const int Largest = 32 * 1024 * 1024;

    /// <summary>Most pools of the allocator. Each keeps free memory of its own, and Linux would make one for each thread.</summary>
    private const int MostPools = 4;

    /// <summary>
    /// Drivers take and give back smaller pieces in each frame; new memory for those would triple its time. What they hand over to be drawn fills
    /// pieces of a megabyte and a few bytes.
    /// </summary>
    private const int Large = 1088 * 1024;

    /// <summary>Bytes from which a piece is mapped directly while long-lived data is made. Pages are a quarter of this size.</summary>
    private const int Lastingly = 16 * 1024;

    /// <summary>Bytes that stay free between two walls: less than the pieces in which drivers keep drawing programs.</summary>
    private const int Hole = 24 * 1024;

    /// <summary>
    /// Most gaps that are looked for; there are never more. Other allocators than that of Linux may not tell where new memory begins, and the search wouldn't
    /// end.
    /// </summary>
    private const int MostHoles = 8000;

    /// <summary>Free bytes that are kept for the next frame of a large place.</summary>
    private const int Spare = 32 * 1024 * 1024;

    /// <summary>Most bytes that a driver without a graphics card fills for one picture and then gives back.</summary>
    private const int Picture = 128 * 1024 * 1024;

    /// <summary>
    /// Pieces of memory that a driver without a graphics card uses for a frame: large ones for its input, small ones for its
    /// results.
    /// </summary>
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
            // Only free memory is returned. The driver reuses the pieces that it had before.
            WithFramePieces(static _ => Trim(Spare));
        }
    }

    /// <summary>
    /// Has the system hand over what the next frame fills, which would else wait for thousands of pages. For a picture that may take long. Call it on
    /// the thread that draws.
    /// </summary>
    internal static void ReadyFrame()
    {
        if (OperatingSystem.IsLinux())
        {
            WithFramePieces(static pieces => Array.ForEach(pieces, static p => NativeMemory.Clear((void*)p.At, p.Size)));
        }
    }

    /// <summary>
    /// Maps also smaller pieces directly until the end of the scope, if no free piece fits. They are returned whole. For
    /// long-lived data.
    /// </summary>
    internal static LastingScope Lasting() => Lasting(static () => []);

    /// <summary>
    /// The same for drawing programs. Without a graphics card the driver takes over a megabyte for each, in pieces of which it fills a third: of new memory
    /// only that counts, so what is free already is left to smaller pieces.
    /// </summary>
    internal static LastingScope LastingProgram() => Lasting(Divide);

    private static LastingScope Lasting(Func<List<nint>> divide)
    {
        if (_isLasting)
        {
            return default;
        }

        _isLasting = true;
        Set(DirectFrom, Lastingly);
        return new LastingScope(divide());
    }

    /// <summary>Puts a wall after each hole's worth of free memory, without filling any.</summary>
    private static List<nint> Divide()
    {
        List<nint> walls = [];
        if (Find("malloc_usable_size") is var sizeOf and not 0)
        {
            nint piece = (nint)NativeMemory.Alloc(Hole);

            // New memory comes in whole pages.
            while (walls.Count < MostHoles && ((delegate* unmanaged<nint, nuint>)sizeOf)(piece) < Hole + 1024)
            {
                walls.Add(piece);
                piece = (nint)NativeMemory.Alloc(Hole);
            }

            NativeMemory.Free((void*)piece);
            for (int i = 0; i < walls.Count; i++)
            {
                walls[i] = (nint)NativeMemory.Realloc((void*)walls[i], 1);
            }
        }

        return walls;
    }

    /// <summary>Allocates the pieces that a driver needs for a frame, does the work, and frees them again.</summary>
    private static void WithFramePieces(Action<(nint At, nuint Size)[]> work)
    {
        (nint At, nuint Size)[] pieces = [.. FramePieces.SelectMany(static p => Enumerable.Repeat(p.Size, p.Count)).Select(static s => ((nint)NativeMemory.Alloc(s), s))];
        work(pieces);
        Array.ForEach(pieces, static p => NativeMemory.Free((void*)p.At));
    }

    /// <summary>
    /// Until the end of the scope, also large pieces come from what is free in the heap, and for pieces of these sizes it is ready to be filled. New
    /// memory comes page by page, and some machines take ten microseconds for each: a texture of a megabyte would hold up a frame by five milliseconds.
    /// In one go it's a third.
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

    /// <param name="walls">Null inside another scope.</param>
    internal readonly ref struct LastingScope(List<nint>? walls)
    {
        public void Dispose()
        {
            if (walls is not null)
            {
                walls.ForEach(static wall => NativeMemory.Free((void*)wall));
                _isLasting = false;
                Set(DirectFrom, Large);
            }
        }
    }
}
