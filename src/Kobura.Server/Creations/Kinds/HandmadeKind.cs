using System.Text;
using Kobura.Protocol.Looks;
using Kobura.Server.Web;

namespace Kobura.Server.Creations.Kinds;

/// <summary>A <see cref="HandmadeThing"/> to wear, in the way that weighs most.</summary>
public sealed class HandmadeKind : CreationKind
{
    public override string Name => "handmade";

    public override int Places => 40;

    public override int LargestData => (HandmadeThing.Longest + 2) / 3 * 4;

    public override int RunesToShare => 5;

    public override bool OnlyAdminsDecide => true;

    public override bool IsLasting => true;

    public override IReadOnlyList<string> Facets => ["part", "place"];

    public override string Check(string data) => Thing(data) is null ? throw new Refusal("This can't be worn") : data;

    public override CreationFacts Read(string data) => Thing(data) is { } thing
        ? new(thing.Ways.Max(thing.WeightOf),
        [
            .. thing.item.All.Select(static p => ("part", p.resourcePath)),
            .. thing.Ways.SelectMany(static w => w.mappings).Select(static p => ("place", p.node)),
        ])
        : CreationFacts.None;

    public override IEnumerable<string> Texts(string data) => Thing(data) is { } thing
        ? thing.Ways.SelectMany(static w => w.mappings.Select(static m => m.mappingName).Append(w.Name)).Append(thing.item.rootName).Where(static t => t.Length > 0)
        : [];

    private static HandmadeThing? Thing(string data) => HandmadeThing.Read(Encoding.UTF8.GetString(Convert.FromBase64String(data)));
}
