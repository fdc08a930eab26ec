/*
 * Checks the message history: how a line is split into sender and text, how the page searches,
 * copies and clears, and how it behaves while the player types or new lines arrive. Lines go into
 * CanvasLoggerManager, and the MessageHistory page shows them in a ScrollList with the newest
 * first.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Start;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class MessageHistoryTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly CanvasLoggerManager _history = CanvasLoggerManager.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Later colons stay in the text. A colon within a time, or one with nothing after it, makes no
    /// sender, and the line stays whole.
    /// </summary>
    [Theory]
    [InlineData("Mika: see you: later", "Mika", "see you: later")]
    [InlineData("SunnyOtter48213: hi", "SunnyOtter48213", "hi")]
    [InlineData("The bell rings at 12:30", "", "The bell rings at 12:30")]
    [InlineData("Ready:", "", "Ready:")]
    public void A_name_stands_before_the_first_colon(string line, string sender, string text)
    {
        var message = Message.Parse(line, default);
        Assert.Equal((sender, text), (message.Sender, message.Text));
    }

    [Fact]
    public void Players_search_read_and_clear_thousands_of_messages()
    {
        for (int i = 0; i <= CanvasLoggerManager.MostLines; i++)
        {
            _history.AddLine(i % 1000 == 0 ? $"<size=300>{i}" : $"Coin: {i}", i % 1000 == 0 ? "Ren" : "");
        }

        var screens = _game.World.Interface;
        screens.Open<MessageHistory>();
        var list = screens.Find<ScrollList>("messages")!;
        Assert.Equal(CanvasLoggerManager.MostLines, list.Count);

        // The search finds the sender "Ren" whatever the case of the letters.
        screens.Find<TextField>("search")!.Text = "ren";
        screens.Layout();
        string[] written = [.. list.Tree().OfType<Label>().Where(static l => l.Text.StartsWith('<')).Select(static l => l.Text)];
        Assert.Equal(["<size=300>5000", "<size=300>4000", "<size=300>3000", "<size=300>2000", "<size=300>1000"], written);
        // Text from players is shown as it was written, so a size tag can't blow up a line.
        Assert.DoesNotContain(list.Tree().OfType<Label>(), static l => l.Rich);

        screens.Click("copy");
        // Copying takes the five lines found. Clearing empties the whole history, not just those.
        Assert.Equal(5, screens.Clipboard.Text.Split('\n').Length);
        screens.Click("clear");
        screens.Click("yes");
        Assert.Equal(0, _history.Count);
        Assert.NotNull(screens.Find<BlankState>());
    }

    [Fact]
    public void Its_key_closes_it_unless_the_player_writes()
    {
        var input = _game.World.Input;
        var screens = _game.World.Interface;
        input.Bind("Messages", Key.L);
        screens.Open<MessageHistory>();
        // While the search field has the focus, L is a letter to write and not the key that closes
        // the page.
        screens.Find<TextField>("search")!.Focus();
        input.Press(Key.L);
        input.Release(Key.L);
        Assert.NotNull(screens.Screen<MessageHistory>());

        screens.Focus(null);
        input.Press(Key.L);
        Assert.Null(screens.Screen<MessageHistory>());
    }

    [Fact]
    public void Visible_messages_stay_in_place_while_new_ones_come_in()
    {
        for (int i = 0; i < 100; i++)
        {
            _history.addHistoryItem($"Coin {i}");
        }

        var screens = _game.World.Interface;
        screens.Open<MessageHistory>();
        var list = screens.Find<ScrollList>("messages")!;
        list.Offset = 560f;
        screens.Layout();
        float before = Place("Coin 88");
        _history.addHistoryItem("A new one");
        screens.Layout();
        // The new line goes in above the visible ones, so the list has to shift its offset by as
        // much, or "Coin 88" would slip down.
        Assert.Equal(before, Place("Coin 88"));

        float Place(string text) => list.Tree().OfType<Label>().First(l => l.Text == text).Area.Y;
    }
}
