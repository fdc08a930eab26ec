using Kobura.Game.Multiplayer;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Places.Maps;

/// <summary>A map that players can choose to go to.</summary>
/// <param name="Scene">Its scene.</param>
/// <param name="Number">The number by which rooms know it, or 0.</param>
/// <param name="Title">Its name.</param>
/// <param name="Caption">Why one goes there.</param>
/// <param name="Map">Its recipe; some have none, and tell by <see cref="PlaceCount"/> how many places they have.</param>
internal sealed record Journey(string Scene, int Number, string Title, string Caption, IMapRecipe? Map = null)
{
    /// <summary>The school and its town, where the game begins.</summary>
    [Listed(Order = 1)]
    public static readonly Journey School = new(AllStaticMemberVariable.SCENE_GIRL_QZ, 1, "School town", "The school, its street and the park");

    /// <summary>The grounds of the story's school, where players of edition KX meet.</summary>
    [Listed(Order = 9)]
    public static readonly Journey Tokaze = new(AllStaticMemberVariable.SCENE_NAME_STORY_MODE, 7, "Tokaze High", "Two schools, a bridge, the sea and a mountain");

    /// <summary>Whether the edition that is played has it.</summary>
    public Func<bool> IsThere { get; init; } = static () => true;

    /// <summary>Whether the present edition is about this map, so that it comes first.</summary>
    public Func<bool> IsFirst { get; init; } = static () => false;

    /// <summary>How it is shown; null for the usual view of its map.</summary>
    public PlacePicture? Photo { get; init; }

    /// <summary>How many named places it has, where neither a recipe nor a <see cref="PlaceCount"/> tells.</summary>
    public int NamedPlaces { get; init; }

    /// <summary>Actions that are forbidden there.</summary>
    public Customs Forbids { get; init; }

    /// <summary>What the player reads instead of going there.</summary>
    public string ForbidsBecause { get; init; } = "";

    /// <summary>Where players of this edition meet unless they choose another map.</summary>
    public static Journey Usual => EditionHas.TokazeStory ? Tokaze : School;

    public static IReadOnlyList<Journey> All => Doors.All<Journey>();

    /// <summary>Those that the edition has.</summary>
    public static IEnumerable<Journey> Here => All.Where(static j => j.IsThere());

    /// <summary>The journey that ends in that scene; null if players don't choose it.</summary>
    public static Journey? To(string scene) => All.FirstOrDefault(j => j.Scene == scene);

    /// <summary>Name of the texture that shows it.</summary>
    public string Picture => "pictures/" + Scene;

    /// <summary>How many named places it has.</summary>
    public int Places => Map?.NamedPlaces ?? Doors.All<PlaceCount>().FirstOrDefault(c => c.Scene == Scene)?.Count() ?? NamedPlaces;

    /// <summary>How many of them the player has been to.</summary>
    public int PlacesSeen =>
        Math.Min(Places, SaveGame.Instance.newJSON.jsonStoryMode.discoveryList.Count(d => d.StartsWith(Scene + "/", StringComparison.Ordinal)));
}
