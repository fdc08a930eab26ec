using System.Text;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>
/// Things to wear that players built, by the names that looks have for them: a number for one that the server keeps, else one of the
/// school's craft club, which comes with the game.
/// </summary>
public sealed class HandmadeThings : WorldSystem
{
    private const string Folder = "handmade", Pieces = "handmade-", Own = LookRecord.AtHome;

    /// <summary>Size of the cache. Large things take hundreds of kilobytes; evicted ones are read again on demand.</summary>
    private const int MostKnown = 200;

    /// <summary>
    /// Most parts that somebody may wear at once, ten times the weight limit. Nested parts weigh nothing, but tens of thousands of them would
    /// freeze the game for half a minute.
    /// </summary>
    private const int MostParts = 2000;

    private readonly Dictionary<string, HandmadeThing?> _known = [];
    private readonly HashSet<string> _pieces = [];
    private readonly Dictionary<string, int> _versions = [];
    private SharedFiles? _online;

    /// <summary>Those of the craft club, by their names in looks.</summary>
    public static IReadOnlyList<string> Club { get; } = [.. BuiltIn.Files(Folder, "*.json").Select(Path.GetFileNameWithoutExtension).OfType<string>()];

    private SharedFiles Online => _online ??= new(World, "handmade", "handmade-online");

    /// <summary>One of the craft club.</summary>
    public static HandmadeThing? OfClub(string name) => Club.Contains(name) ? HandmadeThing.Read(BuiltIn.ReadText($"{Folder}/{name}.json")) : null;

    /// <summary>How a look names something that the player built and keeps here. Others don't see it.</summary>
    public static string NameOfOwn(string name) => Own + name;

    /// <summary>Whether it is such a name.</summary>
    public static bool IsOwn(string name) => name.StartsWith(Own, StringComparison.Ordinal);

    /// <summary>The look with all that the record has of them and that is at hand.</summary>
    internal Look PutOn(Look look, EquippedKoburaTransfer record)
    {
        foreach (string name in Online.TakeRenewed().ToArray())
        {
            Forget(name);
        }

        var worn = Affordable(record.ASSET_2_0_EQUIPS).SelectMany(PiecesOf).Select(static piece => new WornThing(piece)).ToList();
        return worn.Count == 0 ? look : look with { Accessories = [.. look.Accessories, .. worn] };
    }

    /// <summary>Names of those in a record that the server keeps.</summary>
    internal static IEnumerable<string> NamesIn(EquippedKoburaTransfer record) => record.ASSET_2_0_EQUIPS.Select(static t => t.asset_id).Where(SharedFiles.IsNumber);

    /// <summary>Loads the things that a look contains from the server, as long as somebody wears it.</summary>
    internal IEnumerable<Wait> Fetch(EquippedKoburaTransfer record, Func<bool> isWorn) => Online.Fetch(NamesIn(record), isWorn);

    /// <summary>Keeps one that the server just gave.</summary>
    /// <returns>Null if it can't be worn.</returns>
    public HandmadeThing? Keep(string name, byte[] file)
    {
        if (HandmadeThing.Read(Encoding.UTF8.GetString(file)) is not { } thing)
        {
            return null;
        }

        Online.Keep(name, file);
        Forget(name);
        return thing;
    }

    /// <summary>Has a thing that has changed be read anew.</summary>
    public void Forget(string name)
    {
        _known.Remove(name);
        _versions[name] = _versions.GetValueOrDefault(name) + 1;
    }

    /// <summary>What a wearer of these carries.</summary>
    public int WeightOf(IEnumerable<Asset20> worn) => worn.Sum(WeightOf);

    /// <summary>A thing that isn't loaded counts with the weight stored in the look.</summary>
    public int WeightOf(Asset20 worn) => Find(worn) is var (thing, way) ? thing.WeightOf(way) : Math.Max(0, worn.costTotal);

    /// <summary>What it is called. Looks of others don't say so.</summary>
    public string NameOf(Asset20 worn) => worn.assetName.Length > 0 ? worn.assetName : Find(worn)?.Thing.item.rootName ?? "";

