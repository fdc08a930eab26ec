using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <param name="Texture">Position in the texture: in pixels for glyphs, otherwise from 0 to 1.</param>
/// <param name="Local">Position in pixels from the middle of the rounded box.</param>
/// <param name="Half">Half the size of the box.</param>
/// <param name="Shape">X: radius, or reach of a glyph's distance field. Y: width of a border, softness of a shadow or thickening of a glyph. Z: kind
/// of shape.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct CanvasVertex(Vector2 At, Vector2 Texture, Vector2 Local, Vector2 Half, Vector3 Shape, Color Color);
