/*
 * Filters a player's look down to known fields with acceptable values, and shortens it to a byte
 * limit. Clean and Fit both go through Fields, which finds a field's kind in a dictionary and has
 * Value check it by that kind; for nested objects and lists, Value calls Fields or List again. A
 * field that fails its check is left out, while the rest of the look stays. Clean takes raw text
 * and returns null for unusable input, whereas Fit and RemoveLocalThings need a JSON object and
 * throw on other text.
 */
using System.Globalization;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kobura.Protocol.Looks;

/// <summary>The allowed content of a player's look as JSON. Server and receivers remove everything else by the same rules.</summary>
public static class LookRecord
{
    public const int MostBytes = 8 * 1024;

    /// <summary>
    /// Base64 turns each started group of 3 bytes into 4 characters: (8192 + 2) / 3 gives 2731
    /// groups, so 10924 characters.
    /// </summary>
    public const int MostBase64Characters = (MostBytes + 2) / 3 * 4;

    public const string Nothing = "[...]";

    /// <summary>
    /// A size of 0 is outside this range but passes unchanged. Other sizes are clamped: 10 becomes
    /// 25, and 300 becomes 290.
    /// </summary>
    public const int LeastSizePercent = 25, MostSizePercent = 290;

    /// <summary>Template of the avatars in rooms. The first value in an avatar's data is its look.</summary>
    public const string Avatar = "player/avatar";

    /// <summary>Name of the call when a player changes clothes. Its first value is the new look.</summary>
    public const string ClothesDeed = "change clothes";

    public const string SmallAvatarField = "smartCustomizationList";

    public const string PaintingPrefix = "painting ";

    public const string RingPrefix = "ring ";

    /// <summary>
    /// Starts the asset_id of a handmade thing that is only on the player's machine. IsFile accepts
    /// it, so Clean and Fit keep such things; only RemoveLocalThings drops them.
    /// </summary>
    public const string LocalThingPrefix = "@";

    /// <summary>
    /// Both names also stand in Table and must match it, or Fit and RemoveLocalThings would no
    /// longer find these fields.
    /// </summary>
    private const string HandmadeField = "ASSET_2_0_EQUIPS", PaintingsField = "STREAMING_TEXTURE_ASSET";

    /// <summary>
    /// Counted in UTF-16 units. A longer text is dropped whole, not cut.
    /// </summary>
    private const int MostTextLetters = 120;

    private const int MostAreasLetters = 400;

    // Each line names a kind of field, then fields of that kind. Names of players are left out: looks are kept for weeks, and names can change.
    private const string Table = """
        clothes hat_KEY scarf_KEY glasses_KEY neck_KEY cape_KEY mermaid_KEY flag_KEY schoolbag_KEY schoolbagLeft_KEY schoolbagBack_KEY
        clothes uniformTexture_KEY lense_KEY hair_KEY wing_KEY ear_KEY bootsLeft_KEY bootsRight_KEY tail_KEY tail_special_KEY crown_KEY
        clothes armscarfLeft_KEY armscarfRight_KEY bangleLeft_KEY bangleRight_KEY tiefront_KEY tiehair_KEY armletLeft_KEY armletRight_KEY
        clothes lollipop_KEY whiskers_KEY horn_KEY halo_KEY looseSocksRight_KEY looseSocksLeft_KEY belt_KEY shoulderRight_KEY shoulderLeft_KEY
        clothes mask_KEY eyePatch_KEY eyePatchLeft_KEY uniformPlusPlus_KEY lensePlusPlus_KEY hairPlusPlus_KEY
        file    flag_directoryIDKEY
        text    rune_KEY RUNE_COLOR_HEX CLAN_COLOR_HEX USER_COLOR_HEX shades
        areas   dyes
        part    hair_R hair_G hair_B wing_R wing_G wing_B
        number  cubeMap stars_KEY SCEPTER_L SCEPTER_R STROKE_L STROKE_R skin
        size    playerScale_KEY
        rings   RINGS
        places  NAILS SPIKES ARMORS
        colors  dynamicColors
        items   ASSET_2_0_EQUIPS
        files   STREAMING_TEXTURE_ASSET
        parts   smartCustomizationList
        """;

