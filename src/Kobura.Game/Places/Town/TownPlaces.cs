using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Places.School;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Places.Town;

public static class TownPlaces
{
    private const float SecondFloor = SchoolPlan.Storey;
    private const float ThirdFloor = SchoolPlan.Storey * 2f;
    private const float Roof = SchoolPlan.RoofLevel;

    [Listed]
    private static readonly Maps.PlaceCount Count = new(AllStaticMemberVariable.SCENE_GIRL_QZ, static () => All!.Count);

    public static readonly IReadOnlyList<(string Name, string Kind, Vector3 At)> All =
    [
        ("Place_Gate", "ENTRANCE", new(1.4f, 0f, 7f)),
        ("Place_OldCherryTree", "SOCIAL", new(-19f, 0f, 13.6f)),
        ("Place_SportsField", "GYM", new(33f, 0f, 14f)),
        ("Place_EntranceHall", "LOCKER_ROOM", new(0f, 0f, 42f)),
        ("Place_Classroom_1A", "CLASS_ROOM", new(-21.9f, 0f, 45f)),
        ("Place_Classroom_1B", "CLASS_ROOM", new(-13.7f, 0f, 45f)),
        ("Place_Infirmary", "SICK", new(11f, 0f, 42.4f)),
        ("Place_Office", "", new(16.5f, 0f, 45f)),
        ("Place_Classroom_2A", "CLASS_ROOM", new(-21.9f, SecondFloor, 45f)),
        ("Place_Classroom_2B", "CLASS_ROOM", new(-13.7f, SecondFloor, 45f)),
        ("Place_Library", "WISDOM", new(1.5f, SecondFloor, 41.2f)),
        ("Place_ArtRoom", "BORED", new(8.3f, SecondFloor, 45f)),
        ("Place_ScienceRoom", "CLASS_ROOM", new(16.5f, SecondFloor, 45f)),
        ("Place_Classroom_3A", "CLASS_ROOM", new(-21.9f, ThirdFloor, 45f)),
        ("Place_Classroom_3B", "CLASS_ROOM", new(-13.7f, ThirdFloor, 45f)),
        ("Place_Lounge", "HUNGER", new(0.6f, ThirdFloor, 45.1f)),
        ("Place_MusicRoom", "BORED", new(8.5f, ThirdFloor, 45.2f)),
        ("Place_Classroom_3C", "CLASS_ROOM", new(16.6f, ThirdFloor, 45f)),
        ("Place_Roof", "SOCIAL", new(-8f, Roof, 43f)),
        ("Place_Gym", "GYM", new(44f, 0f, 46f)),
        ("Place_FlowerShop", "PLANT_FOOD", Shop(0)),
        ("Place_Bakery", "HUNGER", Shop(1)),
        ("Place_BookShop", "MANGA_STORE", Shop(2)),
        ("Place_Cafe", "THIRST", Shop(3)),
        ("Place_Grocery", "HUNGER", Shop(4)),
        ("Place_MusicShop", "BORED", Shop(5)),
        ("Place_ToyShop", "BORED", Shop(6)),
        ("Place_SwimmingPlace", "", River.SwimmingEntrance),
        ("Place_Bridge", "", new(-54.5f, 1.2f, -6.5f)),
        ("Place_Fountain", "LONELY", new(-78f, 0f, 4f)),
        ("Place_Playground", "BORED", new(-94f, 0f, 32f)),
        ("Place_Pavilion", "SOCIAL", new(-71f, 0f, 36f)),
    ];

    private static readonly Dictionary<string, Vector3> Landmarks = new()
    {
        ["Place_OldCherryTree"] = new(SchoolYard.OldTree.X, 2f, SchoolYard.OldTree.Y),
        ["Place_Fountain"] = new(Park.Plaza.X, 1f, Park.Plaza.Y),
        ["Place_Playground"] = new(Park.Playground.X, 1f, Park.Playground.Y),
    };

