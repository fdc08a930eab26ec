using System.Text.Json;
using System.Text.Json.Serialization;

namespace Kobura.Protocol.Building;

/// <summary>A world that a player has built: all things in it and its sky. Its fields have the names under which worlds are kept and sent.</summary>
public sealed class WorldRecord
{
    /// <summary>Characters of the longest one as JSON.</summary>
    public const int Longest = 2_400_000;

    /// <summary>Things that one world holds.</summary>
    public const int MostThings = 5000;

    /// <summary>Number of skies, and of kinds of weather.</summary>
    public const int Skies = 11, Effects = 3;

    /// <summary>JSON objects in a record, as each thing consists of five. Without a limit, millions of empty ones would take gigabytes of memory.</summary>
    private const int MostRecords = 1 + (MostThings * 5);

    private static readonly JsonSerializerOptions Plain = new() { IncludeFields = true };

    public int SKYBOX;
    public bool NIGHT;

    /// <summary>0 for none, 1 for rain, 2 for heavy rain.</summary>
    public int EFFECT;

    /// <summary>Whether the sky has the tint that follows.</summary>
    public bool SKYBOX_RGB_USED;

    public float SKYBOX_R = 1f, SKYBOX_G = 1f, SKYBOX_B = 1f;
    public List<Thing> jsonJSONSaveObjects = [];

    /// <summary>Weight by the catalogue, not by the record's own field. Things that are no longer in it weigh nothing.</summary>
    [JsonIgnore]
    public int Weight => jsonJSONSaveObjects.Sum(static t => CatalogueThing.Find(t.key)?.Weight ?? 0);

    /// <summary>Null for a text that holds none.</summary>
    public static WorldRecord? Read(string? json)
    {
        if (json is null || json.Length > Longest || json.AsSpan().Count('{') > MostRecords)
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

    /// <summary>As it is kept and sent.</summary>
    public string ToJson() => JsonSerializer.Serialize(this, Plain);

    /// <summary>Whether a record that somebody else wrote has all that readers need.</summary>
    [JsonIgnore]
    public bool IsWhole =>
        SKYBOX is >= 0 and < Skies && EFFECT is >= 0 and < Effects && float.IsFinite(SKYBOX_R + SKYBOX_G + SKYBOX_B)
        && jsonJSONSaveObjects is { Count: <= MostThings } things
        && things.TrueForAll(static t => t is { key: not null, tKey: not null, frame: { Length: <= 12 } } && t.IsFinite);

    /// <summary>One placed thing.</summary>
    public sealed class Thing
    {
        /// <summary>Where a picture laid on it comes from.</summary>
        public const int Resource = 0, PrivatePhoto = 1, PublicPhoto = 2;

        /// <summary>Its name in the catalogue.</summary>
        public string key = "";

        /// <summary>A pattern, or the number of a photo; empty for its own look.</summary>
        public string tKey = "";

        /// <summary>For a frame with a private photo: the key by which the builder's game finds the photo. Otherwise empty.</summary>
        public string frame = "";

        public int resource;
        public Triple scale = new(1f, 1f, 1f), pos, rot, color = new(1f, 1f, 1f);

        internal bool IsFinite => float.IsFinite(scale.Sum + pos.Sum + rot.Sum + color.Sum);
    }

    /// <summary>Metres, degrees, or parts of red, green and blue.</summary>
    public struct Triple(float x, float y, float z)
    {
        public float x = x, y = y, z = z;

        internal readonly float Sum => MathF.Abs(x) + MathF.Abs(y) + MathF.Abs(z);
    }
}
