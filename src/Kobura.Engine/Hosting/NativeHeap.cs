using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The heap of native code. Drivers without a graphics card keep all textures and meshes there. This class keeps it small.</summary>
public static unsafe partial class NativeHeap
{
    private const int MalloptMmapThreshold = -3;

    private const int MalloptTrimThreshold = -1;

    private const int MalloptArenaMax = -8;

    private const int MadvisePopulateWrite = 23;

    private const int PageBytes = 4096;

    private const int DriverMarginBytes = 512;

    /// <summary>Linux allows no more.</summary>
    private const int MostMmapThresholdBytes = 32 * 1024 * 1024;

    private const int MostArenas = 4;

    /// <summary>
    /// Drivers' buffers for drawing take a megabyte and a few bytes. Directly mapped, they would be new memory in each frame and slow it down.
    /// </summary>
    private const int LeastMappedBytes = 1088 * 1024;

    private const int LeastLastingMappedBytes = 16 * 1024;

    private const int GapBytes = 24 * 1024;

    /// <summary>Some allocators don't show where new memory begins. Without this limit, <see cref="Divide"/> would never end.</summary>
    private const int MostGaps = 8000;

    private const int KeptFreeBytes = 32 * 1024 * 1024;

    private const int MostFreeBytes = 128 * 1024 * 1024;

    /// <summary>What a driver without a graphics card allocates for a frame.</summary>
    private static readonly (nuint Size, int Count)[] FramePieces = [((1024 * 1024) + 64, 4), ((64 * 1024) + 64, 128)];

    private static bool _isLasting;

    /// <summary>
    /// Makes the allocator of Linux return large pieces as soon as they are free. By default it keeps more and more of them, with unusable gaps
    /// between them. Call this at the start of the program, because the limit on arenas doesn't remove existing ones.
    /// </summary>
    public static void KeepTidy()
    {
        Set(MalloptMmapThreshold, LeastMappedBytes);
        Set(MalloptTrimThreshold, MostFreeBytes);
        Set(MalloptArenaMax, MostArenas);
    }

    /// <summary>
    /// Returns free memory to the system, except for the memory that the next frames fill. Call it after much was made at once, not in each frame.
    /// Call it on the thread that draws, because other threads use other arenas.
    /// </summary>
    public static void GiveBack()
    {
        if (OperatingSystem.IsLinux())
        {
            // These pieces are allocated during the trim, so it leaves their memory for the next frame.
            WithFramePieces(static _ => Trim(KeptFreeBytes));
        }
    }

    /// <summary>
    /// Makes the system provide the memory for the next frame now. Otherwise the frame would wait
    /// for thousands of pages. Call it on the thread that draws, when a delay doesn't matter.
    /// </summary>
    internal static void ReadyFrame()
    {
        if (OperatingSystem.IsLinux())
        {
            WithFramePieces(static pieces => Array.ForEach(pieces, static p => NativeMemory.Clear((void*)p.At, p.Size)));
        }
    }

    /// <summary>For long-lived data. Until the end of the scope, smaller pieces are mapped directly too, so that they are returned whole.</summary>
    internal static LastingScope Lasting() => Lasting(static () => []);

    /// <summary>
    /// Saves memory while a shader program is made. Without a graphics card the driver takes
    /// much memory for each program and fills only a part of it. Unfilled new memory costs
    /// nothing, so the program gets new memory, and free memory is left to smaller pieces.
    /// </summary>
    internal static LastingScope LastingProgram() => Lasting(Divide);

    private static LastingScope Lasting(Func<List<nint>> divide)
    {
        if (_isLasting)
        {
            return default;
        }

        _isLasting = true;
        Set(MalloptMmapThreshold, LeastLastingMappedBytes);
        return new LastingScope(divide());
    }

    /// <summary>
    /// Divides the free memory into gaps that are too small for the pieces of a shader program. Returns the small pieces
    /// between the gaps.
    /// </summary>
    private static List<nint> Divide()
    {
        List<nint> walls = [];
        if (Find("malloc_usable_size") is var sizeOf and not 0)
        {
            nint piece = (nint)NativeMemory.Alloc(GapBytes);

            // A larger piece than requested is new memory, which comes in whole pages.
            while (walls.Count < MostGaps && ((delegate* unmanaged<nint, nuint>)sizeOf)(piece) < GapBytes + 1024)
            {
                walls.Add(piece);
                piece = (nint)NativeMemory.Alloc(GapBytes);
            }

            NativeMemory.Free((void*)piece);
            for (int i = 0; i < walls.Count; i++)
            {
                walls[i] = (nint)NativeMemory.Realloc((void*)walls[i], 1);
            }
        }

        return walls;
    }

    private static void WithFramePieces(Action<(nint At, nuint Size)[]> work)
    {
        (nint At, nuint Size)[] pieces = [.. FramePieces.SelectMany(static p => Enumerable.Repeat(p.Size, p.Count)).Select(static s => ((nint)NativeMemory.Alloc(s), s))];
        work(pieces);
        Array.ForEach(pieces, static p => NativeMemory.Free((void*)p.At));
    }

    /// <summary>
    /// Until the end of the scope, large pieces also come from the heap's free memory. Memory for pieces
    /// of the given sizes is provided at once. Provided page by page, a large texture's memory would delay a frame.
    /// </summary>
    internal static ReadyScope Ready(params ReadOnlySpan<int> sizes)
    {
        Set(MalloptMmapThreshold, MostMmapThresholdBytes);
        if (OperatingSystem.IsLinux())
        {
            Span<nint> pieces = stackalloc nint[sizes.Length];
            for (int i = 0; i < sizes.Length; i++)
            {
                if (sizes[i] is > PageBytes and < MostMmapThresholdBytes)
                {
                    nuint size = (nuint)(sizes[i] + DriverMarginBytes);
                    pieces[i] = (nint)NativeMemory.Alloc(size);
                    nint first = (pieces[i] + PageBytes - 1) & -PageBytes;
                    _ = Advise(first, (nuint)(pieces[i] + (nint)size - first), MadvisePopulateWrite);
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
        public void Dispose() => Set(MalloptMmapThreshold, _isLasting ? LeastLastingMappedBytes : LeastMappedBytes);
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
                Set(MalloptMmapThreshold, LeastMappedBytes);
            }
        }
    }
}
