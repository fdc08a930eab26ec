/*
 * Handles wearable things that are put together from parts. Thing decodes the data for all the
 * other methods and gives null if HandmadeThing.Read does. Check has to pass before CheckFor,
 * which counts on a readable thing.
 */
using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Accounts;
using Kobura.Server.Data;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

public sealed class HandmadeKind : CreationKind
{
    public override string Name => "handmade";

    public override int PlacesPerPlayer => 40;

    /// <summary>
    /// Base64 needs 4 characters for every 3 bytes begun, so a limit of 100 would give 34 * 4 =
    /// 136.
    /// </summary>
    public override int MostDataCharacters => (HandmadeThing.MostCharacters + 2) / 3 * 4;

    public override int RunesToShare => OwnerSettings.All.MIN_RUNE_ASSET_2_0_REVIEW();

    public override bool OnlyAdminsDecide => true;

    public override bool IsLasting => true;

    public override bool IsHeldWhileChecked => true;

    public override IReadOnlyList<string> Facets => ["part", "place"];

    public override string Check(string data)
    {
        // The limits are asked for on each call. Data within them is returned as it came.
        var thing = Thing(data) ?? throw new Refusal("This can't be worn");
        var (ways, places) = (OwnerSettings.All.MAX_COMBINATION_PER_ASSET(), OwnerSettings.All.MAX_NODES_PER_COMBINATION());
        return thing.Ways.Count > ways ? throw new Refusal($"There are at most {ways} ways to wear something")
            : thing.Ways.Any(w => w.mappings.Count > places) ? throw new Refusal($"A way to wear something has at most {places} places")
            : data;
    }

    public override void CheckFor(Player maker, string data)
    {
        // The limit holds for each part alone, not for their sum, and admins are exempt from it.
        int most = OwnerSettings.All.PRICE_LIMIT();
        if (!maker.IsAdmin && Thing(data)!.item.All.Any(p => BuildingParts.WeightOf(p.resourcePath) > most))
        {
            throw new Refusal($"Each part can weigh at most {most}");
        }
    }

    /// <summary>
    /// The weight is that of the heaviest way to wear the thing, not the total. Facets can repeat
    /// here when a part or place is used twice.
    /// </summary>
    public override CreationFacts Read(string data) => Thing(data) is { } thing
        ? new(thing.Ways.Max(thing.WeightOf),
        [
            .. thing.item.All.Select(static p => ("part", p.resourcePath)),
            .. thing.Ways.SelectMany(static w => w.mappings).Select(static p => ("place", p.node)),
        ])
        : CreationFacts.None;

    /// <summary>
    /// Collects the names of the ways, their mappings and the root, without the empty ones.
    /// </summary>
    public override IEnumerable<string> Texts(string data) => Thing(data) is { } thing
        ? thing.Ways.SelectMany(static w => w.mappings.Select(static m => m.mappingName).Append(w.Name)).Append(thing.item.rootName).Where(static t => t.Length > 0)
        : [];

    private static HandmadeThing? Thing(string data) => HandmadeThing.Read(Encoding.UTF8.GetString(Convert.FromBase64String(data)));
}