    private static readonly Vector3 BehindCounter = new(1.7f, 0f, -5.7f), Till = new(1.7f, 0.9f, -4.1f);

    private static readonly Vector3[] Outside =
    [
        new(0f, 0f, 6f), new(0f, 0f, 16f), new(-8f, 0f, 17f), new(-14.6f, 0f, 17f), new(-19f, 0f, 24f), new(-19f, 0f, 34f),
        new(-6f, 0f, 35.5f), new(10f, 0f, 35.5f), new(30f, 0f, 35.5f), new(9f, 0f, 31f), new(1.5f, 0f, 24f),
    ];

    private static readonly Vector3[] Inside =
    [
        new(0f, 0f, 41f), new(0f, 0f, 47.6f), new(-22f, 0f, 47.6f), new(-25f, SecondFloor, 47.6f), new(0f, SecondFloor, 47.6f), new(25f, SecondFloor, 47.6f),
        new(25f, ThirdFloor, 47.6f), new(0f, ThirdFloor, 47.6f), new(-22f, ThirdFloor, 47.6f), new(-25f, 0f, 47.6f),
    ];

    private static readonly Vector3[] CreepRoute =
    [
        new(-8f, 0f, 7f), new(-15f, 0f, 6f), new(-26f, 0f, 6f), new(-31f, 0f, 14f), new(-28f, 0f, 24f), new(-19f, 0f, 28f), new(-11f, 0f, 28f),
        new(-9f, 0f, 20f), new(9f, 0f, 26f), new(9f, 0f, 19f), new(9f, 0f, 11f), new(16f, 0f, 6f), new(25f, 0f, 9f), new(34f, 0f, 10f),
        new(44f, 0f, 9f), new(50f, 0f, 15f), new(49f, 0f, 25f), new(40f, 0f, 29f), new(31f, 0f, 24f), new(21f, 0f, 24f),
    ];

    private static readonly Vector3[] CreepTrapRoute = [new(-46.6f, 0f, 40f), new(-46.6f, 0f, 20f), new(-46.6f, 0f, 46f), new(-46.6f, 0f, 14f), new(-46.6f, 0f, 52f)];

    internal static void AddTo(Scene scene)
    {
        var counters = Shops.All.Select(static (s, i) => KeyValuePair.Create("Place_" + s.Name, Street.Shop(i) + BehindCounter + Vector3.UnitY));
        Spots.AddPlaces(scene, All, Landmarks.Concat(counters).ToDictionary());
        for (int i = 0; i < Shops.All.Length; i++)
        {
            scene.Add("Counter_" + Shops.All[i].Name, Street.Shop(i) + BehindCounter).Add<Counter>();
            scene.Add("Till_" + Shops.All[i].Name, Street.Shop(i) + Till)
                .Add(new Remark { Text = "Shops are for a look and a chat. Whoever keeps this one is here by day" });
        }

        Spots.AddStarts(scene, new Vector3(0f, 0f, 3f), 0f, [new(0f, 0f, 3f), new(-1.5f, 0f, 5f), new(1.5f, 0f, 5f), new(-1.2f, 0f, 8f), new(1.2f, 0f, 8f)]);
        var entrance = scene.Add("SchoolDoor", new Vector3(0f, 0f, 37.6f));
        entrance.Add<SchoolDoor>();
        Spots.AddPoints(entrance, "Behind", [new(0f, 0f, 4.4f), new(-9f, 0f, 10f), new(0f, 0f, 10f), new(9f, 0f, 10f)]);
        Spots.AddPath(scene, "Outside", Outside);
        Spots.AddPath(scene, "Inside", Inside);
        Spots.AddPath(scene, "Creep", CreepRoute);
        Spots.AddPath(scene, "CreepExtra", CreepTrapRoute);
        scene.Add("CreepTrap", new Vector3(-46.6f, 0f, 30f)).Add<CreepTrap>(static t => t.Radius = 4f);
    }

    private static Vector3 Shop(int number) => Street.Shop(number) + new Vector3(0f, 0f, -2.4f);
}
