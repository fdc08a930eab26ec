/*
 * Draws a board with ten pinned notes, either alone as Prop or with posts, a back and a roof as
 * OnPosts. Both use Draw for the board and the papers, and Write for the lettering. Only OnPosts
 * adds a solid.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class NoticeBoard
{
    private static readonly (string Head, string Text)[] Notes =
    [
        ("LUNCH", "CURRY"), ("LOST", "ONE GLOVE"), ("CHOIR", "TODAY AT 3"), ("FOUND", "A TOOTH?"), ("SWAP", "BOOKS, 2-F"), ("CLEANING", "3-B, AGAIN"),
        ("MATHS", "HELP: 2-A"), ("CHESS", "WHEN IT RAINS"), ("GARDEN", "WATER ME!"), ("BAND", "DRUMMER?"),
    ];

    public static readonly Prop Prop = new(Draw);

    public static readonly Prop OnPosts = new(static m =>
    {
        Draw(m);
        foreach (float x in (ReadOnlySpan<float>)[-0.98f, 0.98f])
        {
            m.Post(Palette.WoodDark, x, 0f, 0f, 0.1f, 1.95f, 0.1f, 0.02f);
        }

        m.Post(Palette.WoodDark, 0f, 0.87f, -0.01f, 1.86f, 0.92f, 0.03f).Post(Palette.Roof, 0f, 1.95f, 0f, 2.3f, 0.08f, 0.42f, 0.02f);
        m.SolidPost(Vector3.Zero, 2.1f, 1.95f, 0.2f);
    });

    [Template("props/notice-board")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.Wood, 0f, 0.85f, 0.02f, 1.9f, 0.95f, 0.04f, 0.01f);
        m.Post(Palette.Sand, 0f, 0.9f, 0.03f, 1.8f, 0.85f, 0.04f);
        Span<Color> papers = [Palette.White, Palette.Mustard, Palette.Rose, Palette.Sky, Palette.Cream];
        for (int i = 0; i < Notes.Length; i++)
        {
            var (head, text) = Notes[i];
            float high = 0.25f + (0.08f * Palette.Chance(i + 20));
            // The X axis points to the reader's left.
            var corner = new Vector3(0.7f - (i % 5 * 0.35f) + (0.03f * Palette.Chance(i + 40)), (i < 5 ? 1.71f : 1.29f) - (0.03f * Palette.Chance(i + 7)), 0.055f);
            // The corner marks the top edge, while Post counts from the bottom, so the height is
            // subtracted. The paper ends at z = 0.058 and the lettering lies at 0.059, just in
            // front.
            m.Post(papers[(i * 3) % 5], corner.X, corner.Y - high, corner.Z, 0.31f, high, 0.006f);
            m.Post(i % 2 == 0 ? Palette.Red : Palette.Navy, corner.X, corner.Y - 0.03f, 0.062f, 0.025f, 0.025f, 0.012f);
            Write(m, head, corner + new Vector3(0f, -0.09f, 0.004f), 0.05f);
            Write(m, text, corner + new Vector3(0f, -0.175f, 0.004f), 0.032f);
        }
    }

    /// <summary>
    /// Shrinks a text that is wider than 0.27, so that it stays on the paper of 0.31. A width of
    /// 0.36 at height 0.05 gives 0.0375, while shorter texts keep their height.
    /// </summary>
    private static void Write(Model m, string text, Vector3 middle, float height) =>
        Lettering.Write(m, text, middle, MathF.Min(height, height * 0.27f / Lettering.Width(text, height)), Palette.Navy);
}
