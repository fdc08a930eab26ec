/*
 * Plays through the egg and pet requests on the running test server and checks the replies, which
 * are texts split at "†" or JSON. Each of these tests makes its own player and sends the device
 * string from NewPlayer with its requests, taking ids out of one reply for use in the next. The
 * test of long names needs no server and calls PetNames directly. Where an egg depends on time,
 * the test changes the database between two requests instead of waiting.
 */
using System.Text.Json;
using Kobura.Server.Data;
using Kobura.Server.Pets;
using Kobura.Server.Social;
using Microsoft.EntityFrameworkCore;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

public sealed class PetTests(WebFixture web) : IClassFixture<WebFixture>
{
    [Fact(Timeout = 10_000)]
    public async Task Very_long_names_are_refused_quickly()
    {
        // That is 46,402 characters: 1 + 3,900 × 6 + 23,000 + 1.
        string endless = "a" + string.Concat(Enumerable.Repeat("<mark>", 3900)) + new string('!', 23_000) + " ";
        var names = new PetNames(new Wording());
        for (int i = 0; i < 50; i++)
        {
            // Clean is synchronous, so it runs on a pool thread: the test can then be ended at its
            // time limit while Clean is still busy.
            Assert.Equal("", await Task.Run(() => names.Clean(endless), TestContext.Current.CancellationToken));
        }
    }

    [Fact]
    public async Task The_first_egg_hatches_and_its_pet_follows_until_it_is_let_go()
    {
        string device = await web.NewPlayer();
        var nest = await Nest(device);
        Assert.Equal(0, nest.GetProperty("eggDelReady").GetInt32());
        var egg = nest.GetProperty("jsonEggs")[0];
        string id = $"{egg.GetProperty("id").GetInt32()}";
        Assert.Equal((1, 1), (egg.GetProperty("idForMe").GetInt32(), egg.GetProperty("egg_ready").GetInt32()));
        Assert.StartsWith("OK†", await web.Ask(device, "updateEgg", ("eggId", id), ("typeOfUpdate", "NUTRITION")));
        Assert.StartsWith("FAIL†", await web.Ask(device, "updateEgg", ("eggId", id), ("typeOfUpdate", "LOVE")));
        // This has to come before the owner hatches the egg, because afterwards the egg is gone
        // and the refusal would prove nothing about ownership.
        Assert.StartsWith("FAIL†", await web.Ask(await web.NewPlayer(), "hatchEgg", ("eggId", id)));

        string[] hatched = (await web.Ask(device, "hatchEgg", ("eggId", id))).Split('†');
        Assert.Equal(("OK", "6"), (hatched[0], hatched[3]));
        Assert.Equal(0, (await Nest(device)).GetProperty("jsonEggs").GetArrayLength());
        var pet = (await Pets(device))[0];
        string petId = $"{pet.GetProperty("id").GetInt32()}";
        // The list has 20 entries although the player has hatched a single pet, so its length says
        // nothing about the number of pets.
        Assert.Equal((hatched[5], 20), (pet.GetProperty("asset_id").GetString(), (await Pets(device)).GetArrayLength()));

        Assert.StartsWith("FAIL†", await web.Ask(device, "updatePetName", ("petid", petId), ("petName", "fucker")));
        Assert.StartsWith("OK†", await web.Ask(device, "updatePetName", ("petid", petId), ("petName", "Mochi")));
        Assert.EndsWith("†1", await web.Ask(device, "choosePet", ("petid", petId)));
        var known = (await web.Profile(device)).GetProperty("eggPets")[0];
        Assert.Equal(("Mochi", 1), (known.GetProperty("pet_name").GetString(), known.GetProperty("pet_selected").GetInt32()));

        Assert.StartsWith("OK†", await web.Ask(device, "letGoPet", ("petid", petId)));
        // A pet that was let go keeps its entry, now with size 0, which is why index 0 is still
        // valid here.
        Assert.Equal(0, (await Pets(device))[0].GetProperty("pet_size").GetInt32());
        Assert.Contains("Mochi", await web.Ask(device, "getPetSummary"));
    }

    [Fact]
    public async Task Eggs_come_after_a_time_or_for_reading_a_tip_and_a_nest_holds_ten()
    {
        string device = await web.NewPlayer();
        await Nest(device);
        Assert.StartsWith("FAIL†", await web.Ask(device, "claimEgg", ("skipTimer", "0")));
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal("OK", (await web.Ask(device, "claimEgg", ("skipTimer", "1"))).Split('†')[0]);
        }

        Assert.StartsWith("FAIL†", await web.Ask(device, "claimEgg", ("skipTimer", "1")));
        string name = await web.Name(device);
        for (int i = 0; i < 7; i++)
        {
            // A new scope in each round gives a new context, which reads the nest as the server's
            // last claim left it.
            using var scope = web.Server.Services.CreateScope();
            var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
            long me = await db.Players.Where(p => p.Name == name).Select(static p => p.Id).SingleAsync(TestContext.Current.CancellationToken);
            (await db.Set<Nest>().SingleAsync(n => n.PlayerId == me, TestContext.Current.CancellationToken)).NextEgg = DateTime.UtcNow;
            await db.SaveChangesAsync(TestContext.Current.CancellationToken);
            // The first egg and three for tips make four; rounds 0 to 5 bring the nest to ten, and
            // round 6 is refused though its time has come.
            Assert.Equal(i < 6 ? "OK" : "LIMIT_REACHED", (await web.Ask(device, "claimEgg", ("skipTimer", "0"))).Split('†')[0]);
        }
    }

    private async Task<JsonElement> Nest(string device) => JsonDocument.Parse(await web.Ask(device, "getEggs")).RootElement;

    private async Task<JsonElement> Pets(string device) =>
        JsonDocument.Parse((await web.Ask(device, "func_getBasicInformationV3_EGGS")).Split('†')[1]).RootElement.GetProperty("eggPets");
}
