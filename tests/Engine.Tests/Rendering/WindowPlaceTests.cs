/*
 * Checks the size of the first window: the wished size grows with the screen's scale, and a screen
 * with little or no room to spare gets a maximised window.
 */
using Kobura.Engine;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class WindowPlaceTests
{
    /// <summary>
    /// At scale 1.5 the wish of 1280 by 720 becomes 1920 by 1080.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1f, 1280, 720, false)]
    [InlineData(2880, 1620, 1.5f, 1920, 1080, false)]
    [InlineData(1366, 768, 1f, 1280, 720, true)]
    [InlineData(1024, 600, 1f, 1024, 600, true)]
    public void A_window_fits_its_screen(int screenWidth, int screenHeight, float scale, int width, int height, bool isMaximised) =>
        Assert.Equal(new WindowPlace(width, height, isMaximised), WindowPlace.Choose((1280, 720), (screenWidth, screenHeight), scale));
}
