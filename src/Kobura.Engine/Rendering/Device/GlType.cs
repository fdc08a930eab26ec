/*
 * OpenGL's numbers for the component type of data passed to it.
 */
namespace Kobura.Engine;

internal static class GlType
{
    public const int UnsignedByte = 0x1401;
    public const int Short = 0x1402;
    public const int Float = 0x1406;
}
