using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Looks;

/// <summary>
/// A thing to wear that a player built from parts, with the ways to wear it. Saved files and messages contain the names of the fields.
/// </summary>
public sealed class HandmadeThing
{
    public const int MostCharacters = 160_000;

    public const int MostParts = 100;

    /// <summary>Joins the names of a thing and of a way to wear it to a file name. Neither of the two names may contain it.</summary>
    public const char Dagger = '†';

    private const int MostNameLetters = 60;

    /// <summary>Longest distance from the bone to any part of the worn thing.</summary>
    private const float ReachMetres = 1f;

    private static readonly JsonSerializerOptions Plain = new() { IncludeFields = true };

    public static readonly IReadOnlyList<string> Categories = ["Item", "Hair", "Hats", "Faces", "Backs", "Hands"];

    public static readonly IReadOnlyList<string> Bones =
    [
        "Head", "face", "Neck", Back,
        .. new[] { "Shoulder", "Arm", "ForeArm", "Hand", "Foot" }.SelectMany(static bone => new[] { "Right" + bone, "Left" + bone }),
    ];

    public const string Back = "Spine3";

    public Tree item = new();

    /// <summary>The places for the one unnamed way to wear the thing; empty if all ways have names.</summary>
    public List<Place> jsonUserGeneratedItemMappings = [];

    public List<Way> combinations = [];

    [JsonIgnore]
    public IReadOnlyList<Way> Ways => jsonUserGeneratedItemMappings is { Count: > 0 } ? [new Way { mappings = jsonUserGeneratedItemMappings }, .. combinations] : combinations;

    public static HandmadeThing? Read(string? json) => Read<HandmadeThing>(json, static thing => thing.CanBeWorn());

    public static HandmadeThing? ReadUnfinished(string? json) => Read<HandmadeThing>(json, static thing => thing.CanBeContinued());

    /// <summary>Reads the parts of a thing that has no way to wear it yet.</summary>
    public static Tree? ReadTree(string? json) => Read<Tree>(json, static tree => tree.CanBeBuilt());

    public static Place? ReadPlace(string? json) => Read<Place>(json, static place => place.IsPossible());

    public string ToJson() => JsonSerializer.Serialize(this, Plain);

    public static string ToJson(Tree tree) => JsonSerializer.Serialize(tree, Plain);

    public static string ToJson(Place place) => JsonSerializer.Serialize(place, Plain);

    /// <summary>Whether a text is a valid name for a thing, a way to wear it or a place. The name is also used for a file.</summary>
    public static bool IsName(string name) =>
        name.Length is > 0 and <= MostNameLetters && name.Trim() == name && name is not ("." or "..") && name.IndexOfAny([Dagger, '#', '/', '\\', ':']) < 0
        && !name.Any(char.IsControl) && !Bones.Contains(name, StringComparer.OrdinalIgnoreCase);

    public int WeightOf(Way way) => item.Weight * way.mappings.Count;

