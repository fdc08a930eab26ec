/*
 * Turns the blocks of a text table into days with their quests, furniture, people and places. Read
 * goes through the blocks once, from top to bottom, and picks a reader by the first word of a
 * block's name. Day, Objective and Thing then build the records from "name = value" rows by means
 * of Field, Fields and Numbers, while Lines and Line read the spoken rows of the same block. Order
 * matters: a day has to come before its contents, and furniture before the things in it. Days
 * keeps the result for the built-in story.
 */
using System.Globalization;
using Kobura.Protocol.Texts;
using static Kobura.Protocol.Mysteries.QVRJSONAnimationStates;
using static Kobura.Protocol.Mysteries.QVRJSONCameraControls;

namespace Kobura.Protocol.Mysteries;

/// <summary>Reads the story from the folder "mysteries/story". The first file there explains the format.</summary>
public static class StoryText
{
    /// <summary>
    /// Read at first use and then shared, so callers get the same StoryDay objects. If reading
    /// fails, Lazy keeps the exception and throws it again at later uses.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<StoryDay>> BuiltIn = new(static () => Read(TextTable.Read("story", "mysteries")));

    public static IReadOnlyList<StoryDay> Days => BuiltIn.Value;

    public static IReadOnlyList<StoryDay> Read(TextTable table)
    {
        var days = new List<StoryDay>();
        foreach (var block in table.Blocks)
        {
            // "thing 1/chest/card" gives the head "thing" and the keys "1", "chest" and "card".
            // The first key is the number of the day for all blocks.
            string[] head = block.Name.Split(' ', 2);
            string[] key = (head.Length > 1 ? head[1] : "").Split('/');
            int number = int.TryParse(key[0], CultureInfo.InvariantCulture, out int n) ? n : throw new FormatException($"[{block.Name}] names no day");
            if (head[0] == "day")
            {
                days.Add(Day(number, block));
                continue;
            }

            var day = days.Find(d => d.Number == number) ?? throw new FormatException($"[{block.Name}] stands before its day");
            switch (head[0])
            {
                case "quest":
                    // A quest is stored under the whole block name, such as "quest 1/door", other
                    // objects under "1/door" alone. So a quest and an object may share a name, but
                    // a second block of the same name makes Add throw.
                    day.Add(block.Name, new QVRJSONStoryQuest
                    {
                        name = block.About,
                        objective_type = head[0],
                        quest = key[1],
                        quest_type = Field(block, "kind") is { Length: > 0 } kind ? kind : QVRJSONStoryQuest.Mandatory,
                        quest_description = Field(block, "tells"),
                        after = Field(block, "after"),
                    });
                    break;
                // Things don't become objectives of the day. They go into the slots of their
                // furniture, which is looked up as "1/chest" and has to be an item that was read
                // before.
                case "thing":
                    ((QVRJSONStoryModeItem)day.Objectives[$"{key[0]}/{key[1]}"]).slots.Add(Thing(key[2], block));
                    break;
                default:
                    day.Add(head[1], Objective(head[0], block));
                    break;
            }
        }

        return days;
    }

    private static StoryDay Day(int number, TextBlock block)
    {
        // X, Y, Z and the turn around the vertical axis. Numbers left out count as 0.
        float[] at = Numbers(Field(block, "start"));
        return new StoryDay
        {
            Number = number,
            Title = block.About,
            Name = Field(block, "name"),
            PictureCamera = Numbers(Field(block, "picture")),
            OpeningLines = Lines(block),
            Start = new()
            {
                id = number,
                day = Field(block, "name"),
                time = Field(block, "time"),
                bgMusics = [.. Fields(block, "music")],
                px = at.ElementAtOrDefault(0),
                py = at.ElementAtOrDefault(1),
                pz = at.ElementAtOrDefault(2),
                ry = at.ElementAtOrDefault(3),
            },
        };
    }

