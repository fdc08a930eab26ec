using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

/// <summary>A map to which players can travel.</summary>
/// <param name="Number">The map's number in rooms; 0 for maps without rooms.</param>
/// <param name="Map">The map's description. Maps without one can give their number of places by a <see cref="PlaceCount"/>.</param>
internal sealed record Journey(string Scene, int Number, string Title, string Caption, IMapRecipe? Map = null)
{
    [Listed(Order = 1)]
    public static readonly Journey School = new(AllStaticMemberVariable.SCENE_GIRL_QZ, 1, "School town", "The school, its street and the park");

    /// <summary>The grounds of the story's school, where players of edition KX meet.</summary>
    [Listed(Order = 9)]
    public static readonly Journey Tokaze = new(AllStaticMemberVariable.SCENE_NAME_STORY_MODE, 7, "Tokaze High", "Two schools, a bridge, the sea and a mountain");

    /// <summary>Whether the present edition has the map.</summary>
    public Func<bool> IsThere { get; init; } = static () => true;

    /// <summary>Whether the map comes first in the list, because the present edition is about it.</summary>
    public Func<bool> IsFirst { get; init; } = static () => false;

    /// <summary>The map's picture in menus; null for the usual view.</summary>
    public PlacePicture? Photo { get; init; }

    /// <summary>Number of named places, for maps without a description and without a <see cref="PlaceCount"/>.</summary>
    public int NamedPlaces { get; init; }

    public Customs Forbids { get; init; }

    public string ForbidsBecause { get; init; } = "";

    /// <summary>The map where players of this edition meet by default.</summary>
    public static Journey Usual => EditionHas.TokazeStory ? Tokaze : School;

    public static IReadOnlyList<Journey> All => Doors.All<Journey>();

    /// <summary>All maps of the present edition.</summary>
    public static IEnumerable<Journey> Here => All.Where(static j => j.IsThere());

    public static Journey? To(string scene) => All.FirstOrDefault(j => j.Scene == scene);

    public string Picture => "pictures/" + Scene;

    public int Places => Map?.NamedPlaces ?? Doors.All<PlaceCount>().FirstOrDefault(c => c.Scene == Scene)?.Count() ?? NamedPlaces;

    public int PlacesSeen =>
        Math.Min(Places, SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(d => d.StartsWith(Scene + "/", StringComparison.Ordinal)));
}
