using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>Something that players can call and ride. Mark a static one with [Listed], and it stands in the list of every stable.</summary>
/// <param name="Key">By which all games know it.</param>
/// <param name="Title">What players read.</param>
/// <param name="Icon">Its icon in the theme.</param>
/// <param name="Made">Gives what fills an object with one of that colour.</param>
public sealed record RideKind(string Key, string Title, string Icon, Func<RideCoat, Action<SceneObject>> Made)
{
    /// <summary>The template by which the rest of the game knows it; it has the usual colour.</summary>
    public required string Template { get; init; }

    /// <summary>Key of the coat of <see cref="Template"/>.</summary>
    public required string Usual { get; init; }

    /// <summary>Each player can have one of each sort with them: something to ride, and something to push.</summary>
    public bool IsPushed { get; init; }

    /// <summary>Why the player can't call one of that colour; empty if they can.</summary>
    public Func<RideCoat, string> Refusal { get; init; } = static _ => "";

    public static IReadOnlyList<RideKind> All => Doors.All<RideKind>();

    public IEnumerable<RideCoat> Coats => RideCoat.All.Where(c => c.Ride == Key);
}
