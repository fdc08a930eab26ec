/*
 * Checks the short texts that MotionTextManager shows on the screen and above characters: who may
 * be heard, how many come at once, where they stand and when they go. Flat texts land in a
 * MotionTextCanvas, which Shown and Canvas read, and texts in space are RisingText objects in the
 * world. Texts that are shown also go into the history of CanvasLoggerManager.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Social;
using Kobura.Stage.Interface;
using Xunit;
using DoColor = Kobura.Stage.Interface.MotionTextManager.DoColor;

namespace Kobura.GameTests.Interface;

public sealed class MotionTextTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private readonly MotionTextManager _texts = MotionTextManager.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Ties of 4 silence a player and ties of 3 don't. "mika" also silences "Mika", but "Ann Lee7"
    /// doesn't silence "Ann", since the whole name counts. "You got FIRED" has no colon and so no
    /// sender, even though a player called "You" is blocked.
    /// </summary>
    [Theory]
    [InlineData("Mika: hello", false, false)]
    [InlineData("You: hello", false, false)]
    [InlineData("You got FIRED", false, true)]
    [InlineData("Ann Lee7: hello", false, false)]
    [InlineData("Ann: hello", false, true)]
    [InlineData("Ren: hello", false, true)]
    [InlineData("Ren: hello", true, false)]
    public void Blocked_players_and_silent_requests_say_nothing(string text, bool silent, bool shows)
    {
        _game.Web.Replies["getAllmyFriends"] =
            """
            {"People":[{"Player":{"Id":1,"Name":"mika","Ties":4}},{"Player":{"Id":2,"Name":"Ann Lee7","Ties":4}},
            {"Player":{"Id":3,"Name":"Ren","Ties":3}},{"Player":{"Id":4,"Name":"You","Ties":4}}]}
            """;
        Acquaintances.Instance.Load();
        // Gives the reply time to arrive, since the names are unknown until then.
        _game.World.Run(0.1f);
        _texts.instentiateTextWithMotion2D(text, DoColor.Green, silent, 40);
        Assert.Equal(shows ? [text] : [], Shown());
        // What isn't shown isn't kept in the history either.
        Assert.Equal(shows ? 1 : 0, CanvasLoggerManager.Instance.Count);
    }

    [Fact]
    public void A_flood_ends_after_sixteen_texts_of_one_kind_and_for_a_second_only()
    {
        int shown = 0;
        _texts.Shown += _ => shown++;
        for (int i = 0; i < 40; i++)
        {
            _texts.instentiateTextWithMotion2D("Boo", DoColor.Red, false, 40);
        }

        Assert.Equal(16, shown);
        _texts.instentiateTextWithMotion2DPro("Another kind", DoColor.Red, false, false);
        _game.World.Run(1.1f);
        _texts.instentiateTextWithMotion2D("Boo", DoColor.Red, false, 40);
        // 16 from the flood, 1 of another kind while the flood is still held back, and 1 more
        // "Boo" after the second has passed make 18.
        Assert.Equal(18, shown);
    }

    [Fact]
    public void Texts_never_lie_over_each_other_and_go_by_themselves()
    {
        _texts.instentiateTextWithMotion2D("The first");
        _texts.instentiateTextWithMotion2D(string.Join(' ', Enumerable.Repeat("a long one", 12)));
        _game.World.Run(0.5f);
        _texts.instentiateTextWithMotion2D("The last");
        _texts.instentiateTextWithMotion2DupperCenterFast("Above", DoColor.White, false, 40);
        _game.World.Interface.Notice("Above all");
        // Looks twenty times within two seconds, so that an overlap in the middle of a movement is
        // found too.
        for (int i = 0; i < 20; i++)
        {
            _game.World.Run(0.1f);
            // The shift is added because a moving label is drawn away from its laid-out area. Once
            // sorted by their tops, it is enough to compare each label with the next one below.
            var areas = Canvas().Root.Tree().Concat(_game.World.Interface.Find("notice")?.Tree() ?? []).OfType<Label>()
                .Where(static l => l.Opacity > 0f && l.Text.Length > 0 && l.IsShown)
                .Select(static l => l.Area.Moved(l.Shift)).OrderBy(static a => a.Y).ToArray();
            Assert.All(areas.Zip(areas.Skip(1)), static pair => Assert.True(pair.First.Bottom <= pair.Second.Y));
        }

        _game.World.Run(6f);
        Assert.Empty(Shown());
    }

    /// <summary>
    /// Only the exact name counts. "ruby" and the number "3", which an ordinary enum parse would
    /// accept, fall back to Blue, and so does "White".
    /// </summary>
    [Theory]
    [InlineData("Ruby", DoColor.Ruby)]
    [InlineData("White", DoColor.Blue)]
    [InlineData("ruby", DoColor.Blue)]
    [InlineData("3", DoColor.Blue)]
    public void Chat_names_its_colours_exactly(string name, DoColor color) => Assert.Equal(color, MotionTextManager.getMotionTextColor(name));

    [Fact]
    public void A_text_follows_its_character_and_disappears_with_it()
    {
        var mika = _game.World.Create("Mika").Transform;
        _texts.instentiateTextWithMotion3d("Hi!", mika, 40, DoColor.White, doRandom: false);
        // Moved after the text was made, so the text has to follow and not just start in the right
        // place.
        mika.Position = new(5f, 0f, 0f);
        _game.World.Run(1f);
        var text = _game.World.First<RisingText>()!;
        Assert.Equal(5f, text.Transform.Position.X, 2);
        mika.Object.Destroy();
        _game.World.Run(3f);
        Assert.Null(_game.World.First<RisingText>());
    }

    [Fact]
    public void Texts_over_the_same_head_stand_above_each_other()
    {
        var mika = _game.World.Create("Mika").Transform;
        _game.World.Create("Eye").Add<Camera>().Transform.Position = new(0f, 1f, -5f);
        for (int i = 0; i < 4; i++)
        {
            _texts.instentiateTextWithMotion3d($"Text number {i}", mika, 40, DoColor.White, doRandom: true);
            _game.World.Run(0.2f);
        }

        var (heights, high) = (_game.World.All<RisingText>().Select(static t => t.Transform.Position.Y).Order().ToArray(), _game.World.First<TextLabel>()!.Extent.Y);
        // Sorted by height, neighbours must be more than 95 percent of a label's height apart.
        Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.Second - pair.First > high * 0.95f));
    }

    /// <summary>
    /// Needs a text to have been shown before, for without one there may be no canvas.
    /// </summary>
    private MotionTextCanvas Canvas() => _game.World.Interface.Screen<MotionTextCanvas>()!;

    /// <summary>
    /// No canvas counts as no texts, which the cases that show nothing rely on.
    /// </summary>
    private IEnumerable<string> Shown() => _game.World.Interface.Screen<MotionTextCanvas>()?.Texts ?? [];
}
