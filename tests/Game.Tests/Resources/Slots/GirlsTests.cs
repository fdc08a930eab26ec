/*
 * Checks how the girls' outfits are changed, kept and brought back, through the
 * GirlsCustomizationSaveManager screen and through the list that SaveGame stores. The first test
 * is one long visit whose steps build on each other. The second writes an old and then a damaged
 * list and looks at what is read back.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Slots;

public sealed class GirlsTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    /// <summary>
    /// Asks SaveGame at each use, so an assert sees the list as it is at that moment.
    /// </summary>
    private static List<JSONQuessa> Girls => SaveGame.Instance.openJSONQuessas().jsonQuessasList;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_the_girls_wear_can_be_kept_and_brought_back_together()
    {
        var screens = _game.World.Interface;
        screens.Open<GirlsCustomizationSaveManager>();
        string usual = Girls[1].outfit.keyUniform;
        screens.Click("Kept here");
        screens.Find<TextField>("slot-name")!.Text = "Usual";
        screens.Click("save");

        screens.Click("Dress up");
        // Moves on from the first girl to the second, which is why the asserts look at Girls[1].
        screens.Click("girl-next");
        screens.Click("Blazer, summer");
        Assert.NotEqual(usual, Girls[1].outfit.keyUniform);

        screens.Click("Kept here");
        screens.Click("Usual");
        screens.Click("use");

        // "use" merely asks, so nothing may change before the "yes".
        Assert.NotEqual(usual, Girls[1].outfit.keyUniform);
        screens.Click("yes");
        Assert.Equal(usual, Girls[1].outfit.keyUniform);

        SaveGame.Instance.getKoburasEquipment().uniform_KEY = "BLAZER_WINTER_DEFAULT";
        screens.Click("Copy");
        screens.Click("give-mine");
        Assert.Equal("BLAZER_WINTER_DEFAULT", Girls[1].outfit.keyUniform);
        SaveGame.Instance.getKoburasEquipment().uniform_KEY = "BOY_UNIFORM";
        screens.Click("give-mine");
        screens.Click("Dress up");
        // Two gifts were made, yet one undo has to lead back to the usual uniform, not to the
        // blazer of the first gift.
        screens.Click("undo");
        Assert.Equal(usual, Girls[1].outfit.keyUniform);
    }

    [Fact]
    public void An_old_list_keeps_the_players_looks_for_the_girls_who_still_exist()
    {
        var known = Girls;
        var old = new JSONQuessas { jsonQuessasList = [new() { key = "Long_Gone" }, new() { key = known[3].key, outfit = new() { keyUniform = "MINE" } }] };
        SaveGame.Instance.saveJSONQuessas(old);
        var now = Girls;
        // The unknown girl is gone, the known one comes first with her outfit, and the girls
        // missing from the old list are added, so the count is that of a fresh game.
        Assert.Equal((known.Count, known[3].key, "MINE", true), (now.Count, now[0].key, now[0].outfit.keyUniform, now[0].spawn));

        _game.Storage.WriteText(AllStaticMemberVariable.PATH.getJSONQuessas(), "{ half");
        Assert.Equal(known.Select(static g => g.key), Girls.Select(static g => g.key));
    }
}
