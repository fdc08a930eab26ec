/*
 * Compares the people of the school with the text tables they come from, and with what the running
 * game makes of them: their looks, their place in a saved list, their line-up on the customization
 * screen and what they say. xUnit builds a new instance for each test, so each gets its own game
 * fixture, disposed afterwards. What a person says depends on conditions evaluated by the dialogue
 * manager's Lua scripts, so a changed quest state changes the lines.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Npc;
using Kobura.Game.Story;
using Kobura.Protocol.Texts;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests.Npc;

public sealed class SchoolPeopleTests : IDisposable
{
    private static readonly string[] RequiredFields = ["wears", "skin", "class", "born", "character", "hobby", "place", "known", "says"];

    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Every_person_is_complete_and_wears_existing_things()
    {
        var entries = BuiltIn.Files("girls").SelectMany(static f => TextTable.Parse(BuiltIn.ReadText(f)!).Blocks).ToList();
        SchoolPerson[] all = [.. SchoolPeople.All];
        Assert.NotEmpty(SchoolPeople.Girls);
        // Both sides are sorted, so the order of the files doesn't matter. Only the people's keys
        // are made distinct, so a name that stands twice in the tables fails here.
        Assert.Equal(entries.Select(static e => e.Name).Order(), all.Select(static p => p.Key).Distinct().Order());
        Assert.All(entries, static entry => Assert.All(RequiredFields, field => Assert.NotEqual("", entry[field])));

        // A request for a model that doesn't exist is logged, and gives another model.
        var complaints = new List<string>();
        _game.World.Log.Write = complaints.Add;
        Assert.All(all, person =>
        {
            var worn = _game.World.Create(person.Key).Dress(person.Look).Look;
            Assert.Equal(entries.Single(e => e.Name == person.Key).All("carries").Count(), worn.Accessories.Count);
        });
        Assert.Empty(complaints);
        // Two girls may share a uniform texture or a hair style, but not both.
        Assert.Equal(SchoolPeople.Girls.Count, SchoolPeople.Girls.DistinctBy(static g => (g.Look.uniformTexture_KEY, g.Look.hair_KEY)).Count());
    }

    [Fact]
    public void A_list_of_girls_loses_only_its_empty_entries()
    {
        string mine = SchoolPeople.Girls[2].Key;
        // The list holds null and one girl with nothing but hair of her own. The null goes, the
        // girls it lacks are filled in up to the full count, and the saved girl comes first
        // although she is third among the built-in ones.
        _game.Storage.WriteText(
            AllStaticMemberVariable.PATH.getJSONQuessas(), """{"jsonQuessasList":[null,{"key":"X","outfit":{"keyHair":"MINE"}}]}""".Replace("X", mine));
        _game.World.Create("SaveGame").Add<SaveGame>();
        var girls = SaveGame.Instance.openJSONQuessas().jsonQuessasList;
        Assert.Equal((SchoolPeople.Girls.Count, mine, "MINE"), (girls.Count, girls[0].key, girls[0].outfit.keyHair));
    }

    [Fact]
    public void All_girls_line_up_while_the_player_meets_them()
    {
        var screens = _game.World.Interface;
        screens.Open<GirlsCustomizationSaveManager>();
        int Standing() => SchoolPeople.Girls.Count(g => _game.World.Find(g.Key) is not null);
        Assert.Equal(0, Standing());

        screens.Click("Meet them");
        Assert.Equal(SchoolPeople.Girls.Count, Standing());
        var (girl, line) = (SchoolPeople.Girls[1], screens.Find<Label>("line")!);
        // One click on her name brings one line, in the order of the table, and lines whose
        // condition fails are passed over.
        Assert.All(girl.Lines.Where(static l => l.Holds(DialogueManager.Instance.Lua.Scripts)), said =>
        {
            screens.Click(girl.Name);
            Assert.Equal(said.Text, line.Text);
        });

        screens.Click("Dress up");
        _game.World.Run(0.1f);
        Assert.Equal(0, Standing());
    }

    [Fact]
    public void What_students_say_fits_what_has_happened_in_the_story()
    {
        var katsumi = SchoolPeople.Find("Katsumi Mori")!;
        // Evaluated anew at each call, so the same function shows the lines before and after the
        // quest's state changes.
        string Said() => string.Join(' ', katsumi.Lines.Where(static l => l.Holds(DialogueManager.Instance.Lua.Scripts)).Select(static l => l.Text));
        Assert.Contains("one player short", Said());
        QuestManager.Instance.setQuestSate("School/One Player Short", QuestState.success);
        Assert.DoesNotContain("one player short", Said());
        Assert.Contains("sugar on the ball", Said());
    }

    /// <summary>
    /// A line with an empty condition is the fallback that remains when the story rules out the
    /// others.
    /// </summary>
    [Fact]
    public void Everybody_has_something_to_say_at_any_time() =>
        Assert.All(SchoolPeople.All, static p => Assert.Contains(p.Lines, static l => l.Condition.Length == 0));
}
