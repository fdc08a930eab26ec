/*
 * Checks how command line arguments become options, and that anything unclear is refused with an
 * OptionException.
 */
using Kobura;
using Xunit;

namespace Kobura.EngineTests.Rendering;

public sealed class OptionsTests
{
    [Fact]
    public void Reads_all_options_in_any_order()
    {
        var options = Options.Parse(["--shot", "a/b.PNG", "--size", "640x360", "--turn", "--show", "props/bench", "--seconds", "2.5", "--server", "https://play.example/"]);

        // The capital ".PNG" is accepted, and the server address loses its slash at the end.
        Assert.Equal(
            new Options { LastPictureFile = "a/b.PNG", Width = 640, Height = 360, IsTurning = true, ShownThing = "props/bench", PlaySeconds = 2.5f, ServerAddress = "https://play.example" },
            options);
    }

    /// <summary>
    /// An option is not taken as the value of the one before it, as "--show" and "--turn" show.
    /// "NaN" is a valid float to the parser, so it needs a check of its own.
    /// </summary>
    [Theory]
    [InlineData("--shoot")]
    [InlineData("props/bench")]
    [InlineData("--show")]
    [InlineData("--show", "--turn")]
    [InlineData("--size", "1280")]
    [InlineData("--size", "0x720")]
    [InlineData("--seconds", "soon")]
    [InlineData("--seconds", "NaN")]
    [InlineData("--shot", "a.jpg")]
    [InlineData("--server", "play.example")]
    public void Refuses_what_it_does_not_understand(params string[] arguments) =>
        Assert.Throws<OptionException>(() => Options.Parse(arguments));
}
