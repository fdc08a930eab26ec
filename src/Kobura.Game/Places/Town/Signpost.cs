using System.Numerics;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class Signpost
{
    /// <param name="boards">The text of each board, and its direction in degrees clockwise from north.</param>
    public static void Draw(Model m, Vector3 foot, params (string Text, float Heading)[] boards)
    {
        m.Rod(Palette.Wood, foot, foot + new Vector3(0f, 2.5f, 0f), 0.05f, 8);
        m.Paint(Palette.Mustard).Ball(foot + new Vector3(0f, 2.55f, 0f), 0.09f);
        m.SolidPost(foot, 0.14f, 2.4f, 0.14f);
        for (int i = 0; i < boards.Length; i++)
        {
            var (text, heading) = boards[i];
            float length = 0.35f + (text.Length * 0.135f);
            var board = new Model();

            // The board points to +X.
            board.Post(Palette.Cream, length / 2f, 0f, 0f, length, 0.26f, 0.05f, 0.01f);
            board.Paint(Palette.Coral).Prism([new(length, -0.026f), new(length, 0.026f), new(length + 0.16f, 0.006f), new(length + 0.16f, -0.006f)], 0f, 0.26f);
            Lettering.Write(board, text, new Vector3(length / 2f, 0.13f, 0.027f), 0.15f, Palette.Navy);
            var back = new Model();
            Lettering.Write(back, text, new Vector3(-length / 2f, 0.13f, 0.027f), 0.15f, Palette.Navy);
            board.Put(back, Vector3.Zero, 180f);
            m.Put(board, foot + new Vector3(0f, 2.1f - (i * 0.32f), 0f), heading - 90f);
        }
    }
}
