using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>One corner of a rectangle to draw, as the canvas shader reads it.</summary>
/// <param name="Texture">Position in the texture: in pixels for glyphs, otherwise from 0 to 1.</param>
/// <param name="Local">Position in pixels from the middle of the rounded box.</param>
/// <param name="Half">Half the size of the box.</param>
/// <param name="Shape">Radius, or reach of a glyph's distance field; width of the border, softness or thickness; and the number of the kind.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct CanvasVertex(Vector2 At, Vector2 Texture, Vector2 Local, Vector2 Half, Vector3 Shape, Color Color);
