using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Minigames;
using Kobura.Game.Player;

namespace Kobura.Tour;

/// <summary>Party games at the evening fair.</summary>
internal static class GameStops
{
    [Stop(70)]
    public static void Fair(Guide g)
    {
        g.Click("Places");
        g.Click("Evening fair");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the fair");
        g.Watch(1f);
        g.Press(Key.M);
        g.Picture("party-games");
        g.Click("start-1");
        var round = GameState.World.First<GameField>()!.Round!;
        g.Until(() => round.Time > 0.5f, "the start");
        g.Picture("green-light");
        g.Until(() => round.Hint == "Stand still!", "the owl's look");
        g.Picture("red-light");
        GameState.World.Input.SetAxis("Pad.Y", 1f);
        g.Play(1f);
        GameState.World.Input.SetAxis("Pad.Y", 0f);
        g.Picture("out");
        g.Until(() => UIOptions.Instance.thirdPersonCharacter is { m_Die: false }, "the way back");
        g.Watch(1f);
        g.Picture("back-again");
        g.Pause();
        g.Click("leave");
        g.AwaitStart();
    }
}
