using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Places.Town;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Places.Maps;

/// <summary>A map that players can choose to go to.</summary>
/// <param name="Scene">Its scene.</param>
/// <param name="Number">The number by which rooms know it, or 0.</param>
/// <param name="Title">Its name.</param>
/// <param name="Caption">Why one goes there.</param>
/// <param name="Map">Its recipe; the school town has none.</param>
internal sealed record Journey(string Scene, int Number, string Title, string Caption, GameMap? Map = null)
{
    /// <summary>The school and its town, where the game begins.</summary>
    [Listed(Order = 1)]
    public static readonly Journey School = new(AllStaticMemberVariable.SCENE_GIRL_QZ, 1, "School town", "The school, its street and the park");

    public static IReadOnlyList<Journey> All => Doors.All<Journey>();

    /// <summary>The journey that ends in that scene; null if players don't choose it.</summary>
    public static Journey? To(string scene) => All.FirstOrDefault(j => j.Scene == scene);

    /// <summary>Name of the texture that shows it.</summary>
    public string Picture => "pictures/" + Scene;

    /// <summary>How many named places it has.</summary>
    public int Places => Scene == LittlePlanet.Name ? LittlePlanet.Places.Count : Map is null ? TownPlaces.All.Count : Map.Places.Count + Map.Parts.Count;

    /// <summary>How many of them the player has been to.</summary>
    public int PlacesSeen =>
        Math.Min(Places, SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(d => d.StartsWith(Scene + "/", StringComparison.Ordinal)));

    /// <summary>Leaves for the map, alone.</summary>
    public void Begin()
    {
        AllStaticMemberVariable.OFFLINE_MODE = AllStaticMemberVariable.skipAdsOnce = true;
        AllStaticMemberVariable.MP_CLASS.SELECTED_MAP = Number;
        QuessaStatistics.Instance.postGeneral("Storymode (Single Player)");
        QuessaStatistics.Instance.postStat(DoStats.GAMES_STORYMODE);
        if (UIOptions.Exists && UIOptions.Instance.targetPlayer is not null)
        {
            MapExit.Instance.Travel(Scene);
        }
        else
        {
            LoadingScene.Go(Scene);
        }
    }
}
