using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>
/// A party game for everybody in the room. Players can choose each static instance that is marked with [Listed]. Each time a game is played, it makes
/// a <see cref="GameRound"/>.
/// </summary>
/// <param name="Number">Identifies the game in messages between players.</param>
/// <param name="About">The player's task, in one line.</param>
public sealed record PartyGame(int Number, string Title, string Icon, string About, float Seconds, DoStats? WinCounter, Func<GameRound> Make)
{
    public string AnnouncementSound { get; init; } = "GameStart" + Number;

    /// <summary>From the start until the players are put at their places.</summary>
    public float PreludeSeconds { get; init; } = 2f;

    public bool SurvivorsWin { get; init; }

    /// <summary>Whether players can go on after the end of the time. Watchers then no longer see the game.</summary>
    public bool IsEndless { get; init; }

    /// <summary>Shows the keys for running and jumping.</summary>
    public bool NeedsJumps { get; init; }

    /// <summary>Shows the key for running.</summary>
    public bool NeedsSpeed { get; init; }

    /// <summary>Title of the room's activity in which the game is played; empty for the games of the evening fair.</summary>
    public string RoomPurpose { get; init; } = "";

    public int FewestPlayers { get; init; } = 1;

    /// <summary>Runs on a worker thread, so that the first round doesn't delay a frame.</summary>
    public Action? PrepareModels { get; init; }

    public float CheerSeconds { get; init; } = 2f;

    public static IReadOnlyList<PartyGame> All => Doors.All<PartyGame>();

    public static PartyGame? Find(int number) => All.FirstOrDefault(g => g.Number == number);

    internal Row Message(params Widget?[] lines) => new()
    {
        Gap = 12f,
        Children = { new Icon(Icon, 26f), new Column { Gap = 0f, Children = { new Label(Title) { Bold = true }, lines } } },
    };
}
