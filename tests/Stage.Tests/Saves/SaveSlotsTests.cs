/*
 * Checks how moments of the story are stored in named slots and how one of them is taken into the
 * running game. The slots and SaveGame.Instance are given no storage here; they work on the one
 * that the fixture sets up, so the fixture has to exist first. The last two tests cover which
 * typed names are accepted.
 */
using Kobura.Stage.Saves;
using Xunit;

namespace Kobura.GameTests;

public sealed class SaveSlotsTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_slot_gives_back_what_was_stored_and_nothing_when_damaged(bool enciphered)
    {
        var slots = new SaveSlots<JSONStoryMode>("storymode-safes", enciphered);
        slots.Save("b", new JSONStoryMode { reputation = 3 });
        slots.Save("a", new JSONStoryMode { reputation = 7 });
        // The names come back sorted, although "b" was saved first.
        Assert.Equal(["a", "b"], slots.Names);
        // The search ignores case and returns the name as it was stored.
        Assert.Equal("b", slots.Find("B"));
        Assert.Equal(7, slots.Load("a")!.reputation);

        // The slot's file is overwritten behind its back. Damaged and missing slots both load as
        // null, but the damaged one remains in the list of names.
        _game.Storage.WriteText("storymode-safes/a", "scrambled");
        Assert.Null(slots.Load("a"));
        Assert.Null(slots.Load("c"));
        slots.Delete("b");
        Assert.Equal(["a"], slots.Names);
    }

    [Fact]
    public void Loading_another_moment_of_the_story_keeps_discoveries_and_identity_cards()
    {
        var save = SaveGame.Instance;
        save.newJSON.jsonStoryMode = new JSONStoryMode
        {
            firstTimeAccomplished = ["Gym Key"], discoveryList = ["Building B4†2", "Snow/Inn"], storymodeScannedIdentityCards = ["Ran Ima"], reputation = 30,
        };
        save.setKoburasStorymode(new JSONStoryMode { discoveryList = ["Building B4†1"], storymodeScannedIdentityCards = ["Aiko Koe"], reputation = 12 });
        var story = save.newJSON.jsonStoryMode;
        // Both lists know Building B4, and the loaded entry wins over the current †2. Snow/Inn is
        // known only to the current game and is kept.
        Assert.Equal(["Building B4†1", "Snow/Inn"], story.discoveryList);
        Assert.Equal(["Ran Ima", "Aiko Koe"], story.storymodeScannedIdentityCards);
        // Reputation and accomplished quests are not merged: they come from the loaded moment
        // alone.
        Assert.Equal((12, false), (story.reputation, story.firstTimeAccomplishedQuest("Gym Key")));

        Assert.True(save.TryAddDiscovery("Snow/Hill"));
        // Loading reads the save again. The discovery is still known afterwards, so adding it must
        // have stored it.
        save.Load();
        Assert.False(save.TryAddDiscovery("Snow/Hill"));
    }

    /// <summary>
    /// Characters unfit for a file become underscores and a final dot is dropped; a name with
    /// nothing left gives null.
    /// </summary>
    [Theory]
    [InlineData("a:b/c", "a_b_c")]
    [InlineData("Ferien.", "Ferien")]
    [InlineData("..", null)]
    [InlineData("  ", null)]
    public void Typed_names_become_safe_file_names(string typed, string? file) =>
        Assert.Equal(file, SaveSlots<JSONStoryMode>.FileName(typed));

    /// <summary>
    /// Here nothing is replaced: a name that would need a change is refused as a whole.
    /// </summary>
    [Theory]
    [InlineData("Camp 2", true)]
    [InlineData("../x", false)]
    [InlineData("..", false)]
    [InlineData("a#b", false)]
    [InlineData("a†b", false)]
    public void Names_that_others_read_stay_as_typed_or_are_refused(string typed, bool isName) => Assert.Equal(isName, SaveSlots<JSONStoryMode>.IsName(typed));
}
