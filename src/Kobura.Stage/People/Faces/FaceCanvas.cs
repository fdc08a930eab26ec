/*
 * Places drawing and mesh on the same patch of the face. On gives the canvas the area's corners
 * swapped, and AddPlate walks from Max to Min, so texture and plate run the same way.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Canvases whose places are metres on the face: X to the wearer's right, which is left in the picture.</summary>
internal static class FaceCanvas
{
    public static Canvas On(Picture picture, (Vector2 Min, Vector2 Max) area) => new(picture, (0, 0, picture.Width, picture.Height), area.Max, area.Min);

    public static void AddPlate(Surface surface, (Vector2 Min, Vector2 Max) area, int columns, int rows, float lift)
    {
        int first = surface.Positions.Count;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                // Columns and rows must be at least 1, as Detail.Pieces ensures.
                var at = new Vector2(column / (float)columns, row / (float)rows);
                var (p, n) = Head.FaceAt(area.Max.X - (at.X * (area.Max.X - area.Min.X)), area.Max.Y - (at.Y * (area.Max.Y - area.Min.Y)));
                surface.Corner(p + (n * lift), n, at, Color.White);
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                // Each row holds columns + 1 corners: with 4 columns, the first quad is 0, 1, 6,
                // 5.
                int a = first + (row * (columns + 1)) + column;
                surface.Quad(a, a + 1, a + columns + 2, a + columns + 1);
            }
        }

        surface.Bind(BodyBones.Face);
    }
}
