/*
 * Adds direct OpenGL calls to those that Rlgl wraps: texture storage in chosen formats, off-screen
 * targets, reading pixels back, overlay blending and clip planes. The texture methods bind a
 * texture through Rlgl, make raw calls that act on whatever is bound, and then unbind it, so that
 * order matters. OpenGL works on the current context, so call them on the thread that owns it.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Kobura.Engine;

/// <summary>Calls of the graphics driver that Raylib does not offer.</summary>
internal static unsafe partial class Gl
{
    private const int Texture2D = 0x0DE1;
    private const int Rgba = 0x1908;
    private const int Bgra = 0x80E1;
    private const int Rgba8 = 0x8058;
    private const int Depth = 0x1902;
    private const int Depth16 = 0x81A5;
    private const int DepthAndStencil = 0x84F9;
    private const int Depth24Stencil8 = 0x88F0;
    private const int UnsignedInt24And8 = 0x84FA;
    private const int CompareMode = 0x884C;
    private const int CompareToTexture = 0x884E;
    private const int ClipDistance = 0x3000;

    /// <summary>
    /// Clip planes from 0 up to, but not including, this number are on. Toggling them elsewhere
    /// would break the count.
    /// </summary>
    private static int _cutPlanes;
    private static bool _hasCompiler = true;

    /// <summary>
    /// The imports name this class as their library, so the resolver loads the platform's OpenGL
    /// for that name. Zero leaves other names to the normal search. .NET throws if an assembly sets
    /// a second resolver.
    /// </summary>
    static Gl() => NativeLibrary.SetDllImportResolver(typeof(Gl).Assembly, static (name, _, _) =>
        name != nameof(Gl) ? 0 : NativeLibrary.Load(
            OperatingSystem.IsWindows() ? "opengl32.dll"
            : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL"
            : "libGL.so.1"));

    /// <summary>
    /// Makes the depth texture tell shader programs whether a given depth lies in front of the stored one, with soft transitions between pixels.
    /// </summary>
    public static void CompareDepths(uint texture)
    {
        Rlgl.EnableTexture(texture);
        TexParameter(Texture2D, CompareMode, CompareToTexture);
        TexParameter(Texture2D, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        TexParameter(Texture2D, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.DisableTexture();
    }

    /// <summary>
    /// Replaces the storage but keeps the texture's number. With null pixels the contents are
    /// undefined until something is drawn.
    /// </summary>
    public static void Use16BitDepths(uint texture, int size)
    {
        Rlgl.EnableTexture(texture);
        TexImage(Texture2D, 0, Depth16, size, size, 0, Depth, GlType.Float, null);
        Rlgl.DisableTexture();
    }

    /// <summary>The formats are the window's. For other formats a software driver would compile each shader program again.</summary>
    public static (uint Texture, uint Frame) LikeWindow(int width, int height, bool isFlat = false)
    {
        // One pixel is enough to get a number from Rlgl; TexImage then sets the real size and
        // format.
        uint texture = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(texture);
        TexImage(Texture2D, 0, Rgba8, width, height, 0, Bgra, GlType.UnsignedByte, null);
        uint frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!isFlat)
        {
            uint depth = Rlgl.LoadTextureDepth(1, 1, false);
            Rlgl.EnableTexture(depth);
            TexImage(Texture2D, 0, Depth24Stencil8, width, height, 0, DepthAndStencil, UnsignedInt24And8, null);
            Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        }

        Rlgl.DisableTexture();
        return (texture, frame);
    }

    /// <summary>The span needs room for four bytes a pixel.</summary>
    public static void Read(uint texture, Span<byte> pixels)
    {
        Rlgl.EnableTexture(texture);
        fixed (byte* first = pixels)
        {
            // The driver gets a bare pointer without a length: 100 by 50 pixels write 20,000
            // bytes, whatever the span holds.
            GetTexImage(Texture2D, 0, Rgba, GlType.UnsignedByte, first);
        }

        Rlgl.DisableTexture();
    }

    /// <summary>The picture must have the window's size.</summary>
    public static void CopyWindow(PictureTarget picture)
    {
        // The copy reads from the bound framebuffer, so the window must be bound first. It stays
        // bound afterwards.
        DrawInto(0);
        Rlgl.EnableTexture(picture.Texture);
        CopyTexSubImage(Texture2D, 0, 0, 0, 0, 0, picture.Width, picture.Height);
        Rlgl.DisableTexture();
    }

    public static void EnableOverlay()
    {
        Rlgl.EnableColorBlend();
        // Alpha is added with factor one, so that coverage builds up: 0.5 over 0.5 gives 0.75,
        // where source alpha as factor would give 0.5. Setting the mode applies these factors, so
        // they come first.
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    /// <summary>
    /// Calls the driver just for planes that change: from 1 to 3 it enables planes 1 and 2, and
    /// back to 0 it disables 2, 1 and 0.
    /// </summary>
    public static void SetCutPlanes(int planes)
    {
        for (; _cutPlanes < planes; _cutPlanes++)
        {
            Enable(ClipDistance + _cutPlanes);
        }

        for (; _cutPlanes > planes; _cutPlanes--)
        {
            Disable(ClipDistance + _cutPlanes - 1);
        }
    }

    public static void ReleaseCompiler()
    {
        if (_hasCompiler)
        {
            try
            {
                ReleaseShaderCompiler();
            }
            catch (EntryPointNotFoundException)
            {
                // The driver lacks the function. Remembering this spares an exception at each
                // later call.
                _hasCompiler = false;
            }
        }
    }

    [LibraryImport(nameof(Gl), EntryPoint = "glReleaseShaderCompiler")]
    private static partial void ReleaseShaderCompiler();

    [LibraryImport(nameof(Gl), EntryPoint = "glEnable")]
    private static partial void Enable(int ability);

    [LibraryImport(nameof(Gl), EntryPoint = "glDisable")]
    private static partial void Disable(int ability);

    [LibraryImport(nameof(Gl), EntryPoint = "glGetTexImage")]
    private static partial void GetTexImage(int target, int level, int format, int type, void* pixels);

    [LibraryImport(nameof(Gl), EntryPoint = "glCopyTexSubImage2D")]
    private static partial void CopyTexSubImage(int target, int level, int toX, int toY, int x, int y, int width, int height);

    [LibraryImport(nameof(Gl), EntryPoint = "glTexImage2D")]
    private static partial void TexImage(int target, int level, int kept, int width, int height, int border, int format, int type, void* pixels);

    [LibraryImport(nameof(Gl), EntryPoint = "glTexParameteri")]
    private static partial void TexParameter(int target, int name, int value);
}
