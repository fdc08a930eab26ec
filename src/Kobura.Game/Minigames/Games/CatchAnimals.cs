using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Minigames;

/// <summary>Catch the animals: a truck lies on its side, and its load runs about.</summary>
public sealed class CatchAnimals : CatchBunnies
{
    private static readonly Vector3 Truck = new(5f, 0f, 3f);
    private static readonly string[] Load = ["PIG", "LAMB", "DOG", "CAT", "PANDA", "FOX", "KOALA", "DEER", "HAMSTER", "BUNNY"];

    [Listed(Order = 21)]
    private static readonly PartyGame Rules = new(
        21, "Catch the Animals", "paw", "Catch all ten animals with your net.", 240f, DoStats.CATCH_THE_BUNNIES, static () => new CatchAnimals()) { Call = "GameStart8", Play = "Catch the Animals", Cheering = 5f };

    private static readonly Prop Model = new(static m =>
    {
        m.Paint(Palette.Coral).Block(new(-0.85f, 0.45f, 1.1f), new(0.85f, 2f, 2.3f), 0.18f);
        m.Paint(Palette.Sky).Block(new(-0.7f, 1.25f, 2.22f), new(0.7f, 1.85f, 2.33f), 0.04f);
        m.Paint(Palette.WoodLight).Block(new(-0.95f, 0.6f, -2.2f), new(0.95f, 0.75f, 1f), 0.03f);
        for (int i = 0; i < 4; i++)
        {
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
                m.Rod(Palette.White, new(side * 0.9f, 0.4f, z), new(side * 0.94f, 0.4f, z), 0.2f, 20);
            }
        }

        m.Solid(new(-0.95f, 0f, -2.2f), new(0.95f, 2.2f, 2.3f));
    });

    [Template("games/truck")]
    public static void BuildTruck(SceneObject it) => Model.Build(it);

    protected override string AnimalOf(int number) => "pets/" + Load[number];

    protected override Vector3 Nest(SceneObject player) => Field.Transform.Point(Truck - new Vector3(3f, 0f, 1f));

    protected override Vector3 StartOf(int player) => Field.Transform.Point(new Vector3(GameField.Aside(player), 0.05f, -2f));

    protected override void Build() =>
        World.Spawn("games/truck", Field.Transform.Point(Truck + new Vector3(0f, 0.95f, 0f)), Field.Transform.Rotation * Angles.ToRotation(0f, 30f, 90f), parent: Transform);
}