    // Slots whose colours are in a common list. Hair and wings have their own fields.
    private const string Dyed = """
        TAIL GLASSES EAR BELT LOOSE_SOCKS_LEFT LOOSE_SOCKS_RIGHT MASK EYEPATCH_RIGHT EYEPATCH_LEFT WHISKERS SCARF HORN CROWN TAIL_SPECIAL
        HALO CAPE ARM_SCARF_LEFT ARM_SCARF_RIGHT BANGLE_LEFT BANGLE_RIGHT TIE_HAIR TIE_FRONT MERMAID
        """;

    /// <summary>
    /// Writes letters such as é directly in 2 bytes instead of as a 6-byte escape. Fit must measure
    /// with the same options that it writes with, or its count would be wrong.
    /// </summary>
    private static readonly JsonSerializerOptions Plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly HashSet<string> DyedSlots = [.. Words(Dyed)];

    /// <summary>
    /// The first word of a line becomes the kind of the others, so "playerScale_KEY" maps to
    /// "size". A field listed twice would make ToDictionary throw and the class unusable.
    /// </summary>
    private static readonly Dictionary<string, string> Look = Table.Split('\n').Select(Words)
        .SelectMany(static row => row.Skip(1).Select(field => (Field: field, Kind: row[0]))).ToDictionary(static f => f.Field, static f => f.Kind);

    /// <summary>
    /// Each body part gives four fields, such as r_ring, l_ring, r_ringC and l_ringC.
    /// </summary>
    private static readonly Dictionary<string, string> Places = new[] { "pinky", "ring", "middle", "index", "thumb", "arm", "forearm", "thives", "calpes" }
        .SelectMany(static part => new[] { "r_" + part, "l_" + part, $"r_{part}C", $"l_{part}C" }).Append("HIGHEST_RANK").ToDictionary(static f => f, static _ => "number");

    /// <summary>
    /// Has the same fields as Places, but their numbers are rings that mayWear is asked about. It
    /// must stay below Places, because static fields are initialized in the order of the text.
    /// </summary>
    private static readonly Dictionary<string, string> Fingers = Places.Keys.ToDictionary(static f => f, static f => f == "HIGHEST_RANK" ? "number" : "ring");

    private static readonly Dictionary<string, string> Color = new() { ["APPLIED_KEY"] = "slot", ["_R"] = "part", ["_G"] = "part", ["_B"] = "part" };

    private static readonly Dictionary<string, string> HandmadeThingFields = new()
    {
        ["category"] = "shelf",
        ["asset_id"] = "file",
        ["combination_name"] = "text",
        ["live"] = "number",
    };

    private static readonly Dictionary<string, string> SmallAvatarPartFields = new()
    {
        ["TYPE"] = "text",
        ["KEY"] = "clothes",
        ["TEXTURE_SELECTED"] = "text",
        ["TEXTURE_DL"] = "file",
        ["smartColor"] = "dyes",
    };

    private static readonly Dictionary<string, string> Dye = new() { ["index"] = "number", ["r"] = "part", ["g"] = "part", ["b"] = "part" };

    private static readonly Dictionary<string, string> Textures = new() { ["uniformID"] = "painting", ["faceID"] = "painting", ["hairID"] = "painting" };

    /// <param name="mayWear">Called with the key of each worn thing, or a prefix and the number of a painting or ring. Null allows
    /// everything.</param>
    public static string? Clean(string? json, Func<string, bool>? mayWear = null)
    {
        // UTF-8 needs at least one byte per UTF-16 unit, so the cheap length check can refuse huge
        // texts before the bytes are counted.
        if (json is null || json.Length > MostBytes || Encoding.UTF8.GetByteCount(json) > MostBytes)
        {
            return null;
        }

        try
        {
            using var sent = JsonDocument.Parse(json);
            return Fields(sent.RootElement, Look, mayWear)?.ToJsonString(Plain);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // InvalidOperationException: the text has half of a surrogate pair.
            return null;
        }
    }

