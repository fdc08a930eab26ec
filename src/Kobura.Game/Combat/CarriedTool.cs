using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Combat;

/// <summary>
/// A kind of tool that players carry on their back and use in the right hand. They carry one of each kind.
/// It is a block of the table "carried-tools".
/// </summary>
/// <param name="Name">How the rest of the game calls it.</param>
/// <param name="Tag">By which it is known in a map.</param>
/// <param name="Title">What players read.</param>
public sealed record CarriedTool(string Name, string Tag, string Title, ToolUse Use, ToolPose OnBack, ToolPose InHand)
{
    [Listed]
    private static readonly CarriedTool[] Usual = [.. TextTable.Read("carried-tools").Blocks.Select(Read)];

    /// <summary>In the order in which players switch through them.</summary>
    public static IReadOnlyList<CarriedTool> All => Doors.All<CarriedTool>();

    /// <summary>What the player sees of it while aiming.</summary>
    public string Sight { get; init; } = "";

    /// <summary>A shot, or a blow that hits something.</summary>
    public string Sound { get; init; } = "";

    /// <summary>Seconds between two shots or blows.</summary>
    public float Pause { get; init; }

    /// <summary>What a shot does; null for what doesn't shoot.</summary>
    public Barrel? Barrel { get; init; }

    /// <summary>The template of a tool that lies about in maps; empty for a lent one.</summary>
    public string Found { get; init; } = "";

    /// <summary>
    /// The template of a tool that nobody finds lying about: players get one at certain places, and it is gone when they put it away.
    /// </summary>
    public string Lent { get; init; } = "";

    /// <summary>It hangs so low that it never gets into the aiming view.</summary>
    public bool IsSmall { get; init; }

    /// <summary>What it is best for, where players choose one.</summary>
    public string GoodFor { get; init; } = "";

    /// <summary>In the bar of tools, of the theme's icons.</summary>
    public string Icon { get; init; } = "";

    /// <summary>True if each shot must be loaded.</summary>
    public bool NeedsLoading { get; init; }

    /// <summary>The page of the action menu while it is in the hand; empty for none.</summary>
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

/// <summary>Where a tool sits on a body: at a bone, moved and turned from there.</summary>
public readonly record struct ToolPose(string Bone, Vector3 Place, Vector3 Turn)
{
    /// <summary>"bone; metres; degrees".</summary>
    internal static ToolPose Read(string text)
    {
        string[] parts = text.Split(';', StringSplitOptions.TrimEntries);
        return new(parts[0], Three(parts[1]), Three(parts[2]));
    }

    private static Vector3 Three(string text) => new([.. text.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture))]);
}
