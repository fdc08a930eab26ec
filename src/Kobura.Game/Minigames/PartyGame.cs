using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>
/// A party game for everybody in the room. Players can choose each static instance that is marked with [Listed]. The course of a game
/// is a <see cref="GameRound"/>.
/// </summary>
/// <param name="Number">Identifies the game in messages between players.</param>
/// <param name="About">The player's task, in one line.</param>
/// <param name="Seconds">Playing time in seconds.</param>
/// <param name="Won">The counter that a win increases, if any.</param>
public sealed record PartyGame(int Number, string Title, string Icon, string About, float Seconds, DoStats? Won, Func<GameRound> Make)
{
    /// <summary>Key of the spoken announcement at the start, among the sounds of the party games.</summary>
    public string Call { get; init; } = "GameStart" + Number;

    /// <summary>Seconds from the start until the players are put at their places.</summary>
    public float Prelude { get; init; } = 2f;

    /// <summary>Whether players who are still in the game at the end of the time win; otherwise they lose.</summary>
    public bool SurvivorsWin { get; init; }

    /// <summary>Whether players can go on after the end of the time. Watchers then no longer see the game.</summary>
    public bool IsEndless { get; init; }

    /// <summary>Whether the game needs good jumps, so that their keys are shown.</summary>
    public bool NeedsJumps { get; init; }

    /// <summary>Whether the game needs running, so that its key is shown.</summary>
    public bool NeedsSpeed { get; init; }

    /// <summary>The purpose of rooms in which the game is played; empty for the games of the evening fair.</summary>
    public string Play { get; init; } = "";

    public int FewestPlayers { get; init; } = 1;

    /// <summary>Prepares models on a worker thread, so that the first round doesn't delay a frame.</summary>
    public Action? Ahead { get; init; }

    /// <summary>Seconds until a winner is brought back to the lobby.</summary>
    public float Cheering { get; init; } = 2f;

    public static IReadOnlyList<PartyGame> All => Doors.All<PartyGame>();

    public static PartyGame? Find(int number) => All.FirstOrDefault(g => g.Number == number);

    internal Row Message(params Widget?[] lines) => new()
    {
        Gap = 12f,
        Children = { new Icon(Icon, 26f), new Column { Gap = 0f, Children = { new Label(Title) { Bold = true }, lines } } },
    };
}