    private static T? Read<T>(string? json, Func<T, bool> isWhole)
        where T : class
    {
        if (json is null || json.Length > MostCharacters)
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<T>(json, Plain) is { } read && isWhole(read) ? read : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool CanBeWorn() =>
        item is not null && item.CanBeBuilt() && jsonUserGeneratedItemMappings is not null && combinations is not null
        && combinations.TrueForAll(static way => way is { file: not null, mappings.Count: > 0 } && IsName(way.Name))
        && Ways is { Count: > 0 } ways && ways.Select(static w => w.Name).Distinct().Count() == ways.Count
        && ways.All(way => way.mappings.TrueForAll(place => place is not null && place.IsPossible() && IsNearBone(place)));

    private bool CanBeContinued() =>
        item is not null && item.CanBeBuilt() && jsonUserGeneratedItemMappings is { Count: 0 } && combinations is not null
        && combinations.TrueForAll(static way => way is { file: not null, mappings: not null } && way.mappings.TrueForAll(static place => place is not null && place.IsPossible()));

    /// <summary>Also false for invalid numbers.</summary>
    private bool IsNearBone(Place place) =>
        place.pos.ToVector().Length() + (item.jsonUserGeneratedItemList.Max(static p => p.ReachMetres) * Largest(place.scale)) <= ReachMetres;

    private static float Largest(Triple size) => MathF.Max(MathF.Abs(size.x), MathF.Max(MathF.Abs(size.y), MathF.Abs(size.z)));

    public sealed class Tree
    {
        public string rootName = "";
        public List<Part> jsonUserGeneratedItemList = [];

        [JsonIgnore]
        public IEnumerable<Part> All => jsonUserGeneratedItemList.SelectMany(static p => p.AndBelow);

        /// <summary>Inner parts add no weight.</summary>
        [JsonIgnore]
        public int Weight => jsonUserGeneratedItemList.Sum(static p => BuildingParts.WeightOf(p.resourcePath) ?? 0);

        internal bool CanBeBuilt() =>
            rootName is not null && jsonUserGeneratedItemList is { Count: > 0 }
                && jsonUserGeneratedItemList.TrueForAll(static p => p is not null && p.IsPossible()) && All.Count() <= MostParts;
    }

    /// <summary>A part, with the inner parts that move along with it.</summary>
    public sealed class Part
    {
        public const string Untouched = "UNTOUCHED", Visible = "VISIBLE", Hidden = "HIDDEN";

        public string resourcePath = "", node = "";
        public bool isAsset;
        public int price;
        public string visibility = Untouched;
        public List<Paint> materials = [];
        public Triple scale = new(1f, 1f, 1f), pos, rot;
        public List<Part> childrenJSONUserGeneratedItem = [];

        [JsonIgnore]
        public IEnumerable<Part> AndBelow => childrenJSONUserGeneratedItem.SelectMany(static p => p.AndBelow).Prepend(this);

        /// <summary>From the outer part to the farthest point of this part.</summary>
        internal float ReachMetres =>
            pos.ToVector().Length() + (Largest(scale) * childrenJSONUserGeneratedItem.Select(static p => p.ReachMetres).Append(0.5f).Max());

        internal bool IsPossible() =>
            resourcePath is not null && materials is not null && childrenJSONUserGeneratedItem is not null && BuildingParts.WeightOf(resourcePath) is not null
            && materials.TrueForAll(static m => m is { textureMap: not null }) && float.IsFinite(rot.ToVector().Length() + pos.ToVector().Length() + scale.ToVector().Length())
            && childrenJSONUserGeneratedItem.TrueForAll(static p => p is not null && p.IsPossible());
    }

    /// <summary>Colour and pattern of a part's surface. Surface 0 stands for all surfaces without their own paint.</summary>
    public sealed class Paint
    {
        public const string None = "[...]";

        public Triple color;
        public bool colorUntouched = true;
        public string textureMap = None, textureId = None;
        public int materialIndex, shader;
    }

    /// <summary>A way to wear a thing, in one or several places at once.</summary>
    public sealed class Way
    {
        public string file = "";
        public List<Place> mappings = [];

        [JsonIgnore]
        public string Name => file[(file.IndexOf(Dagger) + 1)..];
    }

    public sealed class Place
    {
        public string mappingName = "", node = "";
        public Triple scale = new(1f, 1f, 1f), pos, rot, color = new(1f, 1f, 1f);
        public bool isTinted;

        internal bool IsPossible() =>
            mappingName is not null && Bones.Contains(node) && float.IsFinite(rot.ToVector().Length() + pos.ToVector().Length() + scale.ToVector().Length());
    }

    /// <summary>A position in metres, angles in degrees, a scale, or a colour.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        public static Triple Of(Vector3 from) => new(from.X, from.Y, from.Z);

        public readonly Vector3 ToVector() => new(x, y, z);
    }
}
