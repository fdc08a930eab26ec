/*
 * Checks where the interface puts its widgets, where text breaks its lines and how rich text is
 * read. The layout tests make a new World, open a TestPage whose Make hands over the widgets, call
 * Layout and only then read Area, since places and sizes are results of that call. The two tests
 * of lines without spaces ask TextLayout directly with the world's fonts, and the rich text test
 * needs no world at all.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Interface;

public sealed class LayoutTests
{
    /// <summary>
    /// The places follow from an interface of 1280 by 720: the centre is (1280 - 100) / 2 = 590 and
    /// (720 - 50) / 2 = 335, the bottom right 1280 - 100 = 1180 and 720 - 50 = 670.
    /// </summary>
    public static TheoryData<Anchor, Rect> Anchors => new()
    {
        { Anchor.TopLeft, new Rect(0, 0, 100, 50) },
        { Anchor.Center, new Rect(590, 335, 100, 50) },
        { Anchor.BottomRight, new Rect(1180, 670, 100, 50) },
        { Anchor.Top, new Rect(590, 0, 100, 50) },
    };

    [Theory]
    [MemberData(nameof(Anchors))]
    public void An_anchor_places_a_widget_in_the_window(Anchor anchor, Rect expected)
    {
        using var world = new World();
        var box = new Widget { Anchor = anchor, Width = 100f, Height = 50f };
        // Make returns the very box that the test holds, so its Area can be read after the layout.
        world.Interface.Open<TestPage>(p => p.Make = () => box);
        world.Interface.Layout();
        Assert.Equal(expected, box.Area);
    }

    [Fact]
    public void A_row_gives_free_room_to_those_that_grow()
    {
        using var world = new World();
        var fixedOne = new Widget { Width = 80f, Height = 20f };
        var one = new Widget { Grow = 1f };
        var two = new Widget { Grow = 2f };
        // Takes neither width nor a gap while hidden; if it did, its 500 would use up the whole
        // row of 400.
        var hidden = new Widget { Width = 500f, Visible = false };
        world.Interface.Open<TestPage>(p => p.Make = () => new Row { Width = 400f, Gap = 10f, Children = { fixedOne, hidden, one, two } });
        world.Interface.Layout();
        // Three visible widgets have two gaps between them, so 400 - 80 - 2 * 10 = 300 is free and
        // is shared 1 to 2, as 100 and 200.
        Assert.Equal((80f, 100f, 200f), (fixedOne.Area.Width, one.Area.Width, two.Area.Width));
        Assert.Equal(200f, two.Area.X);
    }

    [Fact]
    public void A_long_text_leaves_the_signs_behind_it_their_room()
    {
        using var world = new World();
        // Without wrapping, the name can only give up width, and it is long enough to push the
        // others out of the 200.
        Widget[] all = [new Label("MarieCharlotteHoffmannSchneide") { Wrap = false }, new Icon("check", 14f), new Badge("NEW"), new Button("Add")];
        world.Interface.Open<TestPage>(p => p.Make = () => new Row { Anchor = Anchor.TopLeft, Width = 200f, Gap = 6f, Children = { all } });
        world.Interface.Layout();
        // Measured with 999 of room, a widget tells the width it would like; those behind the name
        // must get just that.
        Assert.All(all.Skip(1), sign => Assert.Equal(sign.Measure(new Vector2(999f)).X, sign.Area.Width, 0.01f));
        // The lower bound shows that the name gives up no more than it must: the button still ends
        // near the row's right edge at 200.
        Assert.InRange(all[^1].Area.Right, 190f, 200.01f);
    }

    [Theory]
    [InlineData(360f, true)]
    [InlineData(600f, false)]
    public void Tabs_with_long_words_move_closer_until_all_are_whole(float width, bool isTight)
    {
        using var world = new World();
        var tabs = new Tabs(["Amigos", "Bloqueados", "Construcción", "Privacidad"]) { Anchor = Anchor.TopLeft, Width = width };
        world.Interface.Open<TestPage>(p => p.Make = () => tabs);
        world.Interface.Layout();
        Assert.All(tabs.Children, b => Assert.True(b.Area.Width >= b.Measure(new Vector2(999f)).X - 0.01f && b.Area.Right <= tabs.Area.Right + 0.01f));
        // Padding stays null while the tabs keep their usual room, so a value here tells that the
        // layout has moved them closer, as it must at 360 but not at 600.
        Assert.Equal(isTight, tabs.Children[0].Padding is not null);
    }

    /// <summary>Flashes are damped only in what is drawn earlier than the pages.</summary>
    [Fact]
    public void Pages_are_drawn_after_all_that_lies_over_the_game()
    {
        using var world = new World();
        world.Interface.Open<TestPage>(static p => (p.GivenKind, p.Make) = (ScreenKind.Hud, static () => new Label("Ann")));
        // Counts what is drawn with only a Hud screen open. MenusAt is then equal to Count, as
        // nothing comes after the Hud.
        int names = world.Interface.Paint().Count;
        Assert.Equal(names, world.Interface.Paint().MenusAt);
        world.Interface.Open<TestPage>(static p => p.Make = static () => new Label("Clothes"));
        world.Run(1f);
        var all = world.Interface.Paint();
        // The page must add its drawing behind the old count and leave MenusAt there; names > 0
        // keeps an empty picture from passing.
        Assert.Equal((names, true), (all.MenusAt, all.Count > names && names > 0));
    }

    /// <summary>
    /// With the title 20 from the top, even the first message has to go below it; at 80 the first
    /// lies above and the last below.
    /// </summary>
    [Theory]
    [InlineData(20f, false)]
    [InlineData(80f, true)]
    public void Messages_lie_above_and_below_the_title_of_a_page_but_not_on_it(float top, bool hasRoomAbove)
    {
        using var world = new World();
        var title = new Label("Party games", Roles.Title) { Anchor = Anchor.Top, Margin = new Edges(0f, top, 0f, 0f) };
        world.Interface.Open<TestPage>(p => p.Make = () => title);
        world.Interface.Notice("Somebody throws a shoe");
        world.Interface.Notice("Somebody has laid a path of ice");
        world.Run(0.1f);
        world.Interface.Layout();
        Assert.DoesNotContain(world.Interface.NoticeAreas, n => n.Touches(title.Area));
        Assert.Equal((hasRoomAbove, false), (world.Interface.NoticeAreas.First().Y < top, world.Interface.NoticeAreas.Last().Y < top));
    }

    [Fact]
    public void A_wrapped_text_makes_its_column_higher_and_stays_inside()
    {
        using var world = new World();
        var text = new Label("Many words that do not fit on a line of this width, so that they go on below.");
        var after = new Label("after");
        world.Interface.Open<TestPage>(p => p.Make = () => new Column { Anchor = Anchor.TopLeft, Width = 200f, Gap = 0f, Children = { text, after } });
        world.Interface.Layout();
        Assert.True(text.Area.Height > after.Area.Height * 2f);
        // With a gap of 0 the next label begins just where the text ends, so the column must count
        // the wrapped height and not that of one line.
        Assert.Equal(text.Area.Bottom, after.Area.Y, 0.01f);
        Assert.True(text.Area.Width <= 200f);
    }

    [Fact]
    public void No_word_is_divided_to_make_lines_look_even()
    {
        using var world = new World();
        // Tries 43 widths, from 130 to 298, because a bad break may show at a few of them only.
        for (float width = 130f; width < 300f; width += 4f)
        {
            var (word, text) = (new Label("\"Cornflower\","), new Label("You found \"Cornflower\", level 12"));
            world.Interface.Open<TestPage>(p => p.Make = () => new Column { Anchor = Anchor.TopLeft, Width = width, Across = Align.Start, Children = { word, text } });
            world.Interface.Layout();
            // The word alone shows how wide it is when whole. A text narrower than that could hold
            // it only in two parts.
            Assert.True(text.Area.Width >= word.Area.Width - 0.01f, $"divided at {width}");
        }
    }

    [Fact]
    public void A_text_that_fits_its_lines_is_never_cut_to_look_even()
    {
        using var world = new World();
        for (float width = 300f; width < 700f; width += 11f)
        {
            static Label Say(int most) => new("An owl looks for extraordinarily inattentive schoolchildren who walk.") { MostLines = most };
            var (free, bound) = (Say(int.MaxValue), Say(2));
            world.Interface.Open<TestPage>(p => p.Make = () => new Column { Anchor = Anchor.TopLeft, Width = width, Across = Align.Start, Children = { free, bound } });
            world.Interface.Layout();
            // If free is higher, the text needs more than two lines and bound may be cut. With
            // equal heights it fits, and then equal widths show that the limit has changed
            // nothing.
            Assert.True(free.Area.Height > bound.Area.Height || free.Area.Width == bound.Area.Width, $"cut at {width}");
        }
    }

    /// <summary>
    /// The last number is the place in the string, counted from 0, where the second line begins. In
    /// the first case 図書室の takes 0 to 3, so カ at 4 starts the next line.
    /// </summary>
    [Theory]
    [InlineData("図書室のカウンター", 8f, 4)]
    [InlineData("返してやったよ。気が合ったから。", 11f, 8)]
    [InlineData("見る、知らせる、助ける。くわしくは三つの章に。", 14f, 12)]
    public void A_line_without_spaces_ends_at_a_word_or_a_sentence(string said, float width, int second)
    {
        using var world = new World();
        var text = TextLayout.Create(world.Interface.Fonts, [new RichText.Piece(said, new TextStyle(1f))], width);
        // Start counts marks, not letters; Index leads from the mark back to its place in the
        // string.
        Assert.Equal(second, text.Marks[text.Lines[1].Start].Index);
    }

    [Fact]
    public void Lines_without_spaces_end_at_phrases_and_never_begin_with_what_belongs_to_the_line_above()
    {
        using var world = new World();
        const string Said = "昼も夜もつづく物語。パトロール帽と、ゲームの中で見つけた「ちょっと」ふしぎなねこ。";
        for (float width = 4f; width < 30f; width += 0.3f)
        {
            var text = TextLayout.Create(world.Interface.Fonts, [new RichText.Piece(Said, new TextStyle(1f))], width);
            // None of these signs may begin a line, as they belong to the letter or phrase before
            // them.
            Assert.All(text.Lines, l => Assert.DoesNotContain(Said[text.Marks[l.Start].Index], "ーょっ、。」"));
        }

        var two = TextLayout.Create(world.Interface.Fonts, [new RichText.Piece("昼も夜もつづく物語。パトロール帽", new TextStyle(1f))], 13f);
        // 昼も夜もつづく物語。 takes the places 0 to 9, so the second and last line begins at 10 and holds
        // パトロール帽 whole.
        Assert.Equal([0, 10], two.Lines.Select(l => two.Marks[l.Start].Index));
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(3840, 2160)]
    [InlineData(300, 200)]
    [InlineData(900, 1600)]
    [InlineData(2560, 1080)]
    public void A_dialog_lies_whole_in_a_window_of_any_size(int width, int height)
    {
        using var world = new World();
        world.Interface.Resize(width, height);
        // So long a text presses on the buttons below it, which must nevertheless stay inside and
        // keep a height of at least 40.
        world.Interface.Ask("Title", string.Join(' ', Enumerable.Repeat("word", 2000)), "Yes", static () => { });
        world.Interface.Layout();
        var size = world.Interface.Size;
        foreach (string name in new[] { "yes", "no" })
        {
            var area = world.Interface.Find(name)!.Area;
            Assert.True(area.X >= 0f && area.Y >= 0f && area.Right <= size.X && area.Bottom <= size.Y && area.Height >= 40f);
        }

        // Size counts the interface's own units and not the window's pixels: even a window of 300
        // by 200 offers 1280 by 720, with a little left for rounding.
        Assert.True(size.X >= 1279.9f && size.Y >= 719.9f);
    }

    [Fact]
    public void Rich_text_reads_its_tags_and_leaves_others_alone()
    {
        // An icon becomes a piece with empty text. The unknown tag and the lone sign between 1 and
        // 2 stay as they are, together in one piece with the style from the start.
        var pieces = RichText.Read("a<b>b<color=#FF0000>c</color></b><icon=star><wow> 1 < 2", new TextStyle(10f));
        Assert.Equal(["a", "b", "c", "", "<wow> 1 < 2"], pieces.Select(static p => p.Text));
        Assert.Equal(new TextStyle(10f, Bold: true, new Color(255, 0, 0)), pieces[2].Style);
        Assert.Equal(new TextStyle(10f), pieces[4].Style);
        Assert.Equal("star", pieces[3].Icon);

        // The index 7 becomes the icon name sprite-7, and a closing tag that closes nothing stays
        // in the text.
        var chat = RichText.Read("<color=Yellow>hi<sprite index=7> </b>", new TextStyle(10f));
        Assert.Equal((new Color(255, 255, 0), "sprite-7", " </b>"), (chat[0].Style.Color, chat[1].Icon, chat[2].Text));

        // A tag contains no other tag.
        Assert.Equal(["fu<b=x", "ck"], RichText.Read("fu<b=x<b>ck", new TextStyle(10f)).Select(static p => p.Text));

        // Nested tags don't make letters unreadably small.
        Assert.Equal(new RichText.Piece("<sup>x", new TextStyle(6.5f) { Rise = 3.8f }), Assert.Single(RichText.Read("<sup><sup>x", new TextStyle(10f))));
    }
}
