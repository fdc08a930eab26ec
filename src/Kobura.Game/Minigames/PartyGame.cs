using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Minigames;

/// <summary>Players can choose each static instance that is marked with [Listed].</summary>
/// <param name="Number">Identifies the game in messages between players.</param>
public sealed record PartyGame(int Number, string Title, string Icon, string About, float Seconds, DoStats? WinCounter, Func<GameRound> Make)
{
    public string AnnouncementSound { get; init; } = "GameStart" + Number;

    /// <summary>From the start until the players are put at their places.</summary>
    public float PreludeSeconds { get; init; } = 2f;

    public bool SurvivorsWin { get; init; }

    /// <summary>Whether players can play on when the time is over. Watchers stop seeing the round nevertheless.</summary>
    public bool IsEndless { get; init; }

    public bool NeedsJumps { get; init; }

    public bool NeedsSpeed { get; init; }

    /// <summary>Title of the room's activity in which the game is played; empty for the games of the evening fair.</summary>
    public string RoomPurpose { get; init; } = "";

    public int FewestPlayers { get; init; } = 1;

    /// <summary>Runs on a worker thread.</summary>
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