    /// <summary>
    /// Areas, photos and triggers without a "look" get a standard template; furniture keeps the
    /// empty text. The fields that all kinds share are filled in afterwards.
    /// </summary>
    private static QVRJSONObjective Objective(string kind, TextBlock block)
    {
        var lines = Lines(block);
        string look = Field(block, "look");
        QVRJSONObjective objective = kind switch
        {
            "person" => new QVRJSONStoryModeChapterNPC { keyNPC = Field(block, "who"), jsonDialoguesQVR = lines },
            "item" => new QVRJSONStoryModeItem { location = Field(block, "location"), resourceItem = look, actions = Actions(block) },
            "area" => new QVRJSONStoryModeItemArea { resourceItem = look.Length > 0 ? look : "mysteries/area", jsonDialoguesQVR = lines },
            "photo" => new QVRJSONStoryModeItemPhoto { resourceItem = look.Length > 0 ? look : "mysteries/photo", jsonDialoguesQVR = lines },
            "trigger" => new QVRJSONStoryModeItemAutoTrigger
            {
                resourceItem = look.Length > 0 ? look : "mysteries/trigger", npc = Field(block, "conversation"), jsonDialoguesQVR = lines,
            },
            "teleport" => new QVRJSONStoryModeItemTeleportSpot(),
            _ => throw new FormatException($"[{block.Name}] is nothing that the story knows"),
        };
        (objective.name, objective.objective_type, objective.quest) = (block.About, kind, Field(block, "quest"));
        (objective.after, objective.until) = (Field(block, "after"), Field(block, "until"));
        // The three coordinates are required, and a missing one throws; the fourth number, the
        // turn, may be left out.
        float[] at = Numbers(Field(block, "at"));
        (objective.px, objective.py, objective.pz, objective.ry) = (at[0], at[1], at[2], at.ElementAtOrDefault(3));
        // Applies only with exactly three numbers. Otherwise the scale stays at 1.
        if (Numbers(Field(block, "size")) is [var x, var y, var z])
        {
            (objective.sx, objective.sy, objective.sz) = (x, y, z);
        }

        return objective;
    }

    /// <summary>Reads doors and drawers, such as "part = the top drawer | 3 | the brass key | the player's thoughts while it is locked".</summary>
    private static List<QVRJSONStoryModeItemAction> Actions(TextBlock block)
    {
        var actions = new List<QVRJSONStoryModeItemAction>();
        foreach (string part in Fields(block, "part"))
        {
            string[] cells = part.Split('|', StringSplitOptions.TrimEntries);
            // A part adds two actions, to open and to close, so half the count is the number of
            // the next part: with 4 actions in the list, it is 2. Both actions get that number.
            int number = actions.Count / 2;
            // Cells after the name are optional. The fourth has to be in a form that Line can
            // read, such as "> It won't move." or "You: Locked."
            actions.Add(new()
            {
                name = "Open " + cells[0],
                actualAction = QVRJSONStoryModeItemAction.Open,
                position = number,
                lockedByID = cells.ElementAtOrDefault(1) ?? "",
                lockedByName = cells.ElementAtOrDefault(2) ?? "",
                jsonDialoguesQVR = cells.Length > 3 ? [Line(cells[3])!] : null,
            });
            actions.Add(new() { name = "Close " + cells[0], actualAction = QVRJSONStoryModeItemAction.Close, position = number });
        }

        // Stands after the loop, as one more action before it would upset the numbering by pairs.
        actions.Add(new() { name = "Step back", actualAction = QVRJSONStoryModeItemAction.Exit });
        return actions;
    }

    private static QVRJSONStoryModeItemSlot Thing(string key, TextBlock block)
    {
        // Unlike in Objective, these are X, Z and the turn; the height above the anchor stays 0.
        float[] at = Numbers(Field(block, "at"));
        float[] behind = Numbers(Field(block, "behind"));
        // "on", the anchor, is required. With "behind = 2" the thing shows while part 2 is open;
        // without "behind" it gets -1 and is always visible. It is collectable exactly if "gives"
        // names something.
        var thing = new QVRJSONStoryModeItemSlot
        {
            key = key,
            name = block.About,
            resourceItem = Field(block, "look"),
            quest = Field(block, "quest"),
            spriteID = Field(block, "gives"),
            collectable = Field(block, "gives").Length > 0,
            position = (int)Numbers(Field(block, "on"))[0],
            visibilityPosition = behind.Length > 0 ? (int)behind[0] : -1,
            visibility = behind.Length > 0 ? QVRJSONStoryModeItemSlot.Open : QVRJSONStoryModeItemSlot.Always,
            jsonDialoguesQVR = Lines(block),
            px = at.ElementAtOrDefault(0),
            pz = at.ElementAtOrDefault(1),
            ry = at.ElementAtOrDefault(2),
        };
        // Things from the text come closer to the camera than the record's own default of 1.2.
        thing.zoom = Numbers(Field(block, "zoom")) is [var zoom] ? zoom : 0.55f;
        return thing;
    }

