/*
 * Checks where PromptLabel puts its panel, given a head's position as fractions of the window and
 * the rectangles of other people in points. Each test shows the label twice with a short run
 * between, so the second call meets a label that has been laid out.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class PromptLabelTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    /// <summary>The person to talk to stands right of the window's middle, so the label's usual place is to the right of that person.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(-1, 0, 860f)]
    [InlineData(0, -1, 860f, 640f)]
    public void The_label_covers_nobody_else(int aside, int above, params float[] others)
    {
        // The other people are 70 wide. One at 860 blocks the right side, so the label goes left.
        // A second at 640 blocks the left as well, and the label goes above.
        var head = new Vector3(0.6f, 0.4f, 3f);
        Rect[] people = [.. others.Select(static x => new Rect(x, 250f, 70f, 300f))];
        var label = _game.World.Interface.Open<PromptLabel>();
        for (int i = 0; i < 2; i++)
        {
            label.Show("Talk", "Mika", head, isPerson: true, people);
            _game.World.Run(0.1f);
        }

        var panel = label.Root.Tree().OfType<Panel>().Single(static p => p.Find("prompt") is not null);
        var area = panel.Area.Moved(panel.Shift);
        Assert.DoesNotContain(people, area.Touches);
        // In a window of 1280 by 720 the head is at 0.6 * 1280 = 768 and 0.4 * 720 = 288, the
        // numbers compared here.
        Assert.Equal(aside, area.X > 768f ? 1 : area.Right < 768f ? -1 : 0);
        Assert.Equal(above, area.Bottom < 288f ? -1 : 0);
    }

    [Fact]
    public void A_remark_about_an_animal_at_the_players_feet_doesnt_hide_the_player()
    {
        var size = _game.World.Interface.Size;
        // The player fills 0.47 to 0.53 of the width and 0.42 to 0.80 of the height, so the
        // animal's point at 0.52 and 0.7 lies within that rectangle.
        var player = new Rect(size.X * 0.47f, size.Y * 0.42f, size.X * 0.06f, size.Y * 0.38f);
        var label = _game.World.Interface.Open<PromptLabel>();
        for (int i = 0; i < 2; i++)
        {
            label.Show("It likes you and came to say hello", "", new Vector3(0.52f, 0.7f, 3f), others: [player], acts: false);
            _game.World.Run(0.1f);
        }

        Assert.False(label.Covered!.Value.Touches(player));
    }
}
