/*
 * Plays the way a player takes: from the start scene through agreement and registration to the
 * selection, into a map and back, and also what happens when the server is silent, a scene fails
 * or the player is long away. The tests script web replies, click widgets by name and move the
 * world's time on by hand, and Until steps the world until a condition holds. Much of what they
 * check is static state, such as LoadingScene.LoadingSceneName and AllStaticMemberVariable, so it
 * is read without going through the fixture. One test leaves the scripted web out and talks to a
 * KoburaServer that it starts itself.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Start;
using Kobura.Server;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Interface;

/// <summary>The way from the first screen into a map and back.</summary>
public sealed class MainRoadTests : IDisposable
{
    /// <summary>
    /// The catalogue takes this test assembly besides the game's own, so that the scene "faulty
    /// place" below can be entered by its name.
    /// </summary>
    private readonly GameFixture _game = new(new Catalogue([.. GameCode.Assemblies, typeof(MainRoadTests).Assembly]));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_player_comes_from_the_selection_into_the_school_and_back()
    {
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika","loyalty":"3"}""";
        var world = _game.World;
        world.EnterScene(AllStaticMemberVariable.SCENE_GENERIC_START);
        world.Step(0.02f);
        Assert.True(world.Interface.Click("play-kx"));
        world.Interface.Click("play-qz");
        Until(() => world.Interface.Find("agree") is not null);
        Assert.Equal(AllStaticMemberVariable.GAME_SET.KX, AllStaticMemberVariable.GAME);
        // Checked between the appearance of "agree" and the click on it: no request may go out
        // before the player has agreed.
        Assert.Empty(_game.Web.Requests);

        world.Interface.Click("agree");
        Until(() => world.Interface.Screen<SelIntro>() is not null);
        Assert.Equal("Mika", AllStaticMemberVariable.MP_PLAYERS_USER_NAME);

        world.Interface.Click("Play");
        Until(() => world.Interface.Screen<MapHud>() is not null);
        var avatar = world.Find("Player_Mika")!;
        // The start position is read a second after the map has appeared, so that movement in that
        // second doesn't count towards the distance walked.
        world.Run(1f);
        var start = avatar.Transform.Position;
        world.Input.Press(Key.W);
        world.Run(2f);
        world.Input.Release(Key.W);
        // Two seconds of W must give 2 to 4 units in a straight line, a mean speed of 1 to 2 units
        // a second.
        Assert.InRange(System.Numerics.Vector3.Distance(start, avatar.Transform.Position), 2f, 4f);

        world.Input.Press(Key.Escape);
        world.Step(0.02f);
        world.Interface.Click("leave");
        Until(() => world.Interface.Screen<SelIntro>() is not null);
    }

    [Fact]
    public void Without_a_server_the_player_hears_of_it_and_can_play_all_the_same()
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        var world = _game.World;
        world.Interface.Open<MainRegistrationCanvas>(c => c.Ready = () => world.Interface.Open<SelIntro>());
        world.Run(12f);
        // No reply is set for this call, so the canvas has to ask again. In twelve seconds that
        // must be more than one request but no more than five, so not one at each step.
        Assert.InRange(_game.Web.Requests.Count(static a => a["func"] == "getBasicInformationV3"), 2, 5);
        world.Run(10f);
        Assert.True(world.Interface.Click("skip"));
        Assert.NotNull(world.Interface.Screen<SelIntro>());

        // After a map, a player who has chosen to play without the server doesn't wait for it again. The game still looks for it.
        bool ready = false;
        // Counted before the canvas opens, so that the comparison at the end sees new requests
        // only.
        int asked = _game.Web.Requests.Count;
        world.Interface.Open<MainRegistrationCanvas>(c => c.Ready = () => ready = true);
        world.Run(3f);
        Assert.True(ready && _game.Web.Requests.Count > asked);
    }

    /// <summary>
    /// Throws as soon as anything asks for its bounds, which makes the scene that holds it fail.
    /// </summary>
    private sealed class Boundless : MeshRenderer
    {
        public override Bounds WorldBounds => throw new InvalidOperationException("no bounds");
    }

    /// <summary>
    /// The renderer is added before the only yield, so it is in the scene when the first value
    /// comes out.
    /// </summary>
    [Scene("faulty place")]
    public static IEnumerable<float> Build(Scene scene)
    {
        scene.Add("thing").Add<Boundless>();
        yield return 1f;
    }

    [Theory]
    [InlineData("nowhere")]
    [InlineData("faulty place")]
    public void A_place_that_can_not_be_entered_leads_back_to_the_start(string place)
    {
        LoadingScene.Go(place);
        Until(() => _game.World.ActiveScene.Name == AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
    }

    /// <summary>
    /// The limit is 150 seconds without focus: 149 leaves the menu as it is, 150 starts the
    /// connection anew, and even 400 don't disturb a map.
    /// </summary>
    [Theory]
    [InlineData(149f, false, false)]
    [InlineData(150f, false, true)]
    [InlineData(400f, true, false)]
    public void After_a_long_absence_the_menu_connects_anew_but_a_map_goes_on(float seconds, bool isInMap, bool reconnects)
    {
        var world = _game.World;
        GlobalSetUp.MakeManagers();
        // The map case enters no scene. What matters for it is that the start screen isn't the
        // active one.
        if (!isInMap)
        {
            world.EnterScene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
        }

        world.Input.HasFocus = false;
        world.Run(seconds, 0.1f);
        world.Input.HasFocus = true;
        world.Run(0.2f, 0.1f);
        // Looks at the scene being loaded, not the active one, so it is enough that the way back
        // has begun.
        Assert.Equal(reconnects, LoadingScene.LoadingSceneName == AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
    }

    /// <summary>
    /// With no page open the game reconnects even for the same account 7. With "friends" open it
    /// stays for account 7 and reconnects for account 8.
    /// </summary>
    [Theory]
    [InlineData(false, 7, true)]
    [InlineData(true, 7, false)]
    [InlineData(true, 8, true)]
    public void An_open_page_survives_a_long_absence_unless_another_account_plays_here(bool isWriting, int account, bool reconnects)
    {
        var (world, screens) = (_game.World, _game.World.Interface);
        GlobalSetUp.MakeManagers();
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika","loyalty":"3","accountNumber":7}""";
        world.EnterScene(AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
        Until(() => screens.Screen<SelIntro>() is not null);
        world.Run(0.5f);
        // Changed only after the first sign-in with account 7, so the new number is what the game
        // hears after the absence.
        _game.Web.Replies["getBasicInformationV3"] = $$"""{"userName":"Mika","loyalty":"3","accountNumber":{{account}}}""";
        // A side menu that is already open would count as an open page, so it goes before the case
        // decides whether to open one.
        screens.Screen<SideMenu>()?.Close();
        if (isWriting)
        {
            screens.Open("friends");
        }

        world.Input.HasFocus = false;
        world.Run(200f, 0.1f);
        world.Input.HasFocus = true;
        world.Run(0.2f, 0.1f);
        Assert.Equal(reconnects, LoadingScene.LoadingSceneName == AllStaticMemberVariable.SCENE_NAME_START_SCREEN);
    }

    [Fact]
    public async Task A_first_start_gets_its_profile_from_the_real_server()
    {
        using var web = new WebRequests();
        using var game = new GameFixture(GameComposition.Catalogue(), web);
        // The server keeps its data inside the fixture's storage. Disposal runs in reverse order
        // of declaration, so the server stops before the game and its storage go.
        await using var server = await KoburaServer.StartAsync(new ServerOptions { Data = Path.Combine(game.Storage.Root, "server") });
        GameState.ServerAddress = server.Address;
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        bool ready = false;
        game.World.Interface.Open<MainRegistrationCanvas>(c => c.Ready = () => ready = true);
        Assert.True(game.World.RunUntil(() => ready, 30f));
        Assert.NotEqual("GuestGirlAI", AllStaticMemberVariable.MP_PLAYERS_USER_NAME);
        Assert.NotNull(AllStaticMemberVariable.basicUser);
    }

    /// <summary>
    /// Gives up after 30 seconds of world time, in steps of 0.05. The message is put together after
    /// the wait, so it names the scene and screens at which the game got stuck.
    /// </summary>
    private void Until(Func<bool> condition) =>
        Assert.True(_game.World.RunUntil(condition, 30f, 0.05f), $"Waits for ever in {_game.World.ActiveScene.Name}: {string.Join(", ", _game.World.Interface.Screens)}");
}
