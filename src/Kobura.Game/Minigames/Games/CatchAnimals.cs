using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;

namespace Kobura.Game.Minigames;

/// <summary>Catch the animals: a truck lies on its side, and its load runs about.</summary>
public sealed class CatchAnimals : CatchBunnies
{
    private static readonly Vector3 Truck = new(5f, 0f, 3f);
    private static readonly string[] Load = ["PIG", "LAMB", "DOG", "CAT", "PANDA", "FOX", "KOALA", "DEER", "HAMSTER", "BUNNY"];

    [Listed(Order = 21)]
    private static readonly PartyGame Rules = new(
        21, "Catch the Animals", "paw", "Catch all ten animals with your net.", 240f, DoStats.CATCH_THE_BUNNIES, static () => new CatchAnimals()) { Call = "GameStart8", Play = "Catch the Animals", Cheering = 5f };

    protected override string AnimalOf(int number) => "pets/" + Load[number];

    protected override Vector3 Nest(SceneObject player) => Field.Transform.Point(Truck - new Vector3(3f, 0f, 1f));

    protected override Vector3 StartOf(int player) => Field.Transform.Point(new Vector3(GameField.Aside(player), 0.05f, -2f));

    protected override void Build() =>
        World.Spawn("games/truck", Truck + new Vector3(0f, 0.95f, 0f), Angles.ToRotation(0f, 30f, 90f), parent: Transform);
}
