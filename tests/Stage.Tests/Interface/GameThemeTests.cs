using Kobura.Engine;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests;

public sealed class GameThemeTests
{
    [Fact]
    public void What_cannot_be_pressed_keeps_the_surface_under_its_letters()
    {
        var theme = GameTheme.Usual();
        foreach (string role in (string[])[Roles.Button, Roles.Primary, Roles.Danger, Roles.HudButton, Roles.Tile, Roles.Field])
        {
            Assert.True(theme[role].Disabled!.Fill.A >= theme[role].Fill.A, role);
        }
    }
}
