using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;

namespace Kobura.Game.Minigames;

/// <summary>
/// Where a map's party games are played: from behind the start, at -<see cref="Half"/> metres, forward to the finish. One round
/// goes on at a time; everybody's own game decides about its own player.
/// </summary>
public sealed class GameField : Component
{
    /// <summary>Seconds between two games that one player starts.</summary>
    public const float Pause = 20f;

    /// <summary>Metres from the middle to the start and to the finish.</summary>
    public const float Half = 14f;

    // A start that is older than this can only be watched.
    private const double Punctual = 2;

    private static readonly float[] Places = [0f, 1.1f, -1.1f, 2.2f, -2.2f];

    private readonly HashSet<PartyGame> _refused = [];

    /// <summary>What the room is for; empty at the evening fair.</summary>
    public string Play { get; init; } = "";

    /// <summary>What can be played here.</summary>
    public IReadOnlyList<PartyGame> Games => [.. PartyGame.All.Where(g => g.Play == Play)];

    /// <summary>The game that goes on now, whether or not the own player takes part.</summary>
    public GameRound? Round { get; private set; }

    /// <summary>The clock that all players share, in seconds.</summary>
    public double Now => World.Get<RoomDeeds>().Now;

    public bool TakesPart(PartyGame game) => !_refused.Contains(game);

    /// <summary>Whether the own player joins when somebody starts such a game.</summary>
    public void TakePart(PartyGame game, bool joins) => _ = joins ? _refused.Remove(game) : _refused.Add(game);

    /// <summary>Starts a game for everybody, or tells why that can't be.</summary>
    public void Start(PartyGame game)
    {
        if (Round?.Player is not null)
        {
            World.Interface.Notice("You are still playing", Roles.Failure);
        }
        else if (World.Room?.Players.Count is not { } players ? game.FewestPlayers > 1 : players < game.FewestPlayers)
        {
            World.Interface.Notice("Somebody else has to be in the room", Roles.Failure);
        }
        else if (!World.Do(new StartGame(game.Number, SharedDice.Throw(World.Random), World.Random.Next(99, 9999), Now)))
        {
            World.Interface.Notice($"You can start another game {Pause} seconds after the last one", Roles.Failure);
        }
    }

    /// <summary>How far beside the middle somebody begins, the first in the middle.</summary>
    public static float Aside(int player) => Places[player % Places.Length];

    /// <summary>Where somebody stands at the start: side by side from the middle outwards, in two rows.</summary>
    public Vector3 StartOf(int player) => Transform.Point(new Vector3(Aside(player), 0.05f, -Half - 1.3f - (player / Places.Length % 2 * 1.2f)));

    internal void Hear(StartGame start, Doer by)
    {
        double late = Now - start.At;
        if (PartyGame.Find(start.Game) is not { } game || game.Play != Play || !SharedDice.IsValid(start.Bits) || Round?.Player is not null || !(late > -Punctual) || late > game.Prelude + game.Seconds)
        {
            return;
        }

        End();
        Round = game.Make();
        (Round.Game, Round.Field, Round.Dice, Round.Seed, Round.Start, Round.Starter) = (game, this, new SharedDice(start.Bits), start.Seed, start.At, by.Player?.Number ?? 0);
        Object.AddChild("Round").Add(Round);
        if (late > Punctual)
        {
            return;
        }

        if (!by.IsMe || by.Player is not null)
        {
            Announce(game, by);
        }

        if (TakesPart(game) && Avatar.Own(World) is { } avatar)
        {
            Round.Join(avatar.Object);
        }
    }

    /// <summary>Whether any of these players is still here.</summary>
    internal bool HasAny(IReadOnlySet<int> players) =>
        World.Room is { } room ? room.Players.Any(p => players.Contains(p.Number)) : players.Count > 0;

    /// <summary>Clears the field.</summary>
    internal void End()
    {
        Round?.Object.Destroy();
        Round = null;
    }

    private void Announce(PartyGame game, Doer by) => World.Interface.Notice(new Row
    {
        Gap = 12f,
        Children = { new Icon(game.Icon, 26f), new Column { Gap = 0f, Children = { new Label(game.Title) { Bold = true }, new Label($"\"{by.Player?.Name ?? AllStaticMemberVariable.gimmePlayersName()}\" has started it", Roles.Caption) } } },
    });
}
