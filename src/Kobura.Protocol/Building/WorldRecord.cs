using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Building;

/// <summary>Saved files and messages contain the names of the fields.</summary>
public sealed class WorldRecord
{
    public const int MostCharacters = 2_400_000;

    public const int MostThings = 5000;

    public const int SkyCount = 11, WeatherCount = 3;

    /// <summary>Each thing consists of five objects. Without a limit, millions of empty ones would take gigabytes of memory.</summary>
    private const int MostJsonObjects = 1 + (MostThings * 5);

    private static readonly JsonSerializerOptions Plain = new() { IncludeFields = true };

    public int SKYBOX;
    public bool NIGHT;

    /// <summary>Weather: 0 for none, 1 for rain, 2 for heavy rain.</summary>
    public int EFFECT;

    public bool SKYBOX_RGB_USED;

    public float SKYBOX_R = 1f, SKYBOX_G = 1f, SKYBOX_B = 1f;
    public List<Thing> jsonJSONSaveObjects = [];

    [JsonIgnore]
    public int Weight => jsonJSONSaveObjects.Sum(static t => CatalogueThing.Find(t.key)?.Weight ?? 0);

    public static WorldRecord? Read(string? json)
    {
        if (json is null || json.Length > MostCharacters || json.AsSpan().Count('{') > MostJsonObjects)
        {
            return null;
        }

        try
        {
            return JsonSerializer.Deserialize<WorldRecord>(json, Plain) is { IsWhole: true } world ? world : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public string ToJson() => JsonSerializer.Serialize(this, Plain);

    [JsonIgnore]
    public bool IsWhole =>
        SKYBOX is >= 0 and < SkyCount && EFFECT is >= 0 and < WeatherCount && float.IsFinite(SKYBOX_R + SKYBOX_G + SKYBOX_B)
        && jsonJSONSaveObjects is { Count: <= MostThings } things
        && things.TrueForAll(static t => t is { key: not null, tKey: not null, frame: { Length: <= 12 } } && t.IsFinite);

    public sealed class Thing
    {
        /// <summary>Values of <see cref="resource"/>: where the picture on the thing comes from.</summary>
        public const int Resource = 0, PrivatePhoto = 1, PublicPhoto = 2;

        /// <summary>The thing's name in the catalogue.</summary>
        public string key = "";

        /// <summary>Key of a pattern, or number of a photo; empty for the thing's own look.</summary>
        public string tKey = "";

        /// <summary>For a frame with a private photo, the key by which the builder's game finds the photo; empty for other things.</summary>
        public string frame = "";

        public int resource;
        public Triple scale = new(1f, 1f, 1f), pos, rot, color = new(1f, 1f, 1f);

        internal bool IsFinite => float.IsFinite(scale.Sum + pos.Sum + rot.Sum + color.Sum);
    }

    /// <summary>A position in metres, angles in degrees, a scale, or a colour.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        internal readonly float Sum => MathF.Abs(x) + MathF.Abs(y) + MathF.Abs(z);
    }
}
