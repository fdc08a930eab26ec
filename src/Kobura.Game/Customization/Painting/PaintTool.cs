namespace Kobura.Game.Customization.Painting;

/// <summary>The tools for a <see cref="PaintBoard"/>.</summary>
internal enum PaintTool
{
    Brush,
    Pour,
    Stamp,
    Wipe,
}
