/*
 * Checks that a disabled widget's fill is at least as opaque as its usual one, so that its text
 * keeps a background; a failure names the role.
 */
using Kobura.Engine;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class GameThemeTests
{
    [Fact]
    public void Disabled_widgets_keep_the_surface_under_their_text()
    {
        var theme = GameTheme.Usual();
        foreach (string role in (string[])[Roles.Button, Roles.Primary, Roles.Danger, Roles.HudButton, Roles.Tile, Roles.Field])
        {
            Assert.True(theme[role].Disabled!.Fill.A >= theme[role].Fill.A, role);
        }
    }
}
