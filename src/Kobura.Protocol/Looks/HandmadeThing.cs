using System.Numerics;
using System.Text.Json;

namespace Kobura.Protocol.Looks;

/// <summary>
/// Something to wear that a player built from simple shapes, and where it sits on a body. Its fields have the names under which
/// things are kept and sent.
/// </summary>
public sealed class HandmadeThing
{
    /// <summary>Characters of the longest one as JSON.</summary>
    public const int Longest = 16_000;

    private const int MostShapes = 60, MostPlaces = 6;

    // Metres from the bone that carries it.
    private const float Reach = 1f;

    private static readonly JsonSerializerOptions Plain = new() { IncludeFields = true };

    /// <summary>What things can be built from. Each is one metre wide before it is scaled.</summary>
    public static readonly IReadOnlyList<string> Shapes =
        ["shapes/ball", "shapes/box", "shapes/pipe", "shapes/cone", "shapes/ring", "shapes/star", "shapes/flower", "shapes/heart", "shapes/drop"];

    /// <summary>The bones that carry them; what hangs on the trunk hangs on the back.</summary>
    public static readonly IReadOnlyList<string> Bones =
    [
        "Head", "face", "Neck", Back,
        .. new[] { "Shoulder", "Arm", "ForeArm", "Hand", "Foot" }.SelectMany(static bone => new[] { "Right" + bone, "Left" + bone }),
    ];

    public const string Back = "Spine3";

    public Tree item = new();
    public List<Place> jsonUserGeneratedItemMappings = [];

    /// <summary>Null for a text that holds none, or one that can't be worn.</summary>
    public static HandmadeThing? Read(string? json)
    {
        if (json is null || json.Length > Longest)
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<HandmadeThing>(json, Plain) is { } thing && thing.CanBeWorn() ? thing : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool CanBeWorn() =>
        item is { rootName: not null, jsonUserGeneratedItemList: { Count: > 0 and <= MostShapes } shapes }
        && jsonUserGeneratedItemMappings is { Count: > 0 and <= MostPlaces } places
        && shapes.TrueForAll(static s => s is { materials: not null } && Shapes.Contains(s.resourcePath) && !s.materials.Contains(null!))
        && places.TrueForAll(place => place is not null && Bones.Contains(place.node) && shapes.TrueForAll(s => IsNear(s, place)));

    /// <summary>False also for numbers that are none.</summary>
    private static bool IsNear(Part shape, Place place) =>
        place.pos.ToVector().Length() + ((shape.pos.ToVector().Length() + (Largest(shape.scale) / 2f)) * Largest(place.scale)) <= Reach
        && float.IsFinite(place.rot.ToVector().Length() + shape.rot.ToVector().Length());

    private static float Largest(Triple size) => MathF.Max(MathF.Abs(size.x), MathF.Max(MathF.Abs(size.y), MathF.Abs(size.z)));

    /// <summary>The shapes of a thing.</summary>
    public sealed class Tree
    {
        public string rootName = "";
        public List<Part> jsonUserGeneratedItemList = [];
    }

    /// <summary>One shape.</summary>
    public sealed class Part
    {
        public const string Hidden = "HIDDEN";

        public string resourcePath = "", visibility = "UNTOUCHED";
        public List<Paint> materials = [];
        public Triple scale = new(1f, 1f, 1f), pos, rot;
    }

    /// <summary>The colour of a shape.</summary>
    public sealed class Paint
    {
        public Triple color;
        public bool colorUntouched = true;
    }

    /// <summary>Where a thing sits: under a bone, moved, turned and perhaps dyed as a whole.</summary>
    public sealed class Place
    {
        public string node = "";
        public Triple scale = new(1f, 1f, 1f), pos, rot, color = new(1f, 1f, 1f);
        public bool isTinted;
    }

    /// <summary>Metres, degrees, or parts of red, green and blue.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        public readonly Vector3 ToVector() => new(x, y, z);
    }
}