    /// <summary>Name of the way in which it is worn. Empty if it isn't loaded: names in the looks of others aren't trusted.</summary>
    public string WayOf(Asset20 worn) => Find(worn)?.Way.Name ?? "";

    /// <summary>Whether there is more than one way to wear it.</summary>
    public bool HasWays(string name) => Find(name) is { Ways.Count: > 1 };

    /// <summary>Whether a wearer of these can wear one more.</summary>
    public bool HasRoom(IEnumerable<Asset20> worn, Asset20 more) =>
        worn.Append(more).ToList() is var all && WeightOf(all) <= AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT() && all.Sum(PartsOf) <= MostParts;

    /// <summary>The first ones, as long as they are not more than anybody can carry.</summary>
    private IEnumerable<Asset20> Affordable(IEnumerable<Asset20> worn)
    {
        var (left, parts) = (AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT(), MostParts);
        return worn.DistinctBy(static t => (t.asset_id, t.combination_name)).Where(t => Find(t) is not null)
            .TakeWhile(t => (left -= WeightOf(t)) >= 0 && (parts -= PartsOf(t)) >= 0);
    }

    /// <summary>In all places together.</summary>
    private int PartsOf(Asset20 worn) => Find(worn) is var (thing, way) ? thing.item.All.Count() * way.mappings.Count : 0;

    /// <summary>Null for one that isn't at hand, or that the server doesn't show to this player.</summary>
    private (HandmadeThing Thing, HandmadeThing.Way Way)? Find(Asset20 worn) =>
        Find(worn.asset_id) is { } thing
            && (worn.combination_name.Length == 0 ? thing.Ways[0] : thing.Ways.FirstOrDefault(w => w.Name == worn.combination_name)) is { } way
            ? (thing, way)
            : null;

    private HandmadeThing? Find(string name)
    {
        if (SharedFiles.IsNumber(name) && !Online.IsShown(name))
        {
            return null;
        }

        if (!_known.TryGetValue(name, out var thing))
        {
            if (_known.Count >= MostKnown)
            {
                _known.Clear();
            }

            _known[name] = thing = SharedFiles.IsNumber(name) ? Online.Read(name) is { } file ? HandmadeThing.Read(Encoding.UTF8.GetString(file)) : null
                : IsOwn(name) ? FindOwn(name[Own.Length..])
                : OfClub(name);
        }

        return thing;
    }

    /// <summary>The same rules hold as for what others see.</summary>
    private static HandmadeThing? FindOwn(string name)
    {
        if (!GameState.IsRunning || !HandmadeThing.IsName(name) || OwnThings.Load(name) is not { } thing)
        {
            return null;
        }

        thing.combinations.RemoveAll(static w => w.mappings.Count == 0);
        return HandmadeThing.Read(thing.ToJson());
    }

    /// <summary>What "accessories/" templates it has: one for each place where it sits.</summary>
    private IEnumerable<string> PiecesOf(Asset20 worn) =>
        Find(worn) is var (_, way)
            ? way.mappings.Select((place, i) => Piece($"{Pieces}{worn.asset_id}-{_versions.GetValueOrDefault(worn.asset_id)}-{worn.combination_name}-{i}", worn, i, place.node))
            : [];

    private string Piece(string piece, Asset20 worn, int number, string bone)
    {
        if (_pieces.Add(piece))
        {
            // Players build and show ever new ones, so unworn ones go.
            var known = new WeakReference<JoinedParts>(null!);

            // The player's own record has another name once the server keeps the thing.
            var (asset, combination) = (worn.asset_id, worn.combination_name);
            World.Catalogue.AddTemplate("accessories/" + piece, it =>
            {
                if (!known.TryGetTarget(out var joined))
                {
                    if (Find(new Asset20 { asset_id = asset, combination_name = combination }) is not var (thing, way) || way.mappings.ElementAtOrDefault(number) is not { } place)
                    {
                        return;
                    }

                    known.SetTarget(joined = JoinedParts.Of(World, thing, place));
                }

                it.Add(new WornPiece
                {
                    Bone = bone,
                    Model = () => joined.ToMesh(piece),
                    Simpler = WornPiece.SlowlySimpler(joined.Size, joined.Materials.Count),
                    Materials = joined.Worn,
                });
            });
        }

        return piece;
    }
}
