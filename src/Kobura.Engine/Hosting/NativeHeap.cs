using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>The memory of native code, to which drivers without a graphics card add all textures and meshes.</summary>
internal static unsafe class NativeHeap
{
    private const int DirectFrom = -3;
    private const int KeptFree = -1;

    /// <summary>Drivers take and give back smaller pieces in each frame; new memory for those would triple its time.</summary>
    private const int Large = 1024 * 1024;
    private const int Spare = 32 * 1024 * 1024;

    /// <summary>
    /// Lets large pieces go back to the system as soon as they are free. Else the allocator of Linux keeps more and more
    /// of them for later, with gaps between that nothing fits into. Call it before anything large is made.
    /// </summary>
    public static void KeepTidy()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "mallopt", out nint set))
        {
            ((delegate* unmanaged<int, int, int>)set)(DirectFrom, Large);
            ((delegate* unmanaged<int, int, int>)set)(KeptFree, Spare);
        }
    }
}
