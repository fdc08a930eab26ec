using Kobura.Engine;
using Kobura.Game.Interface;
using Xunit;

namespace Kobura.GameTests.Interface;

public sealed class DialogTests : IDisposable
{
    private readonly GameFixture _game = new(new Catalogue(typeof(MyNotifications).Assembly));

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
        screens.Type("Winter ");
        screens.Press(Key.Enter);
        Open();
        screens.Press(Key.Escape);
        Assert.Equal(["Winter", "cancelled"], answers);
        Assert.Null(screens.Screen<AIUseGenericDialogInputMicro>());

        void Open() => screens.Open<AIUseGenericDialogInputMicro>(
            d => d.setText("Cancel", "Save", "Name it", "", answers.Add, () => answers.Add("cancelled")));
    }

    [Fact]
    public void One_ordinary_pop_up_shows_beside_lasting_ones()
    {
        var popups = MyNotifications.Instance;
        popups.pushMyNotificationNeverHide("Offline", "You play alone.", 10f, "MEDIUM");
        popups.pushMyNotification("First", "", 3f, "SMALL");
        popups.pushMyNotification("Second", "", 3f, "SMALL");
        Assert.Equal(["Offline", "Second"], Shown());
        popups.pushMyNotification("Third", "", 3f, "small");
        Assert.Equal(["Offline"], Shown());
        _game.World.Run(10.1f);
        Assert.Empty(Shown());
    }

    private IEnumerable<string> Shown() => _game.World.Interface.Find("notifications")!.Children.Select(static c => c.Name);
}
