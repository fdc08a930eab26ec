/*
 * Drives the pets menu by the names of its controls and checks what reaches the save, the web
 * requests and the pets that walk along. Web replies and account fields are static or fixture
 * state that the menu works from, so a test sets them before it opens the menu or clicks. Open and
 * Click then let the world run for a moment, and PetsInHall counts the pets in a freshly entered
 * scene.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Player;
using Kobura.Game.Rides;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Rides;

public sealed class PetsMenuTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private World World => _game.World;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_fox_costs_the_last_points_once_and_comes_along_after_a_restart()
    {
        Open(AllStaticMemberVariable.GAME_SET.KX);
        AllStaticMemberVariable.PLAYER_LOYALTY = 1000;
        // The reply has three parts, split by †: the result, a message, and a 0 that matches the
        // balance expected below.
        _game.Web.Replies["subtractLoyalty"] = "OK†Kogarashi is yours†0";
        Assert.True(World.Interface.Click("buy-FOX"));
        Assert.True(World.Interface.Click("yes"));
        Assert.True(World.RunUntil(() => World.Interface.Find("follow-FOX") is not null));
        // Single also proves that the purchase was sent just once.
        Assert.Equal("PET_FOX", Assert.Single(_game.Web.Requests, static a => a["func"] == "subtractLoyalty")["item"]);
        Assert.Equal(0, AllStaticMemberVariable.PLAYER_LOYALTY);

        Assert.True(World.Interface.Click("follow-FOX"));
        // Flush before Load makes the choice come from the written save and not from memory.
        SaveGame.Instance.Flush();
        SaveGame.Instance.Load();
        Assert.Equal([new Pet("FOX", "Kogarashi", 5)], PetOwner.Chosen());
    }

    [Fact]
    public void A_pet_bought_on_another_computer_can_come_along_here()
    {
        // The fox is marked as owned and so gets a follow button; the cat has no such mark and
        // must still be bought.
        _game.Web.Replies["getGoods"] = """{"goods":[{"Item":"PET_FOX","Price":8,"IsOwned":true},{"Item":"PET_CAT","Price":5}]}""";
        Open(AllStaticMemberVariable.GAME_SET.KX);
        Assert.True(World.RunUntil(() => World.Interface.Find("follow-FOX") is not null));
        Assert.NotNull(World.Interface.Find("buy-CAT"));
    }

    [Fact]
    public void Four_pets_are_chosen_and_the_largest_need_a_level()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { vw_level = "9", userName = "Mika" };
        Open(AllStaticMemberVariable.GAME_SET.VW);
        Click("choose-2");
        Click("kind-BEE");
        // At level 9 the size at index 7 is refused and nothing is saved, while index 6 is
        // accepted below and gives size 20.
        World.Interface.Find<DropDown>("pet-size")!.Index = 7;
        Click("apply");
        Assert.Empty(SaveGame.Instance.newJSON.jsonConfig.pets);

        World.Interface.Find<DropDown>("pet-size")!.Index = 6;
        Click("coat-1");
        Click("apply");
        Assert.Equal(new Pet("BEE_B", "", 20), Assert.Single(PetOwner.Chosen()));
        Click("reset-2");
        Assert.Empty(PetOwner.Chosen());
    }

    [Fact]
    public void A_pet_keeps_its_new_name_without_the_Enter_key()
    {
        AllStaticMemberVariable.basicUser = new BasicUser { userName = "Mika" };
        _game.Web.Replies["func_getBasicInformationV3_EGGS"] = """0†{"eggPets":[{"id":7,"asset_id":"640","pet_name":"Bee","pet_size":5}]}""";
        _game.Web.Replies["updatePetName"] = "OK†It is called Mochi now†Mochi";
        Open(AllStaticMemberVariable.GAME_SET.QZ);
        World.Interface.Find<Tabs>()!.Index = 1;
        Assert.True(World.RunUntil(() => World.Interface.Find("pet-name-7") is not null));
        var name = World.Interface.Find<TextField>("pet-name-7")!;
        World.Interface.Focus(name);
        name.Text = "Mochi";
        // Taking the focus away is the only thing here that submits the new name.
        World.Interface.Focus(null);
        Assert.True(World.RunUntil(() => AllStaticMemberVariable.eggPets[0].pet_name == "Mochi"));
        Assert.Equal("Mochi", Assert.Single(_game.Web.Requests, static a => a["func"] == "updatePetName")["petName"]);
    }

    [Fact]
    public void A_player_alone_has_all_hatched_pets_along_unless_they_choose_otherwise()
    {
        AllStaticMemberVariable.GAME = AllStaticMemberVariable.GAME_SET.QZ;
        // Gives ids 1 to 3 the sizes 5, 6 and 7; only id 2 is selected, which is why the count
        // falls from three to one once spawnAllPets is off.
        AllStaticMemberVariable.eggPets = [.. Enumerable.Range(1, 3)
            .Select(static id => new BasicUser.EggPet { id = id, asset_id = "640", pet_name = "Mochi", pet_size = 4 + id, pet_selected = id == 2 ? 1 : 0 })];
        World.Catalogue.AddScene("hall", static scene =>
        {
            scene.Add("Floor").Add<BoxCollider>(static c => (c.Center, c.Size) = (new Vector3(0f, -0.5f, 0f), new Vector3(90f, 1f, 90f)));
            MapEntry.AddTo(scene);
            return [];
        });
        Assert.Equal(3, PetsInHall());
        SaveGame.Instance.newJSON.jsonConfig.spawnAllPets = false;
        Assert.Equal(1, PetsInHall());
    }

    /// <summary>
    /// Enters the hall again on each call, so that the pets appear under the present settings, and
    /// gives them four seconds to do so.
    /// </summary>
    private int PetsInHall()
    {
        World.EnterScene("hall");
        World.Run(4f);
        return Avatar.Own(World)!.Object.Get<PetOwner>()!.Shown.Count;
    }

    /// <summary>
    /// Passes the name as the assertion's message, so that a failure tells which control couldn't
    /// be clicked.
    /// </summary>
    private void Click(string name)
    {
        Assert.True(World.Interface.Click(name), name);
        World.Run(0.1f);
    }

    /// <summary>
    /// Keeps a user whom the test has set before, such as the one with level 9, and creates a plain
    /// one only if there is none.
    /// </summary>
    private void Open(AllStaticMemberVariable.GAME_SET edition)
    {
        AllStaticMemberVariable.GAME = edition;
        AllStaticMemberVariable.basicUser ??= new BasicUser { userName = "Mika" };
        World.Interface.Open<PetsMenu>();
        World.Run(0.5f);
    }
}
