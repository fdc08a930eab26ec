/*
 * Follows an outfit from the shop to another machine, against a real server. The first half tries
 * on, fails to buy, buys and wears through the OutfitShop screen. The second half resets the game,
 * deletes the downloaded models and shows the avatar again. Two things are watched throughout:
 * what the avatar shows and which key the save holds.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Start;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Slots;

public sealed class OutfitShopTests
{
    [Fact]
    public async Task A_bought_outfit_is_worn_here_and_on_another_machine()
    {
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        GameState.ServerAddress = server.Address;
        await WebApi.Ask("getBasicInformationV3");
        var (screens, worn) = (game.World.Interface, SaveGame.Instance.getKoburasEquipment());
        var avatar = PersonBuilder.Build(game.World.Create("avatar"), new Look());
        avatar.Object.Add<Game.Player.Avatar>(static a => a.IsOwn = true);
        string before = worn.uniform_KEY;
        screens.Open<OutfitShop>();

        // The player can try this outfit on, but can't afford it.
        Press("Autumn walk", () => avatar.Look.Outfit.StartsWith("QEV_2_", StringComparison.Ordinal));
        Press("buy", () => screens.Find("notice")?.Role == Roles.Failure);
        // Trying on changed the avatar alone: the saved uniform is still the old one and "wear"
        // isn't offered.
        Assert.Equal((before, false), (worn.uniform_KEY, screens.Find("wear") is { IsShown: true }));

        Press("Rainy-day yellow", () => avatar.Look.Outfit.StartsWith("QEV_1_", StringComparison.Ordinal));
        Press("buy", () => screens.Find("wear") is { IsShown: true, IsUsable: true });
        Press("wear", () => worn.uniform_KEY.StartsWith("QEV_1_", StringComparison.Ordinal));

        string key = worn.uniform_KEY;
        GameState.Reset(game.World, game.Storage, web);
        GameState.ServerAddress = server.Address;
        // Plays the other machine, which knows the key but has no model for it yet.
        Directory.Delete(game.Storage.FullPath(ServerFiles.Shared("assets_qev")), recursive: true);
        avatar.Look = new Look();
        // Asks for the equipment anew, as worn was fetched before the Reset.
        SaveGame.Instance.getKoburasEquipment().uniform_KEY = key;
        MenuAvatar.Show(game.World);
        // The default outfit stands in at first, and the bought one follows by itself once its
        // model is there.
        Assert.Equal(Look.DefaultOutfit, avatar.Look.Outfit);
        Assert.True(game.World.RunUntil(() => avatar.Look.Outfit == key, 20f));

        // Unlike a plain click, this accepts that the button may not exist yet, as with "wear"
        // before the purchase, and waits up to 20 seconds for it.
        void Press(string button, Func<bool> isDone)
        {
            Assert.True(game.World.RunUntil(() => screens.Find(button) is { IsUsable: true }, 20f));
            screens.Click(button);
            Assert.True(game.World.RunUntil(isDone, 20f));
        }
    }
}
