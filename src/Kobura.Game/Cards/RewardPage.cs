/*
 * Shows how a battle ended and lets the player collect what it earned. The constructor picks one
 * of four contents from TCG_ManagerBattleReward: a failure, a text for player battles, a spinner,
 * or the experience bars. Collect sets a flag on that manager, and from then on Follow moves the
 * bars forward each time it is called. Because the flag lives in the manager, a page built after
 * collecting starts with finished bars and the button to play again.
 */
using Kobura.Engine;
using Kobura.Protocol.Cards;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Cards;

internal sealed class RewardPage : CardPage
{
    private readonly TCG_ManagerBattleReward _reward = TCG_ManagerBattleReward.Instance;
    private readonly ProgressBar _progress = new() { Height = 18f, Name = "level-bar" };
    private readonly Label _text = new("", Roles.Caption) { Verbatim = true, TextAlign = Align.Center, Name = "experience" };
    private readonly Label _levelUp = new("Level up!", Roles.Heading) { TextAlign = Align.Center, Opacity = 0f, Name = "level-up", Color = Color.FromHex("#E08A00") };
    /// <summary>
    /// Set together with _bars, and only when a reward with experience has arrived. A null here
    /// therefore means that there is nothing to collect.
    /// </summary>
    private readonly GainBar? _bar;
    private readonly RarityBars? _bars;
    private readonly Button _again = new("Play again", null, Roles.Primary, "sword") { Name = "play-again" };
    private readonly Button _collect = new("Collect", null, Roles.Primary, "sparkle") { Name = "collect-reward" };

    public RewardPage(TCG_Canvas canvas)
        : base(canvas)
    {
        // Outcome must be set before this page is built; a null would throw here.
        var column = new Column { Gap = 16f, Children = { new Label(TitleOf(_reward.Outcome!.Value), Roles.Display) { TextAlign = Align.Center, Name = "outcome" } } };
        // The points appear only for a full board, so a battle that ended early has no score line.
        if (TCG_ManagerBattle.Instance is { Board: { IsFull: true } board } battle)
        {
            column.Children.Add(
                new Label($"{TranslationManager.SignText(battle.TheirName)} {board.TheirPoints} : {board.MyPoints} {TranslationManager.SignText(battle.MyName)}")
                {
                    Verbatim = true, Wrap = false, TextAlign = Align.Center, Name = "points",
                });
        }

        // The order matters: a failure hides everything else, and a battle between players shows
        // its text and never reaches the bars.
        if (_reward.HasFailed)
        {
            column.Children.Add(BlankState.Failed("The server can't be reached. Your reward isn't lost.", _reward.AskAgain));
        }
        else if (_reward.IsForPlayers)
        {
            column.Children.Add(_reward.Text.Length == 0
                ? new Spinner { Anchor = Engine.Anchor.Center }
                : new Label(_reward.Text, Roles.Heading) { TextAlign = Align.Center, Name = "pvp-reward" });
        }
        else if (_reward.Reward is not { } got)
        {
            column.Children.Add(new Spinner { Anchor = Engine.Anchor.Center });
        }
        else
        {
            _bar = new GainBar(got.experiences, got.experiences_gained, got.experiences_limit);
            _bars = new RarityBars(canvas, got);
            // Fills the bar with the old experience at once, since Follow leaves it alone until
            // the reward is collected.
            _bar.ShowIn(_progress, _text);
            column.Children.Add(
            [
                new Row
                {
                    Gap = 16f,
                    Anchor = Engine.Anchor.Center,
                    Children =
                    {
                        new Label($"Level {got.currentLevel}", Roles.Heading), new Column { Gap = 3f, Width = 420f, Children = { _progress, _text } },
                        new Label($"+{got.experiences_gained} Exp") { Bold = true }, _levelUp,
                    },
                },
                Opened(got),
                _bars,
            ]);
        }

        _collect.Clicked = Collect;
        _collect.Visible = _bar is not null && !_reward.collect;
        _again.Visible = _bar is not null && _reward.collect;
        _again.Clicked = _reward.PlayAgain;
        column.Children.Add(
            new Row
            {
                Gap = 12f,
                Anchor = Engine.Anchor.Center,
                Children =
                {
                    _collect, _again,
                    new Button("Go on", _reward.OnClick_Hide, _reward.IsForPlayers ? Roles.Primary : Roles.Button, "forward") { Name = "hide-reward" },
                },
            });
        Children.Add(new Panel { Anchor = Engine.Anchor.Center, Width = 1060f, Padding = new Edges(30f, 24f), Children = { column } });
        // Confetti needs a win, something to show and a reward that isn't collected yet, so it
        // doesn't fall again when the page is rebuilt after collecting.
        if (!_reward.collect && !_reward.HasFailed && (_bar is not null || _reward.Text.Length > 0)
            && _reward.Outcome is GameOverStatus.PLAYER_WON or GameOverStatus.PLAYER_PVP_WON)
        {
            Children.Add(new Confetti());
        }

        // Already collected, so the bars jump to their end instead of counting up a second time.
        if (_reward.collect)
        {
            _bar?.Finish();
            _bars?.Collect(atOnce: true);
        }
    }

    public override bool HidesMenu => true;

    public override void Follow()
    {
        // Until the player collects, the bars rest at the values from before the battle.
        if (!_reward.collect || _bar is null)
        {
            return;
        }

        float seconds = World.Time.RealDelta;
        _bar.Follow(seconds);
        _bar.ShowIn(_progress, _text);
        // Appears when the counting number reaches the limit, not at the start of the count.
        _levelUp.Opacity = _bar.IsFull ? 1f : 0f;
        _bars!.Follow(seconds);
    }

    /// <summary>
    /// Names the opponents that a level gained in this battle has opened, or gives null when there
    /// are none.
    /// </summary>
    private static Label? Opened(TCG_JSONReward got)
    {
        // currentLevel already includes the gain. With 80 experience, 30 gained and a limit of 100
        // at level 5, the level before was 4, so opponents of level 5 are named. Without reaching
        // the limit both levels are equal and the filter lets nobody through.
        int before = got.experiences + got.experiences_gained >= got.experiences_limit ? got.currentLevel - 1 : got.currentLevel;
        string names = string.Join(", ", CardOpponent.All.Where(o => o.Level > before && o.Level <= got.currentLevel).Select(static o => o.Name));
        return names.Length == 0 ? null : new Label($"New opponents: \"{names}\"") { TextAlign = Align.Center, Bold = true, Name = "new-opponents" };
    }

    /// <summary>
    /// An outcome without a case of its own reads as a draw once the manager has a text, and as
    /// dots while it has none.
    /// </summary>
    private static string TitleOf(GameOverStatus outcome) => outcome switch
    {
        GameOverStatus.PLAYER_WON or GameOverStatus.PLAYER_PVP_WON => "You won!",
        GameOverStatus.AI_WON or GameOverStatus.PLAYER_PVP_LOSE => "You lost",
        GameOverStatus.DRAW => "A draw",
        _ => TCG_ManagerBattleReward.Instance.Text.Length > 0 ? "A draw" : ". . .",
    };

    /// <summary>
    /// Setting the flag is what lets Follow move the bars. The button is visible only when _bar
    /// exists, and _bars is created with it, so it can't be null here.
    /// </summary>
    private void Collect()
    {
        (_reward.collect, _collect.Visible, _again.Visible) = (true, false, true);
        TCG_Manager.doCollectExpSound();
        _bars!.Collect();
    }
}
