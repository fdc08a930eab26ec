using System.Text;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>
/// Finds handmade things by their names in looks. A number stands for a thing on the server. A name with <see cref="OwnPrefix"/> stands for a thing
/// that the player keeps on this machine. All other names belong to the craft club's things, which come with the game.
/// </summary>
public sealed class HandmadeThings : WorldSystem
{
    private const string Folder = "handmade", PiecePrefix = "handmade-", OwnPrefix = LookRecord.LocalThingPrefix;

    private const int MostCachedThings = 200;

    // Nested parts weigh nothing, but tens of thousands of them would freeze the game.
    private const int MostWornParts = 2000;

    private readonly Dictionary<string, HandmadeThing?> _cache = [];
    private readonly HashSet<string> _pieces = [];
    private readonly Dictionary<string, int> _versions = [];
    private SharedFiles? _online;

    public static IReadOnlyList<string> CraftClubNames { get; } = [.. BuiltIn.Files(Folder, "*.json").Select(Path.GetFileNameWithoutExtension).OfType<string>()];

    private SharedFiles Online => _online ??= new(World, "handmade", "handmade-online");

    public static HandmadeThing? OfClub(string name) => CraftClubNames.Contains(name) ? HandmadeThing.Read(BuiltIn.ReadText($"{Folder}/{name}.json")) : null;

    public static string NameOfOwn(string name) => OwnPrefix + name;

    public static bool IsOwn(string name) => name.StartsWith(OwnPrefix, StringComparison.Ordinal);

    internal Look PutOn(Look look, EquippedKoburaTransfer record)
    {
        foreach (string name in Online.TakeRenewed().ToArray())
        {
            Forget(name);
        }

        var worn = WithinLimits(record.ASSET_2_0_EQUIPS).SelectMany(PiecesOf).Select(static piece => new WornThing(piece)).ToList();
        return worn.Count == 0 ? look : look with { Accessories = [.. look.Accessories, .. worn] };
    }

    internal static IEnumerable<string> OnlineNamesIn(EquippedKoburaTransfer record) => record.ASSET_2_0_EQUIPS.Select(static t => t.asset_id).Where(SharedFiles.IsNumber);

    internal IEnumerable<Wait> Fetch(EquippedKoburaTransfer record, Func<bool> isWorn) => Online.Fetch(OnlineNamesIn(record), isWorn);

    /// <summary>Stores a thing that the server has just sent or accepted.</summary>
    /// <returns>Null if the thing can't be worn.</returns>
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

    /// <summary>Must be called when a thing has changed.</summary>
    public void Forget(string name)
    {
        _cache.Remove(name);
        _versions[name] = _versions.GetValueOrDefault(name) + 1;
    }

    public int WeightOf(IEnumerable<Asset20> worn) => worn.Sum(WeightOf);

    /// <summary>A thing that isn't loaded counts with the weight stored in the look.</summary>
    public int WeightOf(Asset20 worn) => Find(worn) is var (thing, way) ? thing.WeightOf(way) : Math.Max(0, worn.costTotal);

    /// <summary>Other players' looks don't contain the name.</summary>
    public string NameOf(Asset20 worn) => worn.assetName.Length > 0 ? worn.assetName : Find(worn)?.Thing.item.rootName ?? "";

    public string WayOf(Asset20 worn) => Find(worn)?.Way.Name ?? "";

    public bool HasWays(string name) => Find(name) is { Ways.Count: > 1 };

    public bool HasRoom(IEnumerable<Asset20> worn, Asset20 more) =>
        worn.Append(more).ToList() is var all && WeightOf(all) <= AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT() && all.Sum(PartsOf) <= MostWornParts;

    private IEnumerable<Asset20> WithinLimits(IEnumerable<Asset20> worn)
    {
        var (left, parts) = (AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT(), MostWornParts);
        return worn.DistinctBy(static t => (t.asset_id, t.combination_name)).Where(t => Find(t) is not null)
            .TakeWhile(t => (left -= WeightOf(t)) >= 0 && (parts -= PartsOf(t)) >= 0);
    }

    private int PartsOf(Asset20 worn) => Find(worn) is var (thing, way) ? thing.item.All.Count() * way.mappings.Count : 0;

    /// <summary>Null if the thing isn't loaded or has no such way, or if the server hides it from this player.</summary>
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

        if (!_cache.TryGetValue(name, out var thing))
        {
            if (_cache.Count >= MostCachedThings)
            {
                _cache.Clear();
            }

            _cache[name] = thing = SharedFiles.IsNumber(name) ? Online.Read(name) is { } file ? HandmadeThing.Read(Encoding.UTF8.GetString(file)) : null
                : IsOwn(name) ? FindOwn(name[OwnPrefix.Length..])
                : OfClub(name);
        }

        return thing;
    }

    /// <summary>Own things must follow the same rules as things that others see.</summary>
    private static HandmadeThing? FindOwn(string name)
    {
        if (!GameState.IsRunning || !HandmadeThing.IsName(name) || OwnThings.Load(name) is not { } thing)
        {
            return null;
        }

        thing.combinations.RemoveAll(static w => w.mappings.Count == 0);
        return HandmadeThing.Read(thing.ToJson());
    }

    private IEnumerable<string> PiecesOf(Asset20 worn) =>
        Find(worn) is var (_, way)
            ? way.mappings.Select((place, i) => Piece($"{PiecePrefix}{worn.asset_id}-{_versions.GetValueOrDefault(worn.asset_id)}-{worn.combination_name}-{i}", worn, i, place.node))
            : [];

    private string Piece(string piece, Asset20 worn, int number, string bone)
    {
        if (_pieces.Add(piece))
        {
            var known = new WeakReference<JoinedParts>(null!);

            // These are copied, as the name in the player's own record changes once the thing is on the server.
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
                    CoarserLevels = WornPiece.ManyPartLevels(joined.DiagonalMetres, joined.Materials.Count),
                    Materials = joined.OutlinedMaterials,
                });
            });
        }

        return piece;
    }
}
