/*
 * Takes a player through a fashion contest: copying a look, stepping through the looks and flying
 * among them. Open prepares both server answers and goes from the list of contests into the one
 * named "First snow", and the tests go on from there. What is worn is read from the static
 * SaveGame, the rest from the screens and the world.
 */
using System.Text.Json;
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Economy;
using Kobura.Game.Npc;
using Kobura.Game.Social.Contests;
using Kobura.Protocol.Social;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Social;

public sealed class FashionContestTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    private UserInterface Screens => _game.World.Interface;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_copied_look_leaves_out_what_the_player_may_not_wear_and_keeps_the_own_rings()
    {
        // Gives the player an own ring rank that differs from the 6 in the server's answer, so
        // that an overwritten value would be noticed.
        SaveGame.Instance.getKoburasEquipment().RINGS.HIGHEST_RANK = 2;
        Open(ContestState.Finished, new ContestRow
        {
            Looks = [new() { Id = 5, Player = new() { Id = 1, Name = "Ann" }, Look = """{"hat_KEY":"HAT_7","mermaid_KEY":"MERMAID_TAIL"}""" }],
        });
        // The look contains a mermaid tail, but this answer doesn't, and what is worn must follow
        // the answer. Its RINGS (6 and 5) must be ignored: the player keeps 2 and 1.
        _game.Web.Replies["getOutfitSave"] = """OK†{"hat_KEY":"HAT_7","RINGS":{"HIGHEST_RANK":6,"r_ring":5}}""";
        Screens.Click("copy-look");
        _game.World.Run(0.2f);
        var worn = SaveGame.Instance.getKoburasEquipment();
        Assert.Equal(("HAT_7", EquippedKobura.Nothing, 2, 1), (worn.hat_KEY, worn.mermaid_KEY, worn.RINGS.HIGHEST_RANK, worn.RINGS.r_ring));
    }

    [Fact]
    public void A_newcomer_walks_along_the_looks_and_reads_what_voting_needs()
    {
        Open(ContestState.Open, new ContestRow
        {
            Looks = [new() { Id = -1, Sample = "First day" }, new() { Id = -2, Sample = "Art club" }],
            LacksToVote = "Collect 3 loyalty points to vote",
        });
        Screens.Click("look-2");
        // With two looks, "next" goes round from the second to the first and "previous" back
        // again, so the walk must end on "Art club".
        Screens.Click("look-next");
        Screens.Click("look-previous");
        Assert.Equal((false, "Collect 3 loyalty points to vote"), (Screens.Find<Button>("vote")!.Enabled, Screens.Find<Label>("lack")!.Text));
        Assert.Contains(Screens.Find("look")!.Tree(), static w => w is Label { Text: "Art club" });
    }

    [Fact]
    public void A_flight_among_the_looks_hides_the_contest_and_leads_back_to_it()
    {
        Skills.Take(Skill.SharingPhotos);
        _game.World.Create("StartSceneCamera").Add<Camera>();
        Open(ContestState.Open, new ContestRow { Looks = [new() { Id = -1, Sample = "First day" }, new() { Id = -2, Sample = "Art club" }] });
        Screens.Click("look-2");
        Screens.Click("fly");
        _game.World.Run(0.2f);
        // During the flight no screen is on top, and each of the two looks stands in the world as
        // a person.
        Assert.Equal((null, 2), (Screens.Top, _game.World.All<Person>().Count(static p => p.Object.Name.StartsWith("Contest look", StringComparison.Ordinal))));
        Screens.Click("end-flight");
        _game.World.Run(0.2f);
        Assert.Equal((true, null), (Screens.Top is FashionContestManager, _game.World.First<FreeCamera>()));
        // The contest comes back with the look chosen before the flight, not with the first one.
        Assert.True(Screens.Find<Button>("look-2")!.Selected);
    }

    /// <summary>
    /// Both answers are laid down before the screen opens. The first run of the world brings the
    /// list, without which "First snow" could not be clicked; the second brings the looks of that
    /// contest.
    /// </summary>
    private void Open(ContestState state, ContestRow row)
    {
        _game.Web.Replies["getAllFashionContest"] = JsonSerializer.Serialize(new List<ListedContest> { new() { Id = 9, Name = "First snow", State = state } });
        _game.Web.Replies["getFashionGears"] = JsonSerializer.Serialize(row);
        Screens.Open<FashionContestManager>();
        _game.World.Run(0.2f);
        Screens.Layout();
        Screens.Click("First snow");
        _game.World.Run(0.3f);
        Screens.Layout();
    }
}
