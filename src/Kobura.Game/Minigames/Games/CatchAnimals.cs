using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>Catch the animals: a truck lies on its side, and its load runs about.</summary>
public sealed class CatchAnimals : CatchBunnies
{
    private const float Turn = 30f;

    private static readonly Vector3 Truck = new(5f, 0f, 3f);
    private static readonly string[] Load = ["PIG", "LAMB", "DOG", "CAT", "PANDA", "FOX", "KOALA", "DEER", "HAMSTER", "BUNNY"];

    [Listed(Order = 21)]
    private static readonly PartyGame Rules = new(
        21, "Catch the Animals", "paw", "Catch all ten animals with your net. Each player has ten.",
        240f, DoStats.CATCH_THE_BUNNIES, static () => new CatchAnimals())
    {
        Call = "GameStart8", Play = "Catch the Animals", Cheering = 5f,
    };

    private readonly List<SceneObject> _waiting = [];

    protected override string AnimalOf(int number) => "pets/" + Load[number];

    protected override Vector3 Nest(SceneObject player) => Transform.Point(Truck - new Vector3(3f, 0f, 1f));

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(Aside(place), 0.05f, -2f));

    protected override void Build()
    {
        World.Spawn("games/truck", Truck + new Vector3(0f, 0.95f, 0f), Angles.ToRotation(0f, Turn, 90f), parent: Transform);
        for (int i = 0; i < Load.Length; i++)
        {
            var place = new Vector3(-1.1f - (i % 2 * 0.6f), 0f, -1.9f + (i / 2 * 0.6f));
            _waiting.Add(World.Spawn(AnimalOf(i), Truck + Vector3.Transform(place, Angles.ToRotation(0f, Turn, 0f)), Angles.ToRotation(0f, Turn - 90f, 0f), parent: Transform));
        }
    }

    /// <summary>They look out of the truck until everybody may run.</summary>
    protected override void Run(float seconds)
    {
        if (Time >= Lead)
        {
            _waiting.ForEach(static a => a.Destroy());
            _waiting.Clear();
        }
    }
}