    /// <summary>
    /// Cleans a look without asking what the player may wear, then removes things until it fits:
    /// first handmade things from the end of their list, then other clothes.
    /// </summary>
    public static string Fit(string look)
    {
        using var whole = JsonDocument.Parse(look);
        var clean = Fields(whole.RootElement, Look)!;

        int over = LengthOf(clean) - MostBytes;
        // With 150 bytes too many and last things of 90 and 80 bytes, the excess goes to 59, then
        // to -22, and the loop stops.
        while (over > 0 && clean[HandmadeField] is JsonArray { Count: > 0 } things)
        {
            // Includes the comma before the thing.
            over -= LengthOf(things[^1]!) + 1;
            things.RemoveAt(things.Count - 1);
        }

        // If the record is still too long, remove the things with the longest names. They can come from a copied look, and the player may have no way
        // to take them off.
        IEnumerable<JsonNode> worn = over <= 0 ? []
            : [.. clean.Where(static f => Look[f.Key] == "clothes").Select(static f => f.Value!), .. (clean[SmallAvatarField] as JsonArray)?.OfType<JsonObject>() ?? []];
        // The candidates were copied to a list above, so removing them here doesn't disturb the
        // loop. TakeWhile checks the excess again before each removal. An entry of the small
        // avatar is ranked by its KEY, or by its whole length if it has none.
        foreach (var thing in worn.OrderByDescending(static t => LengthOf((t as JsonObject)?["KEY"] ?? t)).TakeWhile(_ => over > 0))
        {
            // Leaves out the field's name and the comma, so the real saving is larger than
            // counted.
            over -= LengthOf(thing);
            // Entries of the small avatar sit in an array; other clothes are fields of the record
            // itself.
            _ = thing.Parent is JsonArray parts ? parts.Remove(thing) : clean.Remove(thing.GetPropertyName());
        }

        return clean.ToJsonString(Plain);

        static int LengthOf(JsonNode part) => Encoding.UTF8.GetByteCount(part.ToJsonString(Plain));
    }

    /// <summary>
    /// Removes things and paintings that exist only on the player's own machine. Others can't see them, and their names are private.
    /// </summary>
    public static string RemoveLocalThings(string look)
    {
        var record = JsonNode.Parse(look)!.AsObject();
        var things = record[HandmadeField] as JsonArray ?? [];
        // ToArray is needed because the loop removes from the list that it searches. Things
        // without an asset_id stay.
        foreach (var own in things.Where(static t => t!["asset_id"]?.GetValue<string>().StartsWith(LocalThingPrefix, StringComparison.Ordinal) == true).ToArray())
        {
            things.Remove(own);
        }

        if (record[PaintingsField] is JsonObject painted)
        {
            foreach (var (part, names) in painted.ToArray())
            {
                // Keeps the paintings whose names are only digits, in their order: "12+my dress+7"
                // becomes "12+7".
                painted[part] = string.Join(ClothMaterials.PaintingSeparator, names!.GetValue<string>().Split(ClothMaterials.PaintingSeparator).Where(static n => n.All(char.IsAsciiDigit)));
            }
        }

        return record.ToJsonString(Plain);
    }

    /// <summary>
    /// Returns null if the value is no object. Names must match exactly, and if a name occurs
    /// twice, the last acceptable value wins.
    /// </summary>
    private static JsonObject? Fields(JsonElement sent, Dictionary<string, string> known, Func<string, bool>? mayWear = null)
    {
        if (sent.ValueKind != JsonValueKind.Object)
        {
            return null;
        }

        var clean = new JsonObject();
        foreach (var field in sent.EnumerateObject())
        {
            if (known.TryGetValue(field.Name, out string? kind) && Value(kind, field.Value, mayWear) is { } value)
            {
                clean[field.Name] = value;
            }
        }

        return clean;
    }

