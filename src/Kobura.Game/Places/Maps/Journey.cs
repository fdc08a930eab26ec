using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

/// <param name="Number">Number of the map in the settings of multiplayer rooms; 0 if no room can use the map.</param>
internal sealed record Journey(string Scene, int Number, string Title, string Caption, IMapRecipe? Map = null)
{
    [Listed(Order = 1)]
    public static readonly Journey School = new(AllStaticMemberVariable.SCENE_GIRL_QZ, 1, "School town", "The school, its street and the park");

    [Listed(Order = 9)]
    public static readonly Journey Tokaze = new(AllStaticMemberVariable.SCENE_NAME_STORY_MODE, 7, "Tokaze High", "Two schools, a bridge, the sea and a mountain");

    public Func<bool> IsInEdition { get; init; } = static () => true;

    public Func<bool> IsMainMap { get; init; } = static () => false;

    /// <summary>The picture in menus; null if <see cref="PlacePictures"/> chooses it.</summary>
    public PlacePicture? Photo { get; init; }

    /// <summary>Used only if <see cref="Map"/> is null and no <see cref="PlaceCount"/> belongs to the scene.</summary>
    public int NamedPlaceCount { get; init; }

    public Customs Forbids { get; init; }

    public string ForbidsBecause { get; init; } = "";

    public static Journey Usual => EditionHas.TokazeStory ? Tokaze : School;

    public static IReadOnlyList<Journey> All => Doors.All<Journey>();

    public static IEnumerable<Journey> AllOfEdition => All.Where(static j => j.IsInEdition());

    public static Journey? To(string scene) => All.FirstOrDefault(j => j.Scene == scene);

    public string Picture => "pictures/" + Scene;

    public int TotalPlaceCount => Map?.NamedPlaceCount ?? Doors.All<PlaceCount>().FirstOrDefault(c => c.Scene == Scene)?.Count() ?? NamedPlaceCount;

    public int SeenPlaceCount =>
        Math.Min(TotalPlaceCount, SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(d => d.StartsWith(Scene + "/", StringComparison.Ordinal)));
}
