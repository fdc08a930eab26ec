/*
 * Builds a whole map at a fixed hour, then adds a sheet of its views. Each scene entry only picks
 * map and hour and returns Show's lazy sequence, so building advances as the caller enumerates it.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Maps.Fair;
using Kobura.Game.Resources.Maps.Island;
using Kobura.Game.Resources.Scenes;

namespace Kobura.Game.Resources.Maps;

/// <summary>Sheets with twelve views of each map.</summary>
internal static class MapViews
{
    [Scene("gallery-island")]
    public static IEnumerable<float> Island(Scene scene) => Show(scene, LighthouseIsland.Map, 10f);

    [Scene("gallery-island-night")]
    public static IEnumerable<float> IslandNight(Scene scene) => Show(scene, LighthouseIsland.Map, 21f);

    [Scene("gallery-fair")]
    public static IEnumerable<float> Fair(Scene scene) => Show(scene, EveningFair.Map, 19.4f);

    private static IEnumerable<float> Show(Scene scene, GameMap map, float hour)
    {
        foreach (float progress in map.BuildPlace(scene, hour))
        {
            yield return progress;
        }

        // Must follow the loop: only then has BuildPlace run to its end.
        ViewSheet.Add(scene, map.Views);
        yield return 1f;
    }
}
