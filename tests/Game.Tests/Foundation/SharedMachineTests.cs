/*
 * Checks that a game still showing an account it has been logged out of cannot harm the account
 * that belongs to the device. A real server holds two accounts: the sister's, which is this
 * machine's own, and the brother's, which a tablet creates and this machine then logs in to. The
 * tablet changes the password to end that login, and the test tries requests that would otherwise
 * fall on the sister's account.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Protocol;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Foundation;

public sealed class SharedMachineTests
{
    [Fact]
    public async Task A_game_that_still_shows_a_logged_out_account_cannot_act_for_the_devices_own_one()
    {
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        GameState.ServerAddress = server.Address;
        // Asked before the login, so this is the name of the device's own account.
        string sister = await Name();
        await OnTablet("getBasicInformationV3");
        await OnTablet("changeUsername", ("user_name", "Brother Moon"));
        await OnTablet("changePassword", ("user_password", "battery staple"));
        Assert.True((await WebApi.Ask("loginSurvival", [new("user_name", "Brother Moon"), new("user_password", "battery staple")])).IsOk);
        bool hasCome = false;
        // Loading the profile makes the game show the brother's account, which is the state the
        // later requests start from.
        AccountProfile.Load(SaveGame.Instance, came => hasCome = came);
        Assert.True(game.World.RunUntil(() => hasCome, 20f));

        // The new password logs this machine out of the brother's account, which the game still shows.
        await OnTablet("changePassword", ("user_password", "correct horse"));
        foreach (string func in new[] { "getRoomsToken", "archiveChatMessageGlobal", "logmeout", "deleteAccount" })
        {
            // Without this refusal, "deleteAccount" sent from the brother's game would delete the
            // sister's account, as the device is now back on its own one.
            Assert.Equal(TryAgain.OtherAccount, (await WebApi.Ask(func)).Message);
        }

        // The sister's account is still there and answers to this machine.
        Assert.Equal(sister, await Name());

        async Task<string> Name() => Records.FromJson<BasicUser>((await WebApi.Ask("getBasicInformationV3")).Text).userName;

        async Task OnTablet(string func, params (string Name, string Value)[] fields)
        {
            var more = fields.Select(static f => KeyValuePair.Create(f.Name, f.Value));
            // Posts directly with its own device id of 64 letters instead of going through WebApi,
            // so the server takes it for another device.
            var reply = await web.Post(AllStaticMemberVariable.CALL_URL(), [new("func", func), new("user_phone_id", new string('b', 64)), .. more]);
            Assert.False(reply.Text.StartsWith("FAIL", StringComparison.Ordinal), reply.Text);
        }
    }
}
