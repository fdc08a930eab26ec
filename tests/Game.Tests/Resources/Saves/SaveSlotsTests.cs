/*
 * Checks save slots kept as named files in a storage folder: a round trip with and without
 * enciphering, damaged and missing slots, and the file name made from a typed one. xUnit builds a
 * new instance for each case, so no slot passes from one case to the next.
 */
using Kobura.Game.Resources.Saves;
using Xunit;

namespace Kobura.GameTests.Resources.Saves;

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
        // Saved after "b" but expected before it, so Names doesn't follow the order of saving.
        slots.Save("a", new JSONStoryMode { reputation = 7 });
        Assert.Equal(["a", "b"], slots.Names);
        Assert.Equal("b", slots.Find("B"));
        Assert.Equal(7, slots.Load("a")!.reputation);

        _game.Storage.WriteText("storymode-safes/a", "scrambled");
        Assert.Null(slots.Load("a"));
        Assert.Null(slots.Load("c"));
        slots.Delete("b");
        Assert.Equal(["a"], slots.Names);
    }

    [Theory]
    [InlineData("a:b/c", "a_b_c")]
    [InlineData("Ferien.", "Ferien")]
    [InlineData("..", null)]
    [InlineData("  ", null)]
    public void Typed_names_become_safe_file_names(string typed, string? file) =>
        Assert.Equal(file, SaveSlots<JSONStoryMode>.FileName(typed));
}
