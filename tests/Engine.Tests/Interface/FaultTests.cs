/*
 * Places a widget that throws at one chosen point above a list and a button, and checks that the
 * rest of the page goes on working. The overridden methods of Faulty call Pass, which throws if
 * its own name is the chosen one; for "row" the list's row factory throws instead. Three rounds of
 * pointer, wheel, step and paint repeat the fault before the clicks and the log are judged.
 */
using System.Numerics;
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Interface;

public sealed class FaultTests
{
    [Theory]
    [InlineData("measure")]
    [InlineData("arrange")]
    [InlineData("row")]
    [InlineData("paint")]
    [InlineData("down")]
    [InlineData("drag")]
    [InlineData("up")]
    [InlineData("scroll")]
    [InlineData("focus")]
    public void A_failing_widget_does_not_stop_its_screen(string where)
    {
        var lines = new List<string>();
        using var world = new World(log: new Log { Write = lines.Add });
        var (ui, clicks) = (world.Interface, 0);
        var list = new ScrollList { Height = 200f };
        // The factory fails for item 1 alone, so "row 3" can still be clicked below.
        list.Show([1, 2, 3], i => where == "row" && i == 1 ? throw new InvalidOperationException(where) : new Button($"row {i}", () => clicks++) { Name = $"row {i}" });
        ui.Open<TestPage>(p => p.Make = () => new Column { Children = { new Faulty(where) { Height = 60f }, list, new Button("below", () => clicks++) { Name = "below" } } });
        for (int i = 0; i < 3; i++)
        {
            world.Input.MovePointer(new Vector2(640f, 20f));
            world.Input.Press(PointerButton.Left);
            world.Input.MovePointer(new Vector2(640f, 25f));
            world.Input.Release(PointerButton.Left);
            world.Input.TurnWheel(1f);
            world.Step(0.03f);
            Assert.NotEqual(0, ui.Paint().Count);
        }

        Assert.True(ui.Click("row 3") && ui.Click("below"));
        Assert.Equal(2, clicks);
        // One line after three rounds shows that a fault is not logged again in each frame.
        Assert.Single(lines);
    }

    private sealed class Faulty(string where) : Widget
    {
        public override bool CanFocus => true;

        protected override bool TakesPointer => true;

        protected override bool KeepsDrag => true;

        protected override Vector2 MeasureContent(Vector2 room)
        {
            Pass("measure");
            return new Vector2(100f, 60f);
        }

        protected override void ArrangeContent(Rect inner) => Pass("arrange");

        protected override void Paint(Painter painter, Style style)
        {
            // The clip is pushed before the throw, so a failing paint never reaches PopClip and
            // leaves a clip open for the interface to deal with.
            painter.PushClip(default);
            Pass("paint");
            painter.PopClip();
        }

        protected override void OnPointerDown(Vector2 at) => Pass("down");

        protected override void OnPointerDrag(Vector2 at, Vector2 by) => Pass("drag");

        protected override void OnPointerUp(Vector2 at) => Pass("up");

        protected override void OnFocus(bool on) => Pass("focus");

        protected override bool OnScroll(Vector2 by)
        {
            Pass("scroll");
            return false;
        }

        private void Pass(string here)
        {
            if (here == where)
            {
                throw new InvalidOperationException(where);
            }
        }
    }
}
