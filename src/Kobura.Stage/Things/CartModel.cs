/*
 * Draws a shopping cart from thin rods and registers it as a single catalogue entry. The basket
 * comes first, as six rings that widen upwards, then its floor and the wires between bottom and
 * top ring, and last the handle, legs and wheels. Ring sizes and wire ends are written out
 * separately, so they have to be changed together.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Stage.Things;

internal static class CartModel
{
    private static readonly Color Dark = Color.FromHex("#3B3048");

    [CatalogueFamily("carts")]
    public static void AddTo(Catalogue catalogue)
    {
        catalogue.AddThing("Car Items/SHOPPING_CART", DrawCart);
    }

    private static void DrawCart(Model m)
    {
        for (int i = 0; i <= 5; i++)
        {
            // From i = 0 to 5 the height goes from 0.42 to 0.87, the half width from 0.25 to 0.31
            // and the front from 0.42 to 0.52. The back stays at -0.4, and the last ring is the
            // thick coral rim.
            float y = 0.42f + (i * 0.09f);
            float wide = 0.25f + (i * 0.012f);
            float front = 0.42f + (i * 0.02f);
            var color = i == 5 ? Palette.Coral : Palette.Metal;
            float thick = i == 5 ? 0.02f : 0.008f;
            m.Rod(color, new(-wide, y, front), new(wide, y, front), thick);
            m.Rod(color, new(-wide, y, -0.4f), new(wide, y, -0.4f), thick);
            for (int side = -1; side <= 1; side += 2)
            {
                m.Rod(color, new(side * wide, y, -0.4f), new(side * wide, y, front), thick);
            }
        }

        m.Post(Palette.Metal, 0f, 0.405f, 0.01f, 0.5f, 0.02f, 0.82f);
        for (int i = 0; i <= 6; i++)
        {
            float part = i / 6f;
            for (int side = -1; side <= 1; side += 2)
            {
                // The ends repeat the lowest and highest ring: at part = 1 the wire goes from Z =
                // 0.42 at the bottom to 0.52 at the rim.
                m.Rod(Palette.Metal, new(side * 0.25f, 0.42f, -0.4f + (part * 0.82f)), new(side * 0.31f, 0.87f, -0.4f + (part * 0.92f)), 0.008f);
            }

            m.Rod(Palette.Metal, new(-0.25f + (part * 0.5f), 0.42f, 0.42f), new(-0.31f + (part * 0.62f), 0.87f, 0.52f), 0.008f);
        }

        m.Rod(Palette.Coral, new(-0.3f, 0.98f, -0.55f), new(0.3f, 0.98f, -0.55f), 0.026f, 12);
        for (int side = -1; side <= 1; side += 2)
        {
            m.Rod(Palette.MetalDark, new(side * 0.29f, 0.98f, -0.55f), new(side * 0.25f, 0.42f, -0.38f), 0.016f);
            foreach (float z in (ReadOnlySpan<float>)[-0.34f, 0.36f])
            {
                m.Rod(Palette.MetalDark, new(side * 0.22f, 0.41f, z), new(side * 0.22f, 0.08f, z), 0.014f);
                // The wheel is a short rod across X. Its radius equals its centre's height, 0.08,
                // so it just touches the ground.
                m.Rod(Dark, new((side * 0.22f) - 0.02f, 0.08f, z), new((side * 0.22f) + 0.02f, 0.08f, z), 0.08f, 16);
            }
        }

        m.SolidPost(Vector3.Zero, 0.6f, 0.9f, 1f);
    }
}
