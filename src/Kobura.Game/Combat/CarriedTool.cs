using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>
/// A kind of tool that players carry on their back and use in the right hand. A player can carry one of each kind.
/// Each kind is a block of the table "carried-tools".
/// </summary>
/// <param name="Name">Name in saved games and on the server.</param>
public sealed record CarriedTool(string Name, string Tag, string Title, ToolUse Use, ToolPose OnBack, ToolPose InHand)
{
    [Listed]
    private static readonly CarriedTool[] Usual = [.. TextTable.Read("carried-tools").Blocks.Select(Read)];

    /// <summary>All kinds, in the order in which players switch between them.</summary>
    public static IReadOnlyList<CarriedTool> All => Doors.All<CarriedTool>();

    /// <summary>Model that shows in the player's view while aiming.</summary>
    public string Sight { get; init; } = "";

    /// <summary>Sound of a shot, or of a blow that hits.</summary>
    public string Sound { get; init; } = "";

    /// <summary>Seconds between two shots or blows.</summary>
    public float Pause { get; init; }

    /// <summary>Effect of a shot; null for tools that don't shoot.</summary>
    public Barrel? Barrel { get; init; }

    /// <summary>Template of the tool as found in maps; empty for a lent tool.</summary>
    public string Found { get; init; } = "";

    /// <summary>
    /// Template of a lent tool. Players get it at certain places, and it disappears when they put it away.
    /// </summary>
    public string Lent { get; init; } = "";

    /// <summary>Whether the tool never blocks the aiming view while it isn't in the hand.</summary>
    public bool IsSmall { get; init; }

    /// <summary>Recommended use, shown where players choose a tool.</summary>
    public string GoodFor { get; init; } = "";

    public string Icon { get; init; } = "";

    /// <summary>Whether the tool must be loaded before each shot.</summary>
    public bool NeedsLoading { get; init; }

    /// <summary>The page of the action menu that opens while the tool is in the hand; empty for none.</summary>
    public string Page { get; init; } = "";

    public static CarriedTool? Of(SceneObject thing) => All.FirstOrDefault(t => t.Tag == thing.Tag);

    private static CarriedTool Read(TextBlock tool)
    {
        float Number(string field, float usual) => tool[field] is { Length: > 0 } text ? float.Parse(text, CultureInfo.InvariantCulture) : usual;

        return new(tool.Name, tool["tag"], tool.About, Enum.Parse<ToolUse>(tool["use"]), ToolPose.Read(tool["back"]), ToolPose.Read(tool["hand"]))
        {
            Icon = tool["icon"],
            Sight = tool["sight"],
            Sound = tool["sound"] is { Length: > 0 } sound ? sound : "toyFoam",
            Pause = Number("pause", 0.45f),
            Found = tool["found"],
            Lent = tool["lent"],
            Page = tool["page"],
            NeedsLoading = tool["loading"].Length > 0,
            IsSmall = tool["small"].Length > 0,
            GoodFor = tool["good"],
            Barrel = tool["shot"].Split(' ') is not [var least, var most] ? null
                : new(int.Parse(least, CultureInfo.InvariantCulture), int.Parse(most, CultureInfo.InvariantCulture))
                {
                    Beams = (int)Number("beams", 1f),
                    Recoil = Number("recoil", 0.1f),
                    Weight = Number("weight", 0f),
                    Speed = Number("speed", 5f),
                    Length = Number("length", 0.48f),
                    Grows = tool["lent"].Length > 0,
                },
        };
    }
}

public readonly record struct ToolPose(string Bone, Vector3 Place, Vector3 Turn)
{
    /// <summary>Reads a text of the form "bone; metres; degrees".</summary>
    internal static ToolPose Read(string text)
    {
        string[] parts = text.Split(';', StringSplitOptions.TrimEntries);
        return new(parts[0], Three(parts[1]), Three(parts[2]));
    }

    private static Vector3 Three(string text) => new([.. text.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))]);
}
