using System.Security.Cryptography;
using System.Text;
using Kobura.Engine;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Handmade;

/// <summary>
/// Things that the player built, stored on this machine as plain files in one folder. A thing's file has its name. "Hat†Blue" means that the
/// hat can be worn in the way "Blue", and "Hat†Blue#Head†Left" is the place "Left" on the head in that way.
/// </summary>
public static class OwnThings
{
    public const string Folder = "user-generated-items";

    /// <summary>Content of the file for a way to wear a thing. A file with a hashed name contains the way's name instead.</summary>
    private const string Marker = ":)";

    private const int ReservedPlaceBytes = 40, MostPlaceNameBytes = 20;

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Folder, IsInBackUps: true), new("handmade-online", Place: ServerFiles.Shared)];

    public static IReadOnlyList<string> Names => [.. GameState.Storage.Files(Folder).Where(static f => !f.Contains(HandmadeThing.Dagger))];

    /// <summary>Ignores upper and lower case, which some disks don't tell apart.</summary>
    public static string? Find(string name) => Names.FirstOrDefault(n => n.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Null if the file is missing or damaged.</summary>
    public static HandmadeThing.Tree? Parts(string name) => HandmadeThing.ReadTree(GameState.Storage.ReadText(PathOf(name)));

    /// <summary>Includes ways without places.</summary>
    public static HandmadeThing? Load(string name) => Parts(name) is { } parts ? new HandmadeThing { item = parts, combinations = [.. Ways(name)] } : null;

    public static IEnumerable<HandmadeThing.Way> Ways(string name)
    {
        var files = GameState.Storage.Files(Folder);
        return files.Where(f => f.StartsWith(name + HandmadeThing.Dagger, StringComparison.Ordinal) && f.Count(static c => c == HandmadeThing.Dagger) == 1 && !f.Contains('#'))
            .Select(marker => new HandmadeThing.Way
            {
                file = GameState.Storage.ReadText(PathOf(marker))?.Trim() is { Length: > 0 } way and not Marker ? $"{name}{HandmadeThing.Dagger}{way}" : marker,
                mappings = [.. files.Where(f => f.StartsWith(marker + '#', StringComparison.Ordinal)).Select(Place).OfType<HandmadeThing.Place>()],
            });
    }

    public static void Save(HandmadeThing.Tree parts) => Write(parts.rootName, HandmadeThing.ToJson(parts));

    public static void AddWay(string name, string way) => Write(WayFile(name, way), IsNameHashed(name, way) ? way : Marker);

    public static void Save(string name, string way, HandmadeThing.Place place) =>
        Write(PlaceFile(name, way, place), HandmadeThing.ToJson(place));

    public static void Delete(string name) => DeleteAll(f => f == name || f.StartsWith(name + HandmadeThing.Dagger, StringComparison.Ordinal));

    public static void Save(HandmadeThing thing, string name)
    {
        foreach (var way in thing.Ways)
        {
            string called = way.Name.Length > 0 ? way.Name : name;
            AddWay(name, called);
            for (int i = 0; i < way.mappings.Count; i++)
            {
                var place = way.mappings[i];
                bool isName = HandmadeThing.IsName(place.mappingName) && PrivateStorage.IsSafeName(place.mappingName);
                place.mappingName = isName && Encoding.UTF8.GetByteCount(place.mappingName) <= MostPlaceNameBytes ? place.mappingName : $"{i + 1}";
                Save(name, called, place);
            }
        }

        // The main file is written last, so that a listed thing is always complete.
        thing.item.rootName = name;
        Save(thing.item);
    }

    public static void Replace(HandmadeThing thing, string name)
    {
        var before = GameState.Storage.Files(Folder).Where(f => f.StartsWith(name + HandmadeThing.Dagger, StringComparison.Ordinal)).ToHashSet();
        Save(thing, name);
        before.ExceptWith(thing.Ways.SelectMany(w => w.mappings.Select(p => PlaceFile(name, w.Name, p)).Append(WayFile(name, w.Name))));
        DeleteAll(before.Contains);
    }

    private static HandmadeThing.Place? Place(string file)
    {
        string[] name = file.Split('#')[^1].Split(HandmadeThing.Dagger);
        if (name.Length != 2 || HandmadeThing.ReadPlace(GameState.Storage.ReadText(PathOf(file))) is not { } place)
        {
            return null;
        }

        place.mappingName = name[1];
        return place;
    }

    private static void DeleteAll(Func<string, bool> isMeant)
    {
        foreach (string file in GameState.Storage.Files(Folder).Where(isMeant).ToArray())
        {
            GameState.Storage.Delete(PathOf(file));
        }
    }

    private static void Write(string file, string text) => GameState.Storage.WriteText(PathOf(file), text + "\n");

    private static string PlaceFile(string name, string way, HandmadeThing.Place place) =>
        $"{WayFile(name, way)}#{place.node}{HandmadeThing.Dagger}{place.mappingName}";

    private static string WayFile(string name, string way) =>
        name + HandmadeThing.Dagger + (IsNameHashed(name, way) ? Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(way)))[..12] : way);

    private static bool IsNameHashed(string name, string way) =>
        Encoding.UTF8.GetByteCount(name + HandmadeThing.Dagger + way) > PrivateStorage.MostNameBytes - ReservedPlaceBytes || !PrivateStorage.IsSafeName(way);

    private static string PathOf(string file) => $"{Folder}/{file}";
}
