/*
 * Keeps a small window in the corner of the start menu in step with the gifts that Figure reports
 * as ready. OnStart attaches it to the menu and wires the buttons; OnFrame decides whether it is
 * visible and rebuilds the icons. Collecting is left to GiftClaims, after which the shorter list
 * of ready gifts hides the window.
 */
using Kobura.Engine;
using Kobura.Game.Start;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

/// <summary>Shows waiting gifts in the start menu and collects them. After it is closed, it opens again with the next gift.</summary>
public sealed class GiftWindow : Component
{
    private readonly Row _gifts = new() { Gap = 16f, Along = Align.Center };
    private readonly Button _collect = new("Collect", null, Roles.Primary, "gift") { Name = "collect-gifts" };
    private readonly Button _close = new("", null, Roles.Quiet, "close") { Name = "gifts-later", Tip = "Later", Padding = 8f, IsSecondary = true };
    private readonly Panel _window;
    private IReadOnlyList<GiftKind> _shown = [];

    /// <summary>
    /// How many ready gifts the player has put off. The window shows only when there are more than
    /// that.
    /// </summary>
    private int _dismissedCount;

    public GiftWindow() => _window = new Panel
    {
        Name = "gifts",
        Anchor = Anchor.TopRight,
        Margin = 24f,
        Padding = 18f,
        Visible = false,
        IsAvoidedByNotices = true,
        Children =
        {
            new Column
            {
                Gap = 12f,
                Children =
                {
                    new Row { Gap = 8f, Across = Align.Center, Children = { new Label("Gifts for you", Roles.Heading) { Grow = 1f }, _close } }, _gifts, _collect,
                },
            },
        },
    };

    protected override void OnStart()
    {
        // Without a start menu the window is never attached and its buttons get no action.
        if (World.Interface.Screen<StartMenu>() is not { } menu)
        {
            return;
        }

        menu.Root.Children.Add(_window);
        _collect.Clicked = () => GiftClaims.Collect(menu, _collect);
        _close.Clicked = () =>
        {
            AudioManagerArchive.Instance.playAudioClickVW();
            _dismissedCount = _shown.Count;
        };
    }

    protected override void OnFrame(float seconds)
    {
        var ready = World.Get<Figure>().ReadyGifts;
        // Lowers the count when gifts have been collected elsewhere. With 2 put off and 1
        // collected it falls to 1, so the next gift makes 2 > 1 and opens the window again.
        _dismissedCount = Math.Min(_dismissedCount, ready.Count);
        _window.Visible = ready.Count > _dismissedCount && World.Interface.Screen<SideMenu>() is null;
        // Figure makes a new list at each check, so the contents are compared. Comparing
        // references would rebuild the icons twice a second.
        if (!ready.SequenceEqual(_shown))
        {
            _shown = ready;
            _gifts.Children.Set([.. ready.Select(static gift => new Column
            {
                Gap = 4f,
                Across = Align.Center,
                Children =
                {
                    new Icon(gift.Icon, 40f) { Color = Color.Lerp(Color.FromHex(gift.Color), Color.FromHex("#5A3F66"), 0.35f) },
                    new Label(gift.Title, Roles.Caption) { Wrap = false },
                },
            })]);
        }
    }
}
