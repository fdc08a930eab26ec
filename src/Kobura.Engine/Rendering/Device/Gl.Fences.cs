using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

// Without a graphics card, threads of the driver paint. The last thread that finishes a picture signals its fence and only then unlocks the fence. If
// the game has freed the fence by then, the thread writes into foreign memory and the game crashes. So each fence is kept for a while: when it is
// freed, the threads have long been busy with other pictures.
internal static unsafe partial class Gl
{
    private const int Renderer = 0x1F01;
    private const int CommandsFinished = 0x9117;

    private static readonly nint[] Fences = new nint[64];
    private static int _nextFence;
    private static bool? _drawsInSoftware;
    private static uint _framebuffer;

    /// <summary>0 draws into the window.</summary>
    public static void DrawInto(uint frame)
    {
        if (frame != _framebuffer)
        {
            KeepFence();
            _framebuffer = frame;
        }

        Rlgl.EnableFramebuffer(frame);
    }

    public static void StartPainting()
    {
        KeepFence();
        Flush();
    }

    public static void ShowWindow()
    {
        KeepFence();
        Raylib.SwapScreenBuffer();
    }

    /// <summary>The driver first finishes all drawing that uses the old pixels.</summary>
    public static void UpdateRows(uint texture, int top, int width, int height, PixelFormat format, void* pixels)
    {
        KeepFence();
        Rlgl.UpdateTexture(texture, 0, top, width, height, format, pixels);
    }

    /// <summary>This makes the driver start painting, so call it only where painting starts anyway.</summary>
    private static void KeepFence()
    {
        _drawsInSoftware ??= OperatingSystem.IsLinux() && Marshal.PtrToStringUTF8(GetString(Renderer))?.StartsWith("llvmpipe", StringComparison.Ordinal) == true;
        if (_drawsInSoftware == true)
        {
            DeleteSync(Fences[_nextFence]);
            Fences[_nextFence] = FenceSync(CommandsFinished, 0);
            _nextFence = (_nextFence + 1) % Fences.Length;
        }
    }

    [LibraryImport(nameof(Gl), EntryPoint = "glFlush")]
    private static partial void Flush();

    [LibraryImport(nameof(Gl), EntryPoint = "glGetString")]
    private static partial nint GetString(int what);

    [LibraryImport(nameof(Gl), EntryPoint = "glFenceSync")]
    private static partial nint FenceSync(int condition, int flags);

    [LibraryImport(nameof(Gl), EntryPoint = "glDeleteSync")]
    private static partial void DeleteSync(nint fence);
}
