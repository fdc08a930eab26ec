/*
 * Assembles the town scene that people live and walk in. The areas come first and take nearly all
 * of the progress; places, photo spots, water, effects, bell, bus stop, timetable, map entry and
 * residents follow in one go before the final 1. Positions are in the town's own coordinates, so
 * things that are written here as numbers do not move when the town's plan changes.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Places.Maps;
using Kobura.Game.Places.School;
using Kobura.Game.Places.Town;
using Kobura.Game.Player;
using Kobura.Game.Story.Photos;
using Kobura.Stage;

namespace Kobura.Game.Places.Scenes;

public static class QuessaQz
{
    [Scene(AllStaticMemberVariable.SCENE_GIRL_QZ)]
    public static IEnumerable<float> Build(Scene scene)
    {
        TimeOfDay.Set(scene.World, 10f);
        foreach (float progress in TownAreas.All.Build(scene))
        {
            yield return progress * 0.98f;
        }

        TownPlaces.AddTo(scene);
        PhotoSpot.AddTo(scene, static at => at);
        var view = scene.Add("StandInCamera", new Vector3(0f, 1.6f, -9f), new Vector3(-4f, 0f, 0f));
        view.Add<StandInCamera>();
        // The swimming zone takes its corners from the river's water, so it follows a change to
        // River.
        TriggerSwimming.AddTo(scene, River.Water.Min, River.Water.Max);
        Fireflies.AddTo(scene, new Vector3(-19f, 0f, 17f), 20f);
        Fireflies.AddTo(scene, new Vector3(-78f, 0f, 20f), 40f);
        FallingPetals.AddTo(scene, new Vector3(0f, 4.2f, 11f), 13f, 24f, 12f);
        FallingPetals.AddTo(scene, new Vector3(-19f, 6f, 17f), 9f, 9f, 7f);
        scene.Add("SchoolBell", new Vector3(0f, SchoolPlan.RoofLevel + 5f, SchoolPlan.South)).Add<SchoolBell>();
        scene.Add("BusHalt", new Vector3(28.4f, 0f, -1.4f)).Add<BusHalt>();
        // The same point is the residents' DefaultFavouritePlace below, written there a second
        // time.
        scene.Add("Timetable").Add<Timetable>(static t => t.MeetingPlace = new Vector3(0f, 0f, 17f));
        scene.Place("practice/ground", new Vector3(55.6f, 0f, 17f));
        MapEntry.AddTo(scene);
        // Sets up the component inside Add: residents arrive near the school, townspeople at a
        // separate point far to the east.
        scene.Add("Residents")
            .Add<Residents>(static s => (s.ArrivalPlace, s.TownspeopleArrivalPlace, s.DefaultFavouritePlace, s.IsSchool) = (new Vector3(4f, 0f, -3f),
                new Vector3(60f, 0f, -11f), new Vector3(0f, 0f, 17f), true));
        yield return 1f;
    }
}
