using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.School;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.Town;

internal static class TownAreas
{
    private const float StairViewMetres = 2.7f;

    public static readonly AreaSet All = new(
        new Bounds(new Vector3(-110f, -2f, -36f), new Vector3(72f, 22f, 70f)),
        [
            new("Meadows", Meadows, SquareSideMetres: 60f),
            new("SchoolYard", SchoolYard.Draw),
            new("School", SchoolShell.Draw),
            .. Floors(),
            new("School_Stairs", Staircase.Draw,
            [
                Around(new Vector3(-SchoolPlan.East, 0f, SchoolPlan.South), new Vector3(SchoolPlan.East, SchoolPlan.RoofLevel + 3f, SchoolPlan.North), 1f),
            ]),
            new("GymHall", Gym.Outside),
            new("GymInside", Gym.Inside, [Around(new Vector3(Gym.West, 0f, Gym.South), new Vector3(Gym.East, 9f, Gym.North), 7f)]),
            new("Street", Street.Draw),
            .. ShopInsides(),
            new("River", River.Draw),
            new("Park", Park.Draw),
            new("Backdrop", Backdrop.Draw, SquareSideMetres: 150f),
        ]);

    private static Model Meadows()
    {
        var m = new Model();
        Ground.Grass(m, -108f, -27f, River.West, 84f);
        Ground.Grass(m, River.East, -40f, 70f, 84f);
        m.Solid(new Vector3(-120f, -3f, -40f), new Vector3(River.West, 0f, 90f));
        m.Solid(new Vector3(River.East, -3f, -40f), new Vector3(80f, 0f, 90f));
        return m;
    }

    private static IEnumerable<Area> Floors()
    {
        for (int i = 0; i < SchoolPlan.Floors; i++)
        {
            int floor = i;
            yield return new($"School_Floor{floor + 1}", () => SchoolFloor.Draw(floor), [.. ViewsOf(floor)], SquareSideMetres: 18f);
        }
    }

    /// <summary>The spaces from which a floor is visible.</summary>
    private static IEnumerable<Bounds> ViewsOf(int floor)
    {
        float y = floor * SchoolPlan.Storey;
        yield return Box(-SchoolPlan.East, SchoolPlan.East, y - 0.1f, y + SchoolPlan.Storey);
        yield return Box(-SchoolPlan.East, -SchoolPlan.StairWellX, y - 2.5f, y + SchoolPlan.Storey + StairViewMetres);
        yield return Box(SchoolPlan.StairWellX, SchoolPlan.East, y - 2.5f, y + SchoolPlan.Storey + StairViewMetres);
        if (floor == 0)
        {
            yield return new Bounds(new Vector3(-16f, -1f, SchoolPlan.South - 22f), new Vector3(16f, 5f, SchoolPlan.South));
            yield return Box(SchoolPlan.East, Gym.West + 6f, -1f, 5f);
        }

        static Bounds Box(float west, float east, float low, float high) =>
            new(new Vector3(west, low, SchoolPlan.South), new Vector3(east, high, SchoolPlan.North));
    }

    private static IEnumerable<Area> ShopInsides()
    {
        for (int i = 0; i < Shops.All.Length; i++)
        {
            var (kind, at) = (Shops.All[i], Street.Shop(i));
            yield return new(
                kind.Name, () => new Model().Put(ShopHouse.Inside(kind), at), [new Bounds(at - new Vector3(26f, 1f, 9f), at + new Vector3(26f, 12f, 26f))]);
        }
    }

    private static Bounds Around(Vector3 min, Vector3 max, float reach) =>
        new(min - new Vector3(reach, 1f, reach), max + new Vector3(reach, 0f, reach));
}
