/*
 * Handles built worlds, kept as Base64 of their JSON. Check and Read both decode through World; on
 * null, Check refuses and Read gives no facts. Check returns a newly written record, so its result
 * can differ from the input.
 */
using System.Globalization;
using System.Text;
using Kobura.Protocol.Building;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

public sealed class WorldKind : CreationKind
{
    public override string Name => "world";

    public override int PlacesPerPlayer => 20;

    public override int MostPictures => 3;

    /// <summary>
    /// Base64 turns each 3 bytes begun into 4 characters: a limit of 10 would give 16.
    /// </summary>
    public override int MostDataCharacters => (WorldRecord.MostCharacters + 2) / 3 * 4;

    public override int RunesToShare => 2;

    public override (int Least, int Most)? WeightToShare => (300, 10_000);

    public override bool IsForAllEditions => true;

    public override bool IsBuilt => true;

    public override bool IsLasting => true;

    public override IReadOnlyList<string> Facets => ["time", "sky", "size"];

    public override string Check(string data)
    {
        var world = World(data) ?? throw new Refusal("This is no world");
        // Empties the key of private photos, so the world that is returned doesn't carry it. Other
        // things keep theirs.
        world.jsonJSONSaveObjects.ForEach(static t => t.tKey = t.resource == WorldRecord.Thing.PrivatePhoto ? "" : t.tKey);
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(world.ToJson()));
    }

    /// <summary>
    /// The size follows from the weight: 999 is small, 1000 is middle and 4000 is large.
    /// </summary>
    public override CreationFacts Read(string data) => World(data) is { } world
        ? new(world.Weight,
        [
            ("time", world.NIGHT ? "night" : "day"),
            ("sky", world.SKYBOX.ToString(CultureInfo.InvariantCulture)),
            ("size", world.Weight switch { < 1000 => "small", < 4000 => "middle", _ => "large" }),
        ])
        : CreationFacts.None;

    private static WorldRecord? World(string data) => WorldRecord.Read(Encoding.UTF8.GetString(Convert.FromBase64String(data)));
}
