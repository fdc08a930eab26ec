using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Stage.Interface;

/// <summary>
/// All actions of the table "controls" with the player's keys. Ask <see cref="Input"/> for an action by its name:
/// <c>World.Input.WasPressed("Jump")</c>; the axes "Horizontal", "Vertical", "Look.X" and "Look.Y" join keys and sticks.
/// </summary>
public static class Controls
{
    private static readonly int SlotCount = Enum.GetValues<ControlSlot>().Length;
    private static readonly Lazy<IReadOnlyList<Control>> Table = new(static () =>
        [.. TextTable.Read("controls").Blocks.SelectMany(static g => g.Lines.Select(l => Parse(g.Name, l.Field, l.Value)))]);

    public static IReadOnlyList<Control> All => Table.Value;

    /// <summary>The keys of an action, one for each slot; <see cref="Key.None"/> stands for none.</summary>
    public static IReadOnlyList<Key> KeysOf(JSONConfig config, Control control) =>
        config.controls.KEYS.TryGetValue(control.Name, out string? kept) ? Parse(kept.Split(';')) : control.DefaultKeys;

    public static void Apply(Input input, JSONConfig config)
    {
        foreach (var control in All)
        {
            input.Bind(control.Name, [.. KeysOf(config, control).Where(static k => k != Key.None)]);
        }

        input.BindAxis("Horizontal", "WalkLeft", "WalkRight", "Pad.X");
        input.BindAxis("Vertical", "WalkBack", "WalkAhead", "Pad.Y");
        input.BindAxis("Look.X", "TurnLeft", "TurnRight", "PadLook.X");
        input.BindAxis("Look.Y", "LookDown", "LookUp", "PadLook.Y");
    }

    /// <summary>
    /// Gives an action a new key instead of its old one. If an action has the new key already, it gets the old key in exchange and is returned. Call
    /// <see cref="Apply"/> afterwards.
    /// </summary>
    public static Control? Set(JSONConfig config, Control control, ControlSlot slot, Key key)
    {
        var old = KeysOf(config, control)[(int)slot];
        var other = key == Key.None || key == old ? null : All.FirstOrDefault(c => KeysOf(config, c).Contains(key));
        if (other is not null)
        {
            SetKey(config, other, KeysOf(config, other).ToList().IndexOf(key), old);
        }

        SetKey(config, control, (int)slot, key);
        return other;
    }

    /// <summary>Actions of the gamepad's buttons while the button for "MenuGrip" is held.</summary>
    public static readonly IReadOnlyDictionary<Key, string> MenuGripActions = new Dictionary<Key, string>
    {
        [Key.PadWest] = "MenuV1",
        [Key.PadNorth] = "MenuV2",
        [Key.PadSouth] = "MenuV3",
        [Key.PadEast] = "MenuV4",
        [Key.PadUp] = "MenuQUICK",
        [Key.PadDown] = "MenuRETURN",
        [Key.PadLeft] = "MenuCANCEL",
        [Key.PadRight] = "MenuDROP",
        [Key.PadRightShoulder] = "Games",
        [Key.PadLeftShoulder] = "Build",
    };

    /// <summary>If there are two buttons, the player must hold the first and press the second.</summary>
    public static IReadOnlyList<Key> KeysToPress(Input input, string action)
    {
        var key = input.Keys(action).FirstOrDefault(k => IsOfGamepad(k) == input.UsesGamepad);
        if (key != Key.None)
        {
            return [key];
        }

        return input.UsesGamepad && MenuGripActions.FirstOrDefault(b => b.Value == action).Key is var held && held != Key.None
            ? [.. KeysToPress(input, "MenuGrip"), held]
            : [];
    }

    private static readonly Dictionary<string, string> StickDirections = new() { ["WalkAhead"] = "↑", ["WalkBack"] = "↓", ["WalkLeft"] = "←", ["WalkRight"] = "→" };

    public static IReadOnlyList<string> Hints(Input input, string action) =>
        KeysToPress(input, action) is { Count: > 0 } keys ? [.. keys.Select(NameOf)]
        : input.UsesGamepad && StickDirections.TryGetValue(action, out string? way) ? [$"{Translate("Left stick")} {way}"]
        : [];

    public static IEnumerable<Widget> KeyBadges(Input input, string action) =>
        KeysToPress(input, action) is { Count: > 0 } keys ? keys.SelectMany(static (key, i) => i == 0 ? (Widget[])[KeyMark.Of(key)] : [Plus(), KeyMark.Of(key)])
        : Hints(input, action).Select(static name => new Badge(name) { Verbatim = true, MinHeight = KeyMark.LeastBadgeSize });

    private static Label Plus() => new("+") { Verbatim = true, Bold = true, Color = Color.Black, OutlineColor = Color.White };

    public static string Hint(Input input, string action) => string.Join(" + ", Hints(input, action));

    public static string NameOf(Key key) => Translate(KeyNames.Of(key));

    private static string Translate(string name) => TranslationManager.Exists ? TranslationManager.Instance.Translate(name) : name;

    public static bool IsOfGamepad(Key key) => key is >= Key.PadSouth and < Key.MouseLeft;

    private static void SetKey(JSONConfig config, Control control, int slot, Key key)
    {
        var keys = KeysOf(config, control).ToArray();
        keys[slot] = key;
        config.controls.KEYS.Remove(control.Name);
        if (!keys.SequenceEqual(control.DefaultKeys))
        {
            config.controls.KEYS[control.Name] = string.Join(';', keys);
        }
    }

    private static Control Parse(string group, string name, string value)
    {
        string[] parts = value.Split(';', StringSplitOptions.TrimEntries);
        return new Control(name, group, parts[0], Parse(parts[1..]));
    }

    private static Key[] Parse(string[] names) =>
        [.. Enumerable.Range(0, SlotCount).Select(i => Enum.TryParse<Key>(names.ElementAtOrDefault(i), out var key) ? key : Key.None)];
}
