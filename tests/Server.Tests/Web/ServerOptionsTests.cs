using Kobura.Server;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class ServerOptionsTests
{
    [Fact]
    public void Options_are_read_from_the_command_line()
    {
        var options = ServerOptions.FromArguments(["--data", "here", "--PlayerRate=5", "--mail", "smtp.example.org:25"]);
        Assert.Equal(("here", 5, "smtp.example.org:25"), (options.Data, options.PlayerRate, options.Mail));
    }

    [Theory]
    [InlineData("--hepl")]
    [InlineData("data", "here")]
    [InlineData("--data")]
    [InlineData("--data", "--mail")]
    [InlineData("--playerrate", "many")]
    public void Others_are_refused(params string[] arguments) => Assert.Throws<ArgumentException>(() => ServerOptions.FromArguments(arguments));
}
