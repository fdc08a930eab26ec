using System.Numerics;
using System.Runtime.InteropServices;

namespace Kobura.Engine;

/// <summary>One corner of a rectangle to draw, as the canvas shader reads it.</summary>
/// <param name="At">Position in pixels.</param>
/// <param name="Texture">Position in the texture.</param>
/// <param name="Local">Position in pixels from the middle of the rounded box.</param>
/// <param name="Half">Half the size of the box.</param>
/// <param name="Shape">Radius; width of the border, softness or thickness; and the number of the kind.</param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public readonly record struct CanvasVertex(Vector2 At, Vector2 Texture, Vector2 Local, Vector2 Half, Vector3 Shape, Color Color);
