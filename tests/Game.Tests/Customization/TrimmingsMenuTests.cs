/*
 * Checks that choosing a colour in the trimmings menu recolours only the places that wear
 * something. The first click is made with nothing worn and must fail, the second with two places
 * filled.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization;

public sealed class TrimmingsMenuTests
{
    [Theory]
    [InlineData("Rings", 1)]
    [InlineData("Nails", 3)]
    public void A_colour_alone_leaves_each_place_what_it_wears(string name, int kind)
    {
        using var game = new GameFixture(GameComposition.Catalogue());
        var config = SaveGame.Instance.newJSON.jsonConfig;
        config.AD_WATCHED1 = config.AD_WATCHED2 = config.AD_WATCHED3 = config.AD_WATCHED4 = true;
        var family = TrimmingFamily.All.Single(f => f.Name == name);
        var screens = game.World.Interface;
        screens.Open<TrimmingsMenu>();
        screens.Click(name);
        string color = "colour-" + family.Colors[2].Name;

        screens.Click(color);
        Assert.Equal(Roles.Failure, screens.Find("notice")!.Role);
        Assert.All(family.Places, p => Assert.Equal(-1, At(p.Key).Kind));

        family.Put(SaveGame.Instance.getKoburasEquipment(), "R_RING", kind, 0);
        family.Put(SaveGame.Instance.getKoburasEquipment(), "L_INDEX", 0, 1);
        screens.Click(color);
        // A kind of -1 means a bare place, and its colour doesn't matter, so it is set to 0 here.
        // Kind 0 counts as worn: L_INDEX goes from (0, 1) to (0, 2).
        Assert.Equal([(kind, 2), (0, 2), (-1, 0)], new[] { At("R_RING"), At("L_INDEX"), At("L_PINKY") }.Select(static w => w.Kind < 0 ? (-1, 0) : w));

        (int Kind, int Color) At(string place) => family.At(SaveGame.Instance.getKoburasEquipment(), place);
    }
}
