/*
 * Clicks and presses keys at random from the start scene on, and fails as soon as the log holds an
 * error. After 250 acts it goes to the start screen and checks that the player can get on from
 * there. No server replies are scripted, so the menus also meet failing requests.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class ClumsyPlayerTests : IDisposable
{
    private static readonly Key[] Keys = [Key.Escape, Key.Enter, Key.Tab, Key.Down, Key.Up, Key.Space, Key.E, Key.Q, Key.V, Key.W, Key.F];
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    /// <summary>
    /// The fixed seed repeats the same choices, so a failure can be replayed.
    /// </summary>
    private readonly Random _random = new(7);
    private readonly Queue<string> _done = [];

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Random_clicks_and_keys_break_nothing_and_the_player_can_still_play()
    {
        World.EnterScene(AllStaticMemberVariable.SCENE_GENERIC_START);
        for (int i = 0; i < 250; i++)
        {
            Act();
            World.Run(_random.Next(8) == 0 ? 1f : 0.07f);
            Assert.False(World.Log.Recent.Any(static l => l.StartsWith("error", StringComparison.Ordinal)), $"{World.Log.Recent.LastOrDefault()} after {string.Join(", ", _done)}");
        }

        LoadingScene.Go(AllStaticMemberVariable.GET_SCENE_NAME_START_SCREEN());
        // The first of the three to succeed ends the wait: a question that can be answered, or the
        // start menu being shown.
        Assert.True(World.RunUntil(() => Answer("agree") || Answer("skip") || World.Interface.Screen<StartMenu>() is { Root.IsShown: true }, 60f, 0.1f));
    }

    private bool Answer(string question) => World.Interface.Find(question) is { } button && World.Interface.Click(button);

    private void Act()
    {
        var buttons = World.Interface.Screens.SelectMany(static s => s.Root.Tree())
            .Where(static w => w.CanFocus && w.IsUsable && w.IsShown && w.Name is not ("Quit" or "yes")).ToList();
        // With buttons on screen, three acts in four are clicks; otherwise a key is pressed.
        if (buttons.Count > 0 && _random.Next(4) > 0)
        {
            var button = buttons[_random.Next(buttons.Count)];
            Note($"{button} in {button.Screen}");
            World.Interface.Click(button);
            // The second click tests a button whose screen may just have closed.
            World.Interface.Click(button);
        }
        else
        {
            var key = Keys[_random.Next(Keys.Length)];
            Note(key.ToString());
            World.Input.Press(key);
            World.Run(0.04f);
            World.Input.Release(key);
        }
    }

    private void Note(string act)
    {
        _done.Enqueue(act);
        // Keeps the last eight acts for the failure message.
        if (_done.Count > 8)
        {
            _done.Dequeue();
        }
    }
}
