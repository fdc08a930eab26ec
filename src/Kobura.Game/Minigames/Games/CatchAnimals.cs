using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>Catch the animals: a truck lies on its side, and its animals run about.</summary>
public sealed class CatchAnimals : CatchBunnies
{
    private const float Turn = 30f;

    // The best place comes first. Flower boxes, trees and walls block some of them.
    private static readonly Vector3[] Verges = [new(5f, 0f, 3f), new(-4f, 0f, 4f), new(5f, 0f, 7f), new(-4f, 0f, 8f), new(1f, 0f, 6f), new(1f, 0f, 10f)];

    private static readonly int Solid = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);
    private static readonly string[] Load = ["PIG", "LAMB", "DOG", "CAT", "PANDA", "FOX", "KOALA", "DEER", "HAMSTER", "BUNNY"];

    [Listed(Order = 21)]
    private static readonly PartyGame Rules = new(
        21, "Catch the Animals", "paw", "Catch all ten animals with your net. Each player has ten.",
        240f, DoStats.CATCH_THE_BUNNIES, static () => new CatchAnimals())
    {
        Call = "GameStart8", Play = "Catch the Animals", Cheering = 5f,
    };

    private readonly List<SceneObject> _waiting = [];
    private Vector3 _truck;

    protected override string AnimalOf(int number) => "pets/" + Load[number];

    protected override Vector3 Nest(SceneObject player) => Transform.Point(_truck - new Vector3(3f, 0f, 1f));

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(Aside(place), 0.05f, -2f));

    protected override void Build()
    {
        _truck = Verges.FirstOrDefault(IsFree, Verges[0]);
        World.Spawn("games/truck", _truck + new Vector3(0f, 0.95f, 0f), Angles.ToRotation(0f, Turn, 90f), parent: Transform);
        for (int i = 0; i < Load.Length; i++)
        {
            var place = new Vector3(-1.1f - (i % 2 * 0.6f), 0f, -1.9f + (i / 2 * 0.6f));
            _waiting.Add(World.Spawn(AnimalOf(i), _truck + Vector3.Transform(place, Angles.ToRotation(0f, Turn, 0f)), Angles.ToRotation(0f, Turn - 90f, 0f), parent: Transform));
        }
    }

    private bool IsFree(Vector3 place)
    {
        var turn = Angles.ToRotation(0f, Turn, 0f);
        var middle = place + Vector3.Transform(new Vector3(-1.1f, 1.1f, 0f), turn);
        return World.Get<PhysicsWorld>().OverlapBox(Transform.Point(middle), new Vector3(2.4f, 1.8f, 4.8f), Transform.Rotation * turn, [], Solid) == 0;
    }

    protected override void Run(float seconds)
    {
        if (Time >= Lead)
        {
            _waiting.ForEach(static a => a.Destroy());
            _waiting.Clear();
        }
    }
}
