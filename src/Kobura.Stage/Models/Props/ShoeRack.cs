/*
 * Draws a shoe rack that is open on two sides, with a panel through its middle, and puts shoes in
 * some of its compartments, picked by number.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Stage.Models;

public static class ShoeRack
{
    public static readonly Prop Prop = new(Draw);

    [Template("props/shoe-rack")]
    public static void Build(SceneObject it) => Prop.Build(it);

    private static void Draw(Model m)
    {
        m.Post(Palette.WoodLight, 0f, 0f, 0f, 2.4f, 0.1f, 0.5f);
        m.Post(Palette.Wood, 0f, 0.1f, 0f, 2.36f, 1.14f, 0.04f);
        m.Post(Palette.WoodLight, 0f, 1.24f, 0f, 2.46f, 0.05f, 0.54f, 0.015f);
        for (int row = 1; row < 4; row++)
        {
            m.Post(Palette.WoodLight, 0f, 0.08f + (row * 0.29f), 0f, 2.4f, 0.025f, 0.5f);
        }

        Span<Color> shoes = [Palette.WoodDark, Palette.Red, Palette.White, Palette.Navy, Palette.WoodDark];
        // Nine uprights enclose eight columns, so the last turn draws only an upright.
        for (int column = 0; column <= 8; column++)
        {
            float x = (column - 4) * 0.3f;
            m.Post(Palette.WoodLight, x, 0.1f, 0f, 0.025f, 1.14f, 0.5f);
            for (int row = 0; column < 8 && row < 4; row++)
            {
                // Rows end at 3, so this number differs for each compartment and ends at 38.
                // Adding 50 for the choice of side keeps those numbers apart from these.
                int number = (column * 5) + row;
                if (Palette.Chance(number) > 0.45f)
                {
                    // At 0.13 from the middle, shoes 0.2 deep stay between the panel's face at
                    // 0.02 and the shelf's edge at 0.25.
                    float z = Palette.Chance(number + 50) > 0.5f ? 0.13f : -0.13f;
                    m.Post(shoes[number % 5], x + 0.15f, 0.11f + (row * 0.29f), z, 0.17f, 0.08f, 0.2f, 0.03f);
                }
            }
        }

        m.SolidPost(Vector3.Zero, 2.46f, 1.29f, 0.54f);
    }
}
