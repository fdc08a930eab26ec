/*
 * Shows the two players, the prize and the key of a battle that hasn't begun. The constructor
 * builds all of it from the Terms in TCG_ManagerBattlePvPLoading, or just a spinner while there
 * are none. Nothing here refreshes the page, so changed terms need a new one. The buttons hand
 * their clicks to the same loading object.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Social;
using Kobura.Stage;

namespace Kobura.Game.Cards;

/// <summary>A battle that waits for its second player.</summary>
internal sealed class WaitingPage : CardPage
{
    public WaitingPage(TCG_Canvas canvas)
        : base(canvas)
    {
        var loading = TCG_ManagerBattlePvPLoading.Instance;
        if (loading.Terms is not { } terms)
        {
            Children.Add(Sheet("Battle", "sword", new Spinner { Grow = 1f, Anchor = Engine.Anchor.Center }));
            return;
        }

        var reward = new Label(TextOf(terms)) { Rich = true, TextAlign = Align.Center, Bold = true, Name = "win-reward" };
        var buttons = new Row { Gap = 12f, Anchor = Engine.Anchor.Center };
        // The player who opened the battle can invite others, the other player can accept it. Both
        // get the button that calls it off, under a different label.
        if (terms.isMine)
        {
            var invite = new Button("Invite the whole school", null, Roles.Primary, "chat") { Name = "post-invite" };
            // Set after the button is made, because the handler passes the button itself on, and a
            // variable can't be used in its own initializer.
            invite.Clicked = () => loading.OnClick_PostInvite(canvas, invite);
            buttons.Children.Add(invite);
        }
        else
        {
            var accept = new Button("Accept the battle", null, Roles.Primary, "sword") { Name = "accept-battle" };
            accept.Clicked = () => loading.OnClick_AcceptFight(canvas, accept);
            buttons.Children.Add(accept);
        }

        var cancel = new Button(terms.isMine ? "Cancel" : "Not now", null, Roles.Button, "close") { Name = "cancel-battle" };
        cancel.Clicked = () => loading.OnClick_CancelFight(canvas, cancel);
        buttons.Children.Add(cancel);
        Children.Add(Sheet("Battle", "sword",
            new Row
            {
                Gap = 30f,
                Anchor = Engine.Anchor.Center,
                Margin = new Edges(0f, 30f, 0f, 10f),
                Children =
                {
                    Player(terms.player_mine, terms.user_name_mine, terms.level_mine),
                    new Column
                    {
                        Gap = 10f, Across = Align.Center, Width = 230f,
                        Children = { new Icon("sword", 64f), reward, new Label(Dates.Read(terms.date), Roles.Caption) { Verbatim = true } },
                    },
                    Player(terms.player_their, terms.user_name_their, terms.level_their),
                },
            },
            new Label(terms.isMine
                ? "Close the cards if you like: the board opens by itself when somebody accepts."
                : "Accept, and the board opens.", Roles.Caption)
            {
                TextAlign = Align.Center, TextSize = 15f,
            },
            new Row
            {
                Gap = 10f,
                Anchor = Engine.Anchor.Center,
                Children =
                {
                    new Label("Battle key"),
                    new Label(loading.ShareKey, Roles.Title) { Verbatim = true, Name = "share-key" },
                    new Button("", () => Copy(loading.ShareKey), Roles.Quiet, "copy") { Name = "copy-key", Tip = "Copy" },
                },
            },
            buttons));
    }

    /// <summary>
    /// The reward comes as the name of a WinReward member. "EXPERIENCE" with an amount of 50 reads
    /// "For experience: 50"; a text that is neither of the two names, even an empty one, counts as
    /// a battle for the glory.
    /// </summary>
    private static string TextOf(TCG_JSONPvP terms) => terms.win_reward switch
    {
        nameof(WinReward.EXPERIENCE) => $"For experience: {terms.exp_amount}",
        nameof(WinReward.CARD) => "For a card",
        _ => "For the glory",
    };

    /// <summary>
    /// Draws one side of the battle. A null player is a seat still free: a spinner takes the
    /// picture's place and a question the name's, whatever name holds.
    /// </summary>
    private static Panel Player(ListedPlayer? player, string name, string level) => new()
    {
        Role = Roles.Card,
        Width = 240f,
        Height = 240f,
        Children =
        {
            new Column
            {
                // Both sides get the same three children, so they line up: an empty level becomes
                // a blank label instead of none. Verbatim is set for a player's name, but not for
                // the game's own question.
                Gap = 10f,
                Anchor = Engine.Anchor.Center,
                Across = Align.Center,
                Children =
                {
                    player is null ? new Spinner { Width = 96f, Height = 96f } : PlayerPictures.PictureOf(player, 110f),
                    new Label(player is null ? "Who will it be?" : name) { Verbatim = player is not null, Bold = true, Wrap = false, TextAlign = Align.Center, LeastTextScale = 0.7f },
                    new Label(level.Length > 0 ? $"Level {level}" : " ", Roles.Caption),
                },
            },
        },
    };

    /// <summary>
    /// The button reads the key when it is clicked, while the label beside it keeps the one from
    /// when the page was built.
    /// </summary>
    private void Copy(string key)
    {
        Canvas.Interface.Clipboard.Text = key;
        Canvas.Interface.Notice("Copied");
    }
}
