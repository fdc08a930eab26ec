/*
 * Builds the animal truck as one shared model with a single solid box around it. The front points
 * along +Z, the load bed lies behind the cab, and the wheels touch the ground at height 0.
 * CatchAnimals tips it on its side, so its width and height also decide the numbers used there.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage.Models;

namespace Kobura.Game.Minigames;

public static class AnimalTruck
{
    private static readonly Prop Model = new(static m =>
    {
        m.Paint(Palette.Coral).Block(new(-0.85f, 0.45f, 1.1f), new(0.85f, 2f, 2.3f), 0.18f);
        m.Paint(Palette.Sky).Block(new(-0.7f, 1.25f, 2.22f), new(0.7f, 1.85f, 2.33f), 0.04f);
        m.Paint(Palette.WoodLight).Block(new(-0.95f, 0.6f, -2.2f), new(0.95f, 0.75f, 1f), 0.03f);
        for (int i = 0; i < 4; i++)
        {
            // Four boards start at 0.95, 1.29, 1.63 and 1.97, so the top one ends at 2.17, just
            // below the solid box. The back stays open.
            float y = 0.95f + (i * 0.34f);
            m.Paint(Palette.Wood).Block(new(-0.97f, y, -2.2f), new(-0.9f, y + 0.2f, 1f), 0.02f);
            m.Paint(Palette.Wood).Block(new(0.9f, y, -2.2f), new(0.97f, y + 0.2f, 1f), 0.02f);
            m.Paint(Palette.Wood).Block(new(-0.95f, y, 0.93f), new(0.95f, y + 0.2f, 1f), 0.02f);
        }

        for (int side = -1; side <= 1; side += 2)
        {
            m.Paint(Palette.Cream, Finish.Glow).Ball(new(side * 0.58f, 0.8f, 2.28f), new Vector3(0.14f, 0.14f, 0.08f), 2);
            foreach (float z in (ReadOnlySpan<float>)[-1.5f, 1.6f])
            {
                m.Rod(Palette.Navy, new(side * 0.62f, 0.4f, z), new(side * 0.92f, 0.4f, z), 0.4f, 24);
                // The hub reaches 0.02 further out than the tyre, otherwise the tyre would hide
                // it.
                m.Rod(Palette.White, new(side * 0.9f, 0.4f, z), new(side * 0.94f, 0.4f, z), 0.2f, 20);
            }
        }

        m.Solid(new(-0.95f, 0f, -2.2f), new(0.95f, 2.2f, 2.3f));
    });

    [Template("games/truck")]
    public static void Build(SceneObject it) => Model.Build(it);
}