    /// <summary>
    /// Collects the spoken rows in order. A camera or sound row says nothing itself but is kept for
    /// the next spoken row, which uses it up. Other fields, for which Line gives null, are passed
    /// over and leave a waiting camera or sound in place.
    /// </summary>
    private static List<QVRJSONDialogue> Lines(TextBlock block)
    {
        var lines = new List<QVRJSONDialogue>();
        QVRJSONCameraControl? camera = null;
        string action = "";
        foreach (var row in block.Lines)
        {
            if (row.Text.StartsWith("camera =", StringComparison.Ordinal))
            {
                float[] at = Numbers(row.Value);
                // Needs five numbers: the position, then the angles around X and Y.
                camera = new() { pos = new() { x = at[0], y = at[1], z = at[2] }, rot = new() { x = at[3], y = at[4] } };
            }
            else if (row.Text.StartsWith("sound =", StringComparison.Ordinal))
            {
                action = QVRJSONDialogue.Sounds + row.Value;
            }
            else if (Line(row.Text.TrimStart('+', ' ')) is { } line)
            {
                (line.camera, line.customAction, camera, action) = (camera ?? line.camera, action, null, "");
                // A row with "+" belongs to the answer yes of the last row without one, so several
                // in a row end up in the same list. Without an earlier line it becomes an ordinary
                // line.
                if (row.Text[0] == '+' && lines.Count > 0)
                {
                    (lines[^1].jsonDialoguesQVR ??= []).Add(line);
                }
                else
                {
                    lines.Add(line);
                }
            }
        }

        return lines;
    }

    /// <summary>Reads "Ran_Ima (smile, wave, 619): Hello" with the number of a voice, or "> The bell rings."; null if the text is a field.</summary>
    private static QVRJSONDialogue? Line(string text)
    {
        if (text.StartsWith("> ", StringComparison.Ordinal))
        {
            return new() { text = text[2..] };
        }

        int colon = text.IndexOf(": ", StringComparison.Ordinal);
        // An equals sign before the colon marks a field: "tells = Note: look up" is no speech, but
        // "You: 1 + 1 = 2" is.
        if (colon < 0 || text[..colon].Contains('='))
        {
            return null;
        }

        string[] speaker = text[..colon].Split('(', 2, StringSplitOptions.TrimEntries);
        // The spaces match MysteryCast.Name, so "Ran_Ima" speaks as "Ran Ima".
        string who = speaker[0] == "You" ? QVRJSONDialogue.Player : speaker[0].Replace('_', ' ');
        // Splits the words in brackets into numbers and others: of "smile, wave, 619", 619 becomes
        // the voice and the other two become states. A lookup gives an empty sequence for a
        // missing group, so either may be absent.
        var shown = speaker.Length < 2 ? null : speaker[1].TrimEnd(')').Split(',', StringSplitOptions.TrimEntries).ToLookup(static s => s.All(char.IsAsciiDigit));
        return new()
        {
            keyNPC = who,
            text = text[(colon + 2)..],
            voiceID = shown?[true].FirstOrDefault() ?? QVRJSONDialogue.Silent,
            chars = [.. shown?[false].Select(s => new QVRJSONAnimationState { npc = who, state = s }) ?? []],
        };
    }

    /// <summary>
    /// The " =" after the name keeps "at" from matching a row such as "attic = ...".
    /// </summary>
    private static IEnumerable<string> Fields(TextBlock block, string name) =>
        block.Lines.Where(l => l.Text.StartsWith(name + " =", StringComparison.Ordinal)).Select(static l => l.Value);

    /// <summary>
    /// Takes the first row if a field is repeated. A missing field gives an empty text instead of
    /// null, which callers test by its length.
    /// </summary>
    private static string Field(TextBlock block, string name) => Fields(block, name).FirstOrDefault("");

    /// <summary>
    /// Empty text gives an empty array, so callers can tell a missing field by its length. The
    /// invariant culture makes the point the decimal sign on every machine; text that is no number
    /// throws a FormatException.
    /// </summary>
    private static float[] Numbers(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static n => float.Parse(n, CultureInfo.InvariantCulture))];
}
