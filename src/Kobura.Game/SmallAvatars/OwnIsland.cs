/*
 * Builds the player's own island as a scene and offers it as a journey in the edition with small
 * figures. BuildPlace lays down climate and map alone and serves both the picture and the scene.
 * Build runs it first, then adds the fence, the starts, the building ground and the mark that
 * selects Islands.Own.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.SmallAvatars;

internal static class OwnIsland
{
    public const string Name = "Quessa_VW_and_YH";

    private const float RadiusMetres = 38f, StartHour = 10f;
    private static readonly Vector3 Arrival = new(0f, 0.05f, -30f);
    private static readonly Climate Climate = new() { FogStartMetres = 240f, FogEndMetres = 1200f };

    /// <summary>
    /// Stands above Way because static fields are initialised in textual order and Way reads it.
    /// </summary>
    public static readonly PlacePicture Picture = new("pictures/" + Name, BuildPlace, static () => (new(-30f, 15f, -62f), new(2f, -6f, 0f), 52f), StartHour);

    [Listed]
    private static readonly Journey Way = new(Name, 20, "Your island", "Build on it whatever you like")
    {
        IsInEdition = static () => EditionHas.SmallFigures,
        Photo = Picture,
        NamedPlaceCount = 1,
    };

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene)
    {
        foreach (float progress in BuildPlace(scene))
        {
            // Leaves room for the steps below: 0.9 becomes 0.882, and 1 follows at the end.
            yield return progress * 0.98f;
        }

        Spots.AddInvisibleFence(scene, RadiusMetres + 0.6f);
        Spots.AddPlace(scene, "Place_OwnIsland", "", new(0f, 0f, -2.5f));
        // Five starts side by side, 1.3 apart, from x -2.6 to 2.6.
        Spots.AddStarts(scene, Arrival, 0f, [.. Enumerable.Range(-2, 5).Select(static i => Arrival + new Vector3(i * 1.3f, 0f, 0f))]);
        // The building radius of 37 ends inside the fence at 38.6.
        scene.Add("BuildingGround").Add<BuildingGround>(static g => (g.Radius, g.IsOpenToAll, g.IsOnlyForBuilding) = (RadiusMetres - 1f, true, true));
        scene.Add("OwnIsland").Add<IslandMark>(static m => m.Island = Islands.Own);
        MapEntry.AddTo(scene);
        yield return 1f;
    }

    private static IEnumerable<float> BuildPlace(Scene scene)
    {
        scene.Add("Climate").Add<ClimateZone>(static z => (z.Climate, z.StartHour) = (Climate, StartHour));
        scene.Place("VW_MAPS/VW_MAP_0", Vector3.Zero, Vector3.Zero);
        yield return 0.9f;
    }
}
