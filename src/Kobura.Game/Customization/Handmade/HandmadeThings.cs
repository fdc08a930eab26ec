using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization.People;
using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;

namespace Kobura.Game.Customization.Handmade;

/// <summary>
/// Things to wear that players built, by the names that looks have for them: a number for one that the server keeps, else one of the
/// school's craft club, which comes with the game.
/// </summary>
public sealed class HandmadeThings : WorldSystem
{
    private const string Folder = "handmade", Pieces = "handmade-";

    private readonly Dictionary<string, HandmadeThing?> _known = [];
    private readonly HashSet<string> _pieces = [];
    private SharedFiles? _online;

    /// <summary>Those of the craft club, by their names in looks.</summary>
    public static IReadOnlyList<string> Club { get; } = [.. BuiltIn.Files(Folder, "*.json").Select(Path.GetFileNameWithoutExtension).OfType<string>()];

    private SharedFiles Online => _online ??= new(World, "handmade", "handmade-online");

    /// <summary>One of the craft club.</summary>
    public static HandmadeThing? OfClub(string name) => Club.Contains(name) ? HandmadeThing.Read(BuiltIn.ReadText($"{Folder}/{name}.json")) : null;

    /// <summary>The look with all that the record has of them and that is at hand.</summary>
    internal Look PutOn(Look look, EquippedKoburaTransfer record)
    {
        var worn = Affordable(record.ASSET_2_0_EQUIPS.Select(static t => t.asset_id)).SelectMany(PiecesOf).Select(static piece => new WornThing(piece)).ToList();
        return worn.Count == 0 ? look : look with { Accessories = [.. look.Accessories, .. worn] };
    }

    /// <summary>Names of those in a record that the server keeps.</summary>
    internal static IEnumerable<string> NamesIn(EquippedKoburaTransfer record) => record.ASSET_2_0_EQUIPS.Select(static t => t.asset_id).Where(SharedFiles.IsNumber);

    /// <summary>Asks the server for what others built; null if nothing must be waited for.</summary>
    internal Task? Fetch(EquippedKoburaTransfer record) => Online.Fetch(NamesIn(record));

    /// <summary>Keeps one that the server just gave.</summary>
    /// <returns>False if it can't be worn.</returns>
    public bool Keep(string name, byte[] file)
    {
        if (HandmadeThing.Read(Encoding.UTF8.GetString(file)) is null)
        {
            return false;
        }

        Online.Keep(name, file);
        return true;
    }

    /// <summary>Whether somebody who wears these can wear one more.</summary>
    public bool HasRoom(IEnumerable<Asset20> worn, string name) => Affordable(worn.Select(static t => t.asset_id).Append(name)).Contains(name);

    /// <summary>The first ones, as long as their shapes are not more than the server allows.</summary>
    private IEnumerable<string> Affordable(IEnumerable<string> names)
    {
        int left = AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT();
        return names.Distinct().TakeWhile(name => (left -= Find(name)?.item.jsonUserGeneratedItemList.Count ?? 0) >= 0);
    }

    /// <summary>Null for one that isn't at hand, or that the server doesn't show to this player.</summary>
    private HandmadeThing? Find(string name)
    {
        if (SharedFiles.IsNumber(name) && !Online.IsShown(name))
        {
            return null;
        }

        if (!_known.TryGetValue(name, out var thing))
        {
            _known[name] = thing = !SharedFiles.IsNumber(name) ? OfClub(name) : Online.Read(name) is { } file ? HandmadeThing.Read(Encoding.UTF8.GetString(file)) : null;
        }

        return thing;
    }

    /// <summary>What "accessories/" templates it has: one for each place where it sits.</summary>
    private IEnumerable<string> PiecesOf(string name) =>
        Find(name) is { } thing ? thing.jsonUserGeneratedItemMappings.Select((place, i) => Piece($"{Pieces}{name}-{i}", thing, place)) : [];

    private string Piece(string piece, HandmadeThing thing, HandmadeThing.Place place)
    {
        if (!_pieces.Add(piece))
        {
            return piece;
        }

        World.Catalogue.AddTemplate("accessories/" + piece, it =>
        {
            var worn = it.Add(new WornPiece { Bone = place.node, Model = () => HandmadeModel.Make(thing, place), Material = new Material(piece) { Outline = WornTemplates.Outline } });
            if (place.isTinted)
            {
                worn.Dye(HandmadeModel.Wearable(place.color));
            }
        });
        return piece;
    }
}
