/*
 * A variant of CatchBunnies in which ten different animals escape from a truck lying on its side.
 * Build finds room for the truck and puts motionless animals in its load bed. When the lead time
 * is over, Run removes them, and the inherited Play releases the ones to catch around Nest. Both
 * sets take their models from AnimalOf, so they look the same.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

public sealed class CatchAnimals : CatchBunnies
{
    private const float TruckDegrees = 30f;

    private static readonly Vector3[] TruckPlaces = [new(5f, 0f, 3f), new(-4f, 0f, 4f), new(5f, 0f, 7f), new(-4f, 0f, 8f), new(1f, 0f, 6f), new(1f, 0f, 10f)];

    private static readonly int SolidLayers = Layers.AllBut(AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC, AllStaticMemberVariable.Layer.NPCc);
    /// <summary>
    /// Needs an entry for each animal that the base class releases, which is ten.
    /// </summary>
    private static readonly string[] Load = ["PIG", "LAMB", "DOG", "CAT", "PANDA", "FOX", "KOALA", "DEER", "HAMSTER", "BUNNY"];

    [Listed(Order = 21)]
    private static readonly PartyGame Rules = new(
        21, "Catch the Animals", "paw", "Catch all ten animals with your net. Each player has ten.",
        240f, DoStats.CATCH_THE_BUNNIES, static () => new CatchAnimals())
    {
        AnnouncementSound = "GameStart8", RoomPurpose = "Catch the Animals", CheerSeconds = 5f,
    };

    private readonly List<SceneObject> _waiting = [];
    private Vector3 _truckPlace;

    protected override string AnimalOf(int number) => "pets/" + Load[number];

    protected override Vector3 Nest(SceneObject player) => Transform.Point(_truckPlace - new Vector3(3f, 0f, 1f));

    protected internal override Vector3 StartOf(int place) => Transform.Point(new Vector3(MetresAside(place), 0.05f, -2f));

    protected override void Build()
    {
        // The places are tried in order. If none is free, the first is used all the same.
        _truckPlace = TruckPlaces.FirstOrDefault(IsFree, TruckPlaces[0]);
        // The roll of 90 degrees lays the truck on its side. Raising it by 0.95, half its width,
        // brings that side to the ground.
        World.Spawn("games/truck", _truckPlace + new Vector3(0f, 0.95f, 0f), Angles.ToRotation(0f, TruckDegrees, 90f), parent: Transform);
        for (int i = 0; i < Load.Length; i++)
        {
            // Two columns and five rows inside the tipped bed: number 7 stands at x = -1.7 and z =
            // -0.1, before the turn with the truck.
            var place = new Vector3(-1.1f - (i % 2 * 0.6f), 0f, -1.9f + (i / 2 * 0.6f));
            _waiting.Add(World.Spawn(AnimalOf(i), _truckPlace + Vector3.Transform(place, Angles.ToRotation(0f, TruckDegrees, 0f)), Angles.ToRotation(0f, TruckDegrees - 90f, 0f), parent: Transform));
        }
    }

    private bool IsFree(Vector3 place)
    {
        var turn = Angles.ToRotation(0f, TruckDegrees, 0f);
        // On its side, the truck's height of 2.2 stretches along -X, so its middle is 1.1 away
        // from the place.
        var middle = place + Vector3.Transform(new Vector3(-1.1f, 1.1f, 0f), turn);
        return World.Get<PhysicsWorld>().OverlapBox(Transform.Point(middle), new Vector3(2.4f, 1.8f, 4.8f), Transform.Rotation * turn, [], SolidLayers) == 0;
    }

    protected override void Run(float seconds)
    {
        if (Time >= LeadSeconds)
        {
            _waiting.ForEach(static a => a.Destroy());
            _waiting.Clear();
        }
    }
}
