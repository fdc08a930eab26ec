/*
 * Selects how the board paints; Stamp goes with a motif.
 */
namespace Kobura.Game.Customization.Painting;

internal enum PaintTool
{
    Brush,
    Pour,
    Stamp,
    Wipe,
}
