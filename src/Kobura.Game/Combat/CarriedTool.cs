/*
 * Describes the tools that an avatar can carry, read from the text table carried-tools. Read turns
 * each block into one record, with usual values for numbers that the block leaves out, and
 * ToolPose.Read turns the pose texts into a bone, a place and a turn. A block with a pair of
 * damage numbers also gets a Barrel, on which the shooting code depends.
 */
using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <param name="Name">Name in saved games and on the server.</param>
public sealed record CarriedTool(string Name, string Tag, string Title, ToolUse Use, ToolPose OnBack, ToolPose InHand)
{
    [Listed]
    private static readonly CarriedTool[] Usual = [.. TextTable.Read("carried-tools").Blocks.Select(Read)];

    /// <summary>In the order in which players switch between them.</summary>
    public static IReadOnlyList<CarriedTool> All => Doors.All<CarriedTool>();

    public string AimModel { get; init; } = "";

    public string Sound { get; init; } = "";

    /// <summary>
    /// Time between two shots; it also sets the pace at which other players' shots are replayed.
    /// </summary>
    public float PauseSeconds { get; init; }

    /// <summary>Null for tools that don't shoot.</summary>
    public Barrel? Barrel { get; init; }

    /// <summary>Empty for a lent tool.</summary>
    public string MapTemplate { get; init; } = "";

    /// <summary>Empty for a tool from maps. A lent tool disappears when it is put away.</summary>
    public string LentTemplate { get; init; } = "";

    public bool IsSmall { get; init; }

    public string GoodFor { get; init; } = "";

    public string Icon { get; init; } = "";

    public bool NeedsLoading { get; init; }

    public string ActionMenuPage { get; init; } = "";

    /// <summary>
    /// Compares tags, so the first of several tools with the same tag wins; null if none has it.
    /// </summary>
    public static CarriedTool? Of(SceneObject thing) => All.FirstOrDefault(t => t.Tag == thing.Tag);

    private static CarriedTool Read(TextBlock tool)
    {
        // An empty field gives the usual value, but text that is no number throws.
        float Number(string field, float usual) => tool[field] is { Length: > 0 } text ? float.Parse(text, CultureInfo.InvariantCulture) : usual;

        // The use and both poses have no usual value and must be readable. The shot field needs
        // exactly two numbers: "5 9" means damage from 5 to 9, while an empty text or "5" leaves
        // Barrel null.
        return new(tool.Name, tool["tag"], tool.About, Enum.Parse<ToolUse>(tool["use"]), ToolPose.Read(tool["back"]), ToolPose.Read(tool["hand"]))
        {
            Icon = tool["icon"],
            AimModel = tool["sight"],
            Sound = tool["sound"] is { Length: > 0 } sound ? sound : "toyFoam",
            PauseSeconds = Number("pause", 0.45f),
            MapTemplate = tool["found"],
            LentTemplate = tool["lent"],
            ActionMenuPage = tool["page"],
            NeedsLoading = tool["loading"].Length > 0,
            IsSmall = tool["small"].Length > 0,
            GoodFor = tool["good"],
            Barrel = tool["shot"].Split(' ') is not [var least, var most] ? null
                : new(int.Parse(least, CultureInfo.InvariantCulture), int.Parse(most, CultureInfo.InvariantCulture))
                {
                    Beams = (int)Number("beams", 1f),
                    Recoil = Number("recoil", 0.1f),
                    Weight = Number("weight", 0f),
                    RecoilSpeedFactor = Number("speed", 5f),
                    MuzzleMetres = Number("length", 0.48f),
                    HasGrowingBeams = tool["lent"].Length > 0,
                },
        };
    }
}

public readonly record struct ToolPose(string Bone, Vector3 Place, Vector3 Turn)
{
    /// <summary>Reads a text of the form "bone; metres; degrees".</summary>
    internal static ToolPose Read(string text)
    {
        // Fewer than three parts throw on the indexing below.
        string[] parts = text.Split(';', StringSplitOptions.TrimEntries);
        return new(parts[0], Three(parts[1]), Three(parts[2]));
    }

    /// <summary>
    /// Needs three numbers with single spaces between them, such as "0 0.1 0.2".
    /// </summary>
    private static Vector3 Three(string text) => new([.. text.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))]);
}
