/*
 * Plays party games at the evening fair and pictures them. Each stop gets into its game through
 * Start, which opens the fair, lets the rest time pass, starts the game by number and hands back
 * the running round. The stop then steers by input axes, pointer or a direct change of position,
 * waits on the round where timing matters, and leaves. The time of the next permitted start is
 * static, so it spaces out games across stops.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Minigames;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class GameStops
{
    /// <summary>
    /// Measured on the world's RealNow clock. Start reads it before a game and moves it on for the
    /// game after.
    /// </summary>
    private static double _nextStart;

    [Stop(70)]
    public static void GreenLight(Guide g)
    {
        var round = Start(g, 1);
        g.Picture("green-light");
        g.Until(() => round.Hint == "Stand still!", "the owl's look");
        g.Picture("red-light");
        // The stick is pushed while the hint still says to stand still, which is what puts the
        // player out. It goes back to 0 afterwards, since the axis keeps its value until it is set
        // again.
        GameState.World.Input.SetAxis("Pad.Y", 1f);
        g.Play(1f);
        GameState.World.Input.SetAxis("Pad.Y", 0f);
        g.Picture("out");
        // Without a character the comparison is null == false, which is false, so the wait lasts
        // until a character exists and its loser pose is off.
        g.Until(() => UIOptions.Instance.thirdPersonCharacter?.getAnimatorValue(GameRound.LoserPose) == false, "the way back");
        g.Picture("party-lobby");
        g.Leave();
    }

    [Stop(71)]
    public static void Honeycombs(Guide g)
    {
        Start(g, 2);
        g.Picture("honeycomb");
        var world = GameState.World;
        // The pointer's X goes through 0.56, 0.605 and 0.65 of the interface width, at an
        // unchanged height.
        for (int i = 0; i < 3; i++)
        {
            // The pointer starts beside the avatar and moves to the right, to chip another cell each time.
            world.Input.MovePointer(world.Interface.Size * new Vector2(0.56f + (i * 0.045f), 0.55f));
            g.Watch(0.2f);
            g.Press(Key.T);
            g.Watch(0.8f);
        }

        g.Picture("honeycomb-chipped");
        g.Leave();
    }

    [Stop(72)]
    public static void EelsAndEscalators(Guide g)
    {
        Start(g, 3);
        g.Picture("eels");
        // The point is local to the game field, so it holds wherever the field stands in the fair.
        Avatar.Own(GameState.World)!.Transform.Position = GameState.World.First<GameField>()!.Transform.Point(new(1.6f, 0.1f, -8.6f));
        g.Watch(1f);
        g.Picture("eels-dice");
        g.Watch(12f);
        g.Picture("eels-later");
        g.Leave();
    }

    [Stop(73)]
    public static void Marbles(Guide g)
    {
        Start(g, 4);
        g.Picture("marbles");
        g.Leave();
    }

    [Stop(74)]
    public static void GlassBridge(Guide g)
    {
        var round = Start(g, 5);
        g.Picture("glass-bridge");
        GameState.World.Input.SetAxis("Pad.Y", 1f);
        // HasWon is null while the round is undecided, so either result ends the wait.
        g.Until(() => round.HasWon is not null, "the fall");
        GameState.World.Input.SetAxis("Pad.Y", 0f);
        g.Play(1f);
        g.Picture("glass-bridge-fallen");
        g.Leave();
    }

    [Stop(75)]
    public static void SpinningArms(Guide g)
    {
        var round = Start(g, 7);
        g.Picture("arms-countdown");
        g.Until(() => round.Time > 8f, "the arms");
        g.Picture("arms");
        g.Leave();
    }

    [Stop(76)]
    public static void CatchBunnies(Guide g)
    {
        var round = Start(g, 8);
        g.Until(() => round.Time > 9f, "the bunnies");
        g.Picture("bunnies");
        g.Leave();
    }

    [Stop(77)]
    public static void MazeRunners(Guide g)
    {
        Start(g, 9);
        g.Picture("maze");
        Avatar.Own(GameState.World)!.Transform.Position = GameState.World.First<GameField>()!.Transform.Point(new(1.4f, 0.1f, -10f));
        g.Picture("maze-inside");
        g.Leave();
    }

    [Stop(78)]
    public static void SyllableBridge(Guide g)
    {
        Start(g, 11);
        g.Picture("syllables");
        g.Leave();
    }

    private static GameRound Start(Guide g, int game)
    {
        g.Click("Places");
        g.Click("Evening fair");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the fair");
        g.Watch(1f);

        // Waits out what is left of the rest: with _nextStart at 100 and the clock at 97, that is
        // 3 seconds.
        g.Play((float)(_nextStart - GameState.World.Time.RealNow));
        _nextStart = GameState.World.Time.RealNow + GameField.RestSeconds + 5d;
        // Game 1 goes through the menu so that the menu gets its picture too; the other numbers
        // start directly on the field.
        if (game == 1)
        {
            g.Press(Key.M);
            g.Picture("party-games");
            g.Click("start-1");
        }
        else
        {
            GameState.World.First<GameField>()!.Start(PartyGame.Find(game)!);
        }

        var round = GameState.World.First<GameField>()!.OwnRound!;
        g.Until(() => round.Time > 0.5f, "the start");
        return round;
    }
}
