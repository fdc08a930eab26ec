/*
 * Draws a straight fence along X, centred on X 0, with a low wall, two rails, posts and a solid
 * taller than all of them.
 */
using System.Numerics;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class RoofFence
{
    public static void Draw(Model m, float z, float y, float reach)
    {
        m.Paint(Palette.Peach).Block(new Vector3(-reach, y, z - 0.1f), new Vector3(reach, y + 0.4f, z + 0.1f), 0.03f);
        m.Paint(Palette.Teal).Block(new Vector3(-reach, y + 1.5f, z - 0.035f), new Vector3(reach, y + 1.57f, z + 0.035f));
        m.Paint(Palette.Teal).Block(new Vector3(-reach, y + 0.5f, z - 0.025f), new Vector3(reach, y + 0.55f, z + 0.025f));
        // Rounding down widens the spacing so that posts stand on both ends: a reach of 10 gives
        // 57 gaps of 0.351 m. Reach must be at least 0.175.
        int posts = (int)(reach * 2f / 0.35f);
        for (int i = 0; i <= posts; i++)
        {
            bool strong = i % 7 == 0;
            float x = -reach + (reach * 2f * i / posts);
            m.Post(Palette.Teal, x, y + 0.4f, z, strong ? 0.08f : 0.025f, strong ? 1.25f : 1.1f, strong ? 0.08f : 0.025f);
        }

        m.Solid(new Vector3(-reach, y, z - 0.1f), new Vector3(reach, y + 2.5f, z + 0.1f), isOpen: true);
    }
}
