/*
 * Builds the mushroom island's scene and lists it as a journey. Build first runs BuildPlace, which
 * sets the climate and places the map, and then adds what only the playable scene needs: fence,
 * named places, starts, the invasion and the rings. The picture uses BuildPlace alone, so it shows
 * the place without rings or an invasion.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Places.Maps;
using Kobura.Game.Player;
using Kobura.Game.SmallAvatars;
using Kobura.Stage;

namespace Kobura.Game.Island;

internal static class MushroomIsland
{
    public const string Name = "MushroomIsland";

    private const float GroundRadius = 39f, StartHour = 18.6f;

    private static readonly Vector3 Arrival = new(0f, 0.05f, 31f);

    private static readonly Climate Climate = new()
    {
        FogStartMetres = 120f, FogEndMetres = 700f, RainShare = 0.15f,
        HazeColor = Color.FromHex("#FBDCD2"), GroundColor = Color.FromHex("#BFB4E6"), SunColor = Color.FromHex("#FFE9C9"),
    };

    public static readonly PlacePicture Picture = new("pictures/" + Name, BuildPlace, static () => (new(-13f, 6f, 37f), new(1f, 1.5f, 8f), 55f), StartHour);

    [Listed]
    private static readonly Journey Way = new(Name, 21, "Mushroom island", "Beat plush monsters, wave after wave")
    {
        IsInEdition = static () => EditionHas.SmallFigures,
        Photo = Picture,
        NamedPlaceCount = 2,
    };

    [Scene(Name)]
    public static IEnumerable<float> Build(Scene scene)
    {
        foreach (float progress in BuildPlace(scene))
        {
            // Scales the 0.9 of BuildPlace to 0.882, so that progress stays below 1 until the
            // objects below have been added.
            yield return progress * 0.98f;
        }

        Spots.AddInvisibleFence(scene, GroundRadius + 0.3f);
        // Lies at z = 23, amid the rings, which stand between z = 19 and z = 26.
        Spots.AddPlace(scene, "Place_MushroomRings", "", Arrival - new Vector3(0f, 0f, 8f));
        Spots.AddPlace(scene, "Place_MushroomGraveyard", "", Vector3.Zero);
        // Ten starts in two rows of five, 1.3 m apart. The division i / 5 drops the remainder and
        // gives the row: i = 7 stands at x = 0 in the second row, 1.3 m behind Arrival.
        Spots.AddStarts(scene, Arrival, 180f, [.. Enumerable.Range(0, 10).Select(static i => Arrival + new Vector3(((i % 5) - 2) * 1.3f, 0f, i / 5 * 1.3f))]);
        scene.Add("Island").Add<IslandMark>(static m => m.Island = Islands.Mushrooms);
        scene.Add("Invasion").Add<Invasion>();
        foreach (var (kind, x, z) in (ReadOnlySpan<(RingKind, float, float)>)
        [
            (RingKind.Waves, 0f, 19f), (RingKind.Easier, -6f, 25f), (RingKind.Reload, 6.5f, 21.5f), (RingKind.Harder, 6f, 26f),
        ])
        {
            scene.Add("Ring_" + kind, new Vector3(x, 0.02f, z)).Add<IslandRing>(r => r.Kind = kind);
        }

        MapEntry.AddTo(scene);
        yield return 1f;
    }

    private static IEnumerable<float> BuildPlace(Scene scene)
    {
        scene.Add("Climate").Add<ClimateZone>(static z => (z.Climate, z.StartHour) = (Climate, StartHour));
        scene.Place("VW_MAPS/VW_MAP_2", Vector3.Zero, Vector3.Zero);
        yield return 0.9f;
    }
}
