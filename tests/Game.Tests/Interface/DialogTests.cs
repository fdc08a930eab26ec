/*
 * Checks that the input dialog accepts only a text with visible characters and reports cancelling
 * separately. Both callbacks write to one list, which shows their order and that neither ran
 * twice.
 */
using Kobura.Engine;
using Kobura.Game;
using Kobura.Stage.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class DialogTests : IDisposable
{
    private readonly GameFixture _game = new(GameComposition.Catalogue());

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_text_is_asked_for_until_there_is_one()
    {
        var screens = _game.World.Interface;
        List<string> answers = [];
        Open();
        Assert.False(screens.Find("yes")!.Enabled);
        screens.Type("  ");
        screens.Press(Key.Enter);
        Assert.Empty(answers);
        // The field now holds "  Winter ", and the answer arrives as "Winter", without the outer
        // spaces.
        screens.Type("Winter ");
        screens.Press(Key.Enter);
        Open();
        screens.Press(Key.Escape);
        Assert.Equal(["Winter", "cancelled"], answers);
        Assert.Null(screens.Screen<AIUseGenericDialogInputMicro>());

        void Open() => screens.Open<AIUseGenericDialogInputMicro>(
            d => d.setText("Cancel", "Save", "Name it", "", answers.Add, () => answers.Add("cancelled")));
    }
}
