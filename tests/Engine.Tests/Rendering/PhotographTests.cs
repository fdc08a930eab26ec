/*
 * Checks the order in which requested photographs are taken.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class PhotographTests
{
    [Fact]
    public void A_quick_picture_is_taken_before_those_that_can_wait()
    {
        using World world = new(), school = new(), island = new(), card = new();
        var graphics = world.Get<Graphics>();
        graphics.Photograph(school, canWait: true);
        graphics.Photograph(island, canWait: true);
        graphics.Photograph(card);
        // The card was asked for last but can't wait, so it comes first. The others keep their
        // order, and an empty queue gives null.
        Assert.Equal([card, school, island, null], [graphics.NextStudio(), graphics.NextStudio(), graphics.NextStudio(), graphics.NextStudio()]);
    }
}
