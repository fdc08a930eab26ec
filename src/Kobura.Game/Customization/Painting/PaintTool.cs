namespace Kobura.Game.Customization.Painting;

/// <summary>What the pointer does on a <see cref="PaintBoard"/>.</summary>
internal enum PaintTool
{
    Brush,
    Pour,
    Stamp,
    Wipe,
}
