/*
 * Accepts Base64 of a JSON object whose array jsonJSONSaveNPCs has 1 to 15 entries. Check relies
 * on Count for this and returns the data unchanged. Read takes the same count as the weight and
 * adds a facet for the world.
 */
using System.Text.Json;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>A group of students in poses that a player has arranged.</summary>
public sealed class CastKind : CreationKind
{
    private const int MostStudents = 15;

    public override string Name => "cast";

    public override int PlacesPerPlayer => 20;

    public override int MostDataCharacters => 400_000;

    public override int RunesToShare => 2;

    public override bool OnlyAdminsDecide => true;

    public override bool IsBuilt => true;

    public override bool IsLasting => true;

    public override IReadOnlyList<string> Facets => ["world"];

    public override string Check(string data) => Count(data) is > 0 and <= MostStudents ? data : throw new Refusal("This is no scene");

    /// <summary>
    /// Needs data that passed Check, as nothing is caught here and the root must be an object.
    /// </summary>
    public override CreationFacts Read(string data)
    {
        using var record = JsonDocument.Parse(Convert.FromBase64String(data));
        // Only a whole number above 0 counts as a world: 7 gives "yes", while 0, 2.5, "7" or a
        // missing MAP_ID gives "no".
        bool hasWorld = record.RootElement.TryGetProperty("MAP_ID", out var world) && world.ValueKind == JsonValueKind.Number && world.TryGetInt64(out long number) && number > 0;
        return new CreationFacts(Count(data), [("world", hasWorld ? "yes" : "no")]);
    }

    /// <summary>
    /// Gives 0 for broken JSON, a root that is no object or a missing array, so Check refuses them
    /// all alike.
    /// </summary>
    private static int Count(string data)
    {
        try
        {
            using var record = JsonDocument.Parse(Convert.FromBase64String(data));
            return record.RootElement.ValueKind == JsonValueKind.Object && record.RootElement.TryGetProperty("jsonJSONSaveNPCs", out var girls)
                && girls.ValueKind == JsonValueKind.Array ? girls.GetArrayLength() : 0;
        }
        catch (JsonException)
        {
            return 0;
        }
    }
}
