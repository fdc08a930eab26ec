/*
 * Checks which command lines the server accepts, and that it won't start with a data folder that
 * is open to all users.
 */
using Kobura.Server;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class ServerOptionsTests
{
    [Fact]
    public void Options_are_read_from_the_command_line()
    {
        // A value may follow an equals sign or be the next argument, and the names needn't match
        // the properties' case.
        var options = ServerOptions.FromArguments(["--data", "here", "--PlayerRate=5", "--mail", "smtp.example.org:25"]);
        Assert.Equal(("here", 5, "smtp.example.org:25"), (options.Data, options.PlayerRate, options.Mail));
    }

    [Theory]
    [InlineData("--hepl")]
    [InlineData("data", "here")]
    [InlineData("--data")]
    [InlineData("--data", "--mail")]
    [InlineData("--playerrate", "many")]
    public void Unknown_options_and_bad_values_are_refused(params string[] arguments) => Assert.Throws<ArgumentException>(() => ServerOptions.FromArguments(arguments));

    [Fact]
    public async Task A_folder_for_all_users_is_refused_and_stays_open_to_them()
    {
        if (!OperatingSystem.IsWindows())
        {
            // The lower nine bits let everyone read, write and enter, and the tenth is the sticky
            // bit, as is usual for a shared temporary folder.
            const UnixFileMode ForAll = (UnixFileMode)0b1_111_111_111;
            string folder = Directory.CreateTempSubdirectory("kobura-").FullName;
            File.SetUnixFileMode(folder, ForAll);
            await Assert.ThrowsAsync<IOException>(() => KoburaServer.StartAsync(new ServerOptions { Data = folder }));
            Assert.Equal(ForAll, File.GetUnixFileMode(folder));
            // Delete throws if the folder isn't empty, so the refused start must not leave files
            // behind either.
            Directory.Delete(folder);
        }
    }
}
