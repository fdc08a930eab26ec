/*
 * Offers two ways into a battle with another player: making one with a chosen reward, or joining
 * one by its key. The constructor builds a tile for each reward, and Choose and Mark keep the
 * tiles and the experience field in step with _selectedReward. The page holds only this input;
 * making, joining and going back are handed to TCG_ManagerBattlePvEorPvP.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

/// <summary>Opens a battle for other players, or joins one by its key.</summary>
internal sealed class PlayersPage : CardPage
{
    /// <summary>
    /// Pairs each reward with its tile, so that Mark can find the one to highlight.
    /// </summary>
    private readonly List<(WinReward Reward, Button Button)> _rewards = [];
    /// <summary>
    /// The field limits the input to three ASCII digits, and the range is only a hint. The text is
    /// passed on as typed, so it may be empty.
    /// </summary>
    private readonly TextField _experience = new("10 to 100") { Name = "experience-amount", Width = 130f, MostLetters = 3, Allows = char.IsAsciiDigit };
    private readonly Toggle _covered = new("Hide the hands") { Name = "covered-cards" };
    private readonly TextField _key = new("Battle key") { Name = "battle-key", Grow = 1f, MostLetters = 12 };
    /// <summary>
    /// Starts at the enum's default value, so the tile with that value is highlighted before the
    /// first click.
    /// </summary>
    private WinReward _selectedReward;

    public PlayersPage(TCG_Canvas canvas)
        : base(canvas)
    {
        var mode = TCG_ManagerBattlePvEorPvP.Instance;
        var rewards = new Row { Gap = 10f };
        // Glory can be chosen at any time, while the other two depend on what the manager says is
        // left to win. Each pass has its own reward variable, so every click handler keeps the
        // right one.
        foreach (var (reward, text, icon, isOpen) in ((WinReward, string, string, bool)[])
            [(WinReward.GLORY, "Glory", "crown", true), (WinReward.EXPERIENCE, "Experience", "star", mode.HasExperienceToWin), (WinReward.CARD, "Card", "cards", mode.HasCardToWin)])
        {
            var button = new Button(text, () => Choose(reward), Roles.Tile, icon)
            {
                Name = "reward-" + reward, Grow = 1f, Enabled = isOpen, HasIconAbove = true, IconSize = 34f, Padding = 16f,
            };
            _rewards.Add((reward, button));
            rewards.Children.Add(button);
        }

        _experience.SetSilently("50");
        // Enter in the field and the Join button lead to the same method.
        _key.Entered = mode.OnClick_JoinBattle;
        // Has to follow the loop: with _rewards still empty, no tile would be highlighted.
        Mark();
        Children.Add(Sheet("Play against a player", "people",
            new Row
            {
                Gap = 20f,
                Across = Align.Start,
                Children =
                {
                    new Panel
                    {
                        Role = Roles.Card,
                        Grow = 3f,
                        Children =
                        {
                            new Column
                            {
                                // The button that makes the battle reads the reward, amount and
                                // toggle when it is clicked, so later edits count. The amount is
                                // passed along for every reward, even while its field is disabled.
                                Gap = 14f,
                                Children =
                                {
                                    new Label("Make a battle", Roles.Heading),
                                    new Label("What does the winner get? It is a gift of the school, three times a day. Nobody loses anything.", Roles.Caption) { TextSize = 15f },
                                    rewards,
                                    new SettingRow("Experience", _experience),
                                    _covered,
                                    new Button("Make the battle", () => mode.OnClick_PvP2(
                                        _selectedReward, _experience.Text, _covered.Value), Roles.Primary, "sword")
                                    {
                                        Name = "make-battle",
                                    },
                                },
                            },
                        },
                    },
                    new Panel
                    {
                        Role = Roles.Card,
                        Grow = 2f,
                        Children =
                        {
                            new Column
                            {
                                Gap = 14f,
                                Children =
                                {
                                    new Label("Join a battle", Roles.Heading),
                                    new Label("Click an invitation in the school chat, or write the key that a friend has told you.", Roles.Caption) { TextSize = 15f },
                                    _key,
                                    new Button("Join", () => mode.OnClick_JoinBattle(_key.Text), Roles.Button, "forward") { Name = "join-battle" },
                                },
                            },
                        },
                    },
                },
            },
            new Button("Back", () => mode.Show(TCG_ManagerBattlePvEorPvP.Step.Choice), Roles.Quiet, "back") { Name = "back-to-modes", Anchor = Engine.Anchor.Left }));
    }

    private void Choose(WinReward reward)
    {
        _selectedReward = reward;
        Mark();
    }

    /// <summary>
    /// Derives the whole look from _selectedReward, so it can be called again at any time.
    /// Selecting one tile clears the others, and the amount can be edited only while experience is
    /// the reward.
    /// </summary>
    private void Mark()
    {
        _rewards.ForEach(r => r.Button.Selected = r.Reward == _selectedReward);
        _experience.Enabled = _selectedReward == WinReward.EXPERIENCE;
    }
}
