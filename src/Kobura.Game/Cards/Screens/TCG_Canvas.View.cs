/*
 * Builds the fixed frame of the card screen: a menu with the player's summary, the page buttons
 * and Close, next to an area for the current page. Build runs first and fills the fields that the
 * rest of the class works with. ShowPage later swaps the content of _content and uses _buttons to
 * mark the open page, while ShowPlayer redraws the summary from the account.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Social;

namespace Kobura.Game.Cards;

public sealed partial class TCG_Canvas
{
    private const float MenuWidth = 212f;

    private static readonly (MenuPage Page, string Title, string Icon)[] Pages =
    [
        (MenuPage.Battle, "Battle", "sword"), (MenuPage.Shop, "Cards", "cards"), (MenuPage.Booster, "Booster", "gift"), (MenuPage.Trade, "Trade", "friendship"),
        (MenuPage.Account, "Account", "person"), (MenuPage.Stats, "Statistics", "list"), (MenuPage.Settings, "Settings", "settings"), (MenuPage.Tutorial, "Tutorial", "question"),
    ];

    private readonly List<(MenuPage Page, Button Button)> _buttons = [];
    private readonly Widget _content = new() { Grow = 1f };
    private readonly Column _player = new() { Gap = 6f, Across = Align.Center };
    /// <summary>
    /// Null until Build has run, as is _cloth, so ShowPage and ApplyTheme may only be called after
    /// that.
    /// </summary>
    private Panel _menu = null!;
    private CardCloth _cloth = null!;

    protected override Widget Build()
    {
        var entries = new Column { Gap = 2f };
        // The loop variables are new in each pass, so each button's action keeps its own page.
        foreach (var (page, title, icon) in Pages)
        {
            var button = new Button(title, () => Open(page), Roles.Quiet, icon) { Name = "cards-" + page, TextAlign = Align.Start };
            _buttons.Add((page, button));
            entries.Children.Add(button);
        }

        // The empty widget that grows takes the spare height and so pushes Close to the lower end
        // of the menu.
        _menu = new Panel
        {
            Width = MenuWidth,
            Padding = 12f,
            Children =
            {
                new Column
                {
                    Gap = 10f,
                    Children =
                    {
                        _player,
                        entries,
                        new Widget { Grow = 1f },
                        new Button("Close", OnBack, Roles.Button, "close") { Name = "close-cards", IsSecondary = true },
                    },
                },
            },
        };
        _cloth = new CardCloth { Children = { new Row { Gap = 16f, Across = Align.Stretch, Margin = 16f, Children = { _menu, _content } } } };
        return _cloth;
    }

    internal void ShowPlayer()
    {
        // Without an account the column keeps what it showed before.
        if (TCG_Manager.Instance.Account is not { } account)
        {
            return;
        }

        // The cast to float comes before the division, so 30 of 120 gives 0.25 and not 0. A limit
        // of 0 is raised to 1 to avoid dividing by zero.
        _player.Children.Set(
        [
            account.player is { } player ? PlayerPictures.PictureOf(player, 76f) : null,
            new Label(account.user_name_styled) { Verbatim = true, Bold = true, Wrap = false, LeastTextScale = 0.7f, TextAlign = Align.Center },
            new Label($"Level {account.level.ToString(CultureInfo.InvariantCulture)}", Roles.Caption) { TextAlign = Align.Center },
            new ProgressBar
            {
                Width = 150f,
                Value = (float)account.experiences / Math.Max(1, account.experiences_limit),
                Tip = $"{account.experiences}/{account.experiences_limit}",
            },
        ]);
    }
}
