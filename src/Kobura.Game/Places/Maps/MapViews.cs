/*
 * Puts a day scene and a night scene into the catalogue for each journey whose map is a GameMap,
 * and skips the others. The title "Paint range" becomes gallery-paint-range and
 * gallery-paint-range-night, so two journeys with the same title would ask for the same names.
 */
using Kobura.Engine;
using Kobura.Game.Places.Scenes;

namespace Kobura.Game.Places.Maps;

internal static class MapViews
{
    [CatalogueFamily("views of maps")]
    public static void AddTo(Catalogue catalogue)
    {
        foreach (var journey in Journey.All)
        {
            if (journey.Map is GameMap map)
            {
                string name = "gallery-" + journey.Title.ToLowerInvariant().Replace(' ', '-');
                catalogue.AddScene(name, scene => Show(scene, map, map.Hour ?? 10f));
                catalogue.AddScene(name + "-night", scene => Show(scene, map, 22f));
            }
        }
    }

    private static IEnumerable<float> Show(Scene scene, GameMap map, float hour)
    {
        foreach (float progress in map.BuildWithoutPeople(scene, hour))
        {
            yield return progress;
        }

        ViewSheet.Add(scene, map.Views);
        yield return 1f;
    }
}
