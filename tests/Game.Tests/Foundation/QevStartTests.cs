/*
 * Follows the first screen of the QEV edition from the terms to the moment the game may begin.
 * Open sets the edition, opens the screen and runs one second, while _ready counts how often the
 * screen reports that it is done. A test that wants an answer at once therefore has to agree to
 * the terms and set the reply before it calls Open.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Accounts;
using Kobura.Game.Economy;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

public sealed class QevStartTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());
    private int _ready;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_start_waits_for_the_profile_and_takes_earned_things_but_no_rights_from_it()
    {
        Open();
        // Nothing is sent before the player has agreed.
        Assert.Empty(_game.Web.Requests);
        _game.World.Interface.Click("agree");
        _game.World.Run(3f);
        // The web has no profile to give yet, so the screen stays and asks again: two requests
        // within three seconds. The reply set below is picked up by the third.
        Assert.Equal((null, 0), (basicUser, _ready));
        Assert.Equal(2, _game.Web.Requests.Count);

        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika","user_role":"Admin","loyalty":"9","ordinary_locks":"1"}""";
        _game.World.Run(10f);
        Assert.Equal(("Mika", 1, 3), (MP_PLAYERS_USER_NAME, _ready, _game.Web.Requests.Count));
        Assert.True(basicUser!.isAdmin());
        // The profile says Admin and basicUser repeats it, but the global right stays off. Points
        // and the earned lock skill are taken over.
        Assert.Equal((false, 9, true), (IS_ADMIN, PLAYER_LOYALTY, Skill.Locks.IsOwned));
        Assert.Null(_game.World.Interface.Screen<QevCanvasStepZero>());
    }

    [Fact]
    public void An_old_version_goes_no_further()
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        _game.Web.Replies["getBasicInformationV3"] = """{"userName":"Mika","latestVersionMsg":"UPDATE_GAME"}""";
        Open();
        // The profile has been read, as the name shows, yet Ready is not called and the screen
        // remains open.
        Assert.Equal(("Mika", 0), (MP_PLAYERS_USER_NAME, _ready));
        Assert.NotNull(_game.World.Interface.Screen<QevCanvasStepZero>());
    }

    /// <summary>
    /// FirstHeroOutfit means that nothing has been chosen here, so the outfit from the server is
    /// worn. An outfit chosen here, such as GYM_OUTFIT, wins over it.
    /// </summary>
    [Theory]
    [InlineData(SaveGame.FirstHeroOutfit, "SAILOR_SUMMER_TIGHTS")]
    [InlineData("GYM_OUTFIT", "GYM_OUTFIT")]
    public void Heroes_wear_what_they_wore_elsewhere_until_they_choose_here(string here, string worn)
    {
        SaveGame.Instance.userAgreedToTermsAndPrivacy();
        SaveGame.Instance.getKoburasEquipment().uniform_KEY = here;
        // The profile carries the outfit as JSON inside a Base64 text.
        string look = Convert.ToBase64String("""{"uniformTexture_KEY":"SAILOR_SUMMER_TIGHTS"}"""u8);
        _game.Web.Replies["getBasicInformationV3"] = $$"""{"userName":"Mika","qev_outfit_base64":"{{look}}"}""";
        Open();
        Assert.Equal(worn, SaveGame.Instance.getOutfitKey());
    }

    private void Open()
    {
        GAME = GAME_SET.QEV;
        _game.World.Interface.Open<QevCanvasStepZero>(s => s.Ready = () => _ready++);
        _game.World.Run(1f);
    }
}
