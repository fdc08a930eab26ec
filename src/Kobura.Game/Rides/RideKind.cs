using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Things;

namespace Kobura.Game.Rides;

/// <summary>A ride or cart that players can call. Static fields of this type with [Listed] appear in the list of every stable.</summary>
/// <param name="Key">Name of the ride in the table "rides", which lists its colours.</param>
public sealed record RideKind(string Key, string Title, string Icon, Func<RideCoat, Action<SceneObject>> BuilderOf)
{
    public required string UsualTemplate { get; init; }

    public required string UsualCoatKey { get; init; }

    public bool IsPushed { get; init; }

    /// <summary>The reason why the player can't call the ride in a colour; empty if the player can.</summary>
    public Func<RideCoat, string> Refusal { get; init; } = static _ => "";

    public static IReadOnlyList<RideKind> All => Doors.All<RideKind>();

    public IEnumerable<RideCoat> Coats => RideCoat.All.Where(c => c.Ride == Key);
}