    /// <summary>
    /// Null means that the field is dropped. Each kind used in the dictionaries above needs a case
    /// here, since the exception for unknown kinds isn't caught by Clean. One refused name drops a
    /// whole painting field: for "12+7", mayWear gets "painting 12" and "painting 7", and both must
    /// pass.
    /// </summary>
    private static JsonNode? Value(string kind, JsonElement sent, Func<string, bool>? mayWear) => kind switch
    {
        "clothes" => Text(sent, key => key is "" or Nothing || (!key.Contains("..", StringComparison.Ordinal) && mayWear?.Invoke(key) != false)),
        "file" => Text(sent, IsFile),
        "painting" => Text(sent, names => names.Split(ClothMaterials.PaintingSeparator).All(name => IsFile(name) && (name.Length == 0 || mayWear?.Invoke(PaintingPrefix + name) != false))),
        "slot" => Text(sent, DyedSlots.Contains),
        "text" => Text(sent),
        "shelf" => Text(sent, HandmadeThing.Categories.Contains),
        "areas" => Text(sent, longest: MostAreasLetters),
        "part" => sent.ValueKind == JsonValueKind.Number && sent.TryGetSingle(out float part) ? Math.Clamp(part, 0f, 1f) : null,
        "number" => Number(sent),
        "size" => Number(sent) is { } size ? size == 0 ? 0 : Math.Clamp(size, LeastSizePercent, MostSizePercent) : null,
        "ring" => Number(sent) is { } ring && mayWear?.Invoke(RingPrefix + ring.ToString(CultureInfo.InvariantCulture)) != false ? ring : null,
        "rings" => Fields(sent, Fingers, mayWear),
        "places" => Fields(sent, Places),
        "files" => Fields(sent, Textures, mayWear),
        "items" => List(sent, HandmadeThingFields),
        "colors" => List(sent, Color, "APPLIED_KEY"),
        "parts" => List(sent, SmallAvatarPartFields, "TYPE", mayWear),
        "dyes" => List(sent, Dye, "index"),
        _ => throw new ArgumentException($"There are no fields of the kind {kind}"),
    };

    /// <summary>
    /// Keeps names from leading to another folder. An empty name passes.
    /// </summary>
    private static bool IsFile(string name) => name == Nothing || (!name.StartsWith('.') && name.AsSpan().IndexOfAny("/\\:") < 0);

    private static JsonValue? Text(JsonElement sent, Func<string, bool>? isAllowed = null, int longest = MostTextLetters) =>
        sent.ValueKind == JsonValueKind.String && sent.GetString() is { } text && text.Length <= longest && isAllowed?.Invoke(text) != false ? JsonValue.Create(text) : null;

    /// <summary>
    /// Fractions and numbers beyond the range of int give null, so 1.5 is dropped, not rounded.
    /// </summary>
    private static int? Number(JsonElement sent) => sent.ValueKind == JsonValueKind.Number && sent.TryGetInt32(out int number) ? number : null;

    /// <summary>
    /// Drops entries that aren't objects. With a key, also drops entries whose key field is missing
    /// or was refused, and keeps only the first of those with the same key.
    /// </summary>
    private static JsonArray? List(JsonElement sent, Dictionary<string, string> known, string? key = null, Func<string, bool>? mayWear = null)
    {
        if (sent.ValueKind != JsonValueKind.Array)
        {
            return null;
        }

        var entries = sent.EnumerateArray().Select(entry => Fields(entry, known, mayWear)).OfType<JsonObject>();
        return [.. key is null ? entries : entries.Where(e => e.ContainsKey(key)).DistinctBy(e => e[key]!.ToString())];
    }

    private static string[] Words(string text) => text.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
}
