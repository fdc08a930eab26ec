/*
 * Checks that accessory models show at a sensible size on three kinds of body, and that each
 * wearable's type has a slot. Things are worn in rounds, one of each type at a time, which takes
 * fewer dressings than one by one.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Customization;

public sealed class WearablesTests
{
    [Theory]
    [InlineData("BLAZER_WINTER_DEFAULT")]
    [InlineData("BOY_COAT")]
    [InlineData("TEACHER_2")]
    public void Everything_shows_on_every_body(string uniform)
    {
        using var game = new GameFixture(GameComposition.Catalogue(), hasBodies: true);
        var kinds = Wearables.All.Where(static w => w.textureLink.StartsWith("accessories/", StringComparison.Ordinal))
            .DistinctBy(static w => w.textureLink).GroupBy(static w => w.type).ToList();
        Assert.All(Wearables.All, static w => Assert.NotNull(OutfitSlot.Find(w.type)));
        var somebody = game.World.Create("somebody");
        for (int i = 0; i < kinds.Max(static k => k.Count()); i++)
        {
            var worn = new EquippedKobura { uniform_KEY = uniform };
            // Round i wears the i-th thing of each type that has so many. With types of 3 and 5
            // things there are 5 rounds, and the first type sits out the last two.
            var things = kinds.Where(k => i < k.Count()).Select(k => k.ElementAt(i)).ToList();
            things.ForEach(thing => worn[thing.type] = thing.key);
            somebody.Dress(EquippedKoburaTransfer.Of(worn)).Finish();
            game.World.Get<PeopleWorkshop>().Finish();
            game.World.Run(0.1f);
            // The pattern also fails a missing mesh. The size is the diagonal of its bounds.
            Assert.All(things, thing => Assert.All(
                somebody.Get<Worn>()![thing.type]!.Object.AllBelow<MeshRenderer>().Select(static r => r.Mesh),
                mesh => Assert.True(mesh is { Bounds.Size: var size } && size.Length() is > 0.02f and < 2.5f, thing.key)));
        }
    }
}
