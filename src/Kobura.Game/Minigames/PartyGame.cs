using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>
/// A party game that everybody in the room plays at once. Mark a static one with [Listed], and players can choose it; what
/// happens in it is a <see cref="GameRound"/>.
/// </summary>
/// <param name="Number">Stands in the start that others hear.</param>
/// <param name="About">What to do, in one line.</param>
/// <param name="Seconds">Until the time is up.</param>
/// <param name="Won">The counter that a win adds to, if any.</param>
/// <param name="Make">A new round.</param>
public sealed record PartyGame(int Number, string Title, string Icon, string About, float Seconds, DoStats? Won, Func<GameRound> Make)
{
    /// <summary>What is called out at the start, by its key among the sounds of the party games.</summary>
    public string Call { get; init; } = "GameStart" + Number;

    /// <summary>Seconds between the start and the moment when all stand at their places.</summary>
    public float Prelude { get; init; } = 2f;

    /// <summary>Players who are still in the game when the time is up win; otherwise they lose.</summary>
    public bool SurvivorsWin { get; init; }

    /// <summary>When the time is up, players go on; only watchers see no more of it.</summary>
    public bool IsEndless { get; init; }

    /// <summary>Nobody gets far without a good jump, so its keys are named.</summary>
    public bool NeedsJumps { get; init; }

    /// <summary>Walking is too slow for it, so the key for running is named.</summary>
    public bool NeedsSpeed { get; init; }

    /// <summary>What a room has to be for, so that it is played there; empty for the games of the evening fair.</summary>
    public string Play { get; init; } = "";

    /// <summary>How many have to be in the room.</summary>
    public int FewestPlayers { get; init; } = 1;

    /// <summary>Makes on a worker what the first round would otherwise hold up a frame for.</summary>
    public Action? Ahead { get; init; }

    /// <summary>Seconds for which a winner stays to be cheered.</summary>
    public float Cheering { get; init; } = 2f;

    public static IReadOnlyList<PartyGame> All => Doors.All<PartyGame>();

    public static PartyGame? Find(int number) => All.FirstOrDefault(g => g.Number == number);

    /// <summary>A message about it.</summary>
    /// <param name="lines">What stands below its title.</param>
    internal Row Message(params Widget?[] lines) => new()
    {
        Gap = 12f,
        Children = { new Icon(Icon, 26f), new Column { Gap = 0f, Children = { new Label(Title) { Bold = true }, lines } } },
    };
}
