/*
 * Keeps the on-screen state of party games up to date and opens the game chooser. On each frame it
 * looks up the map's GameField, prepares it once, then fills the round panel, the count over
 * closed eyes and the lobby line, each under its own condition. Visibility is settled first,
 * because the texts, the map HUD's place name and the sideways shifts depend on it. The Games key
 * and the clock button both lead to Choose.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;

namespace Kobura.Game.Minigames;

[PartOf(Home.Map)]
public sealed partial class GameStatus : Screen
{
    private static readonly (string, string)[] Keys = [("Games", "Party games")];
    private static readonly (string, string)[] RunKeys = [("Run", "Run")];
    private static readonly (string, string)[] JumpKeys = [("Run", "Run"), ("Jump", "Jump")];

    /// <summary>
    /// The order of the cases matters: a game that needs both jumps and speed has to match
    /// NeedsJumps first, and JumpKeys names Run as well. The last case covers a map without a field
    /// and games that need neither.
    /// </summary>
    [Listed(Order = 11)]
    private static readonly KeyHints Hints = new(static avatar => avatar.World.First<GameField>() switch
    {
        { OwnRound: null } => Keys,
        { OwnRound.Game.NeedsJumps: true } => JumpKeys,
        { OwnRound.Game.NeedsSpeed: true } => RunKeys,
        _ => null,
    });

    [Listed(Order = 50)]
    private static readonly ClockButton Button = new("games",
        static world => world.First<GameField>() is null ? null : new("dice", "Party games"), static world => world.Interface.Screen<GameStatus>()?.Choose());

    private bool _isPrepared;
    private float _secondsSinceCount;

    public override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>
    /// Includes the shift, so the rectangle is where the panel is drawn and not where its layout
    /// puts it.
    /// </summary>
    internal Rect? Covered => _panel.Visible ? _panel.Area.Moved(_panel.Shift) : null;

    protected override void OnFrame(float seconds)
    {
        var field = World.First<GameField>();
        if (!_isPrepared && field is not null)
        {
            _isPrepared = true;
            field.Prepare();
        }

        var round = field?.OwnRound;
        bool isWhole = Interface.Screen<MapHud>() is { IsWhole: true };
        _panel.Visible = round?.Player is not null && isWhole;

        // The phone hides the panel, but not the closed eyes.
        _closedEyes.Visible = round is { Player: not null, SeesNothing: true };
        if (_closedEyes.Visible)
        {
            ShowCount(round!.CountedTo, seconds);
        }

        if (_panel.Visible)
        {
            _title.Text = round!.Score.Length > 0 ? round.Score : round.Game.Title;
            _hint.Text = round.CountdownNumber > 0 ? $"{round.CountdownNumber}" : round.HasBegun ? round.Hint : "Get ready";
            _hint.Color = round.HintColor;
            _left.Text = round.TimeLeft;
        }

        _lobby.Visible = isWhole && field?.IsInLobby == true && Interface.Top is null;
        if (_lobby.Visible)
        {
            // The first match wins: a round still running hides the rest time, and the rest time
            // hides the invitation to start.
            _lobby.Text = field!.NextToEnd is { } others ? $"In the lobby: others still play ({others.TimeLeft})"
                : field.RestSecondsLeft > 0f ? field.RestText
                : field.Games is [var only] ? $"In the lobby: start {TranslationManager.Instance.Translate(only.Title)}" : "In the lobby: choose a game";
        }

        Interface.Screen<MapHud>()?.CanShowPlace = !_panel.Visible && !_lobby.Visible;
        _panel.Shift = BesideClock(_panel);
        _lobby.Shift = BesideClock(_lobby);
        if (World.Input.WasPressed("Games"))
        {
            Choose();
        }
    }

    private void ShowCount(int now, float seconds)
    {
        // The time counts from the last change of the text, so each new number appears at full
        // strength for 0.2 seconds and has faded to 0.3 after 0.9 seconds.
        _secondsSinceCount += seconds;
        string text = now > 0 ? $"{now}" : "";
        if (_counted.Text != text)
        {
            (_counted.Text, _secondsSinceCount) = (text, 0f);
            AudioManagerArchive.Instance.Play("cards_tick");
        }

        _counted.Opacity = Math.Clamp(1.2f - _secondsSinceCount, 0.3f, 1f);
    }

    /// <summary>
    /// Moves a centred widget left just far enough to end 8 units before the HUD's corner. With a
    /// screen 1280 wide, a widget of 400 ends at 840; if the corner begins at 800, the shift is 792
    /// - 840 = -48. The result is never positive, and without a map HUD it is zero.
    /// </summary>
    private Vector2 BesideClock(Widget shown)
    {
        const float Gap = 8f;
        float right = (Interface.Size.X + shown.Area.Width) / 2f;
        float free = Interface.Screen<MapHud>()?.Corner.Area.X - Gap ?? right;
        return new Vector2(MathF.Min(0f, free - right), 0f);
    }

    private void Choose()
    {
        if (World.First<GameField>() is null)
        {
            Interface.Notice("Party games are played at the evening fair: start menu, Places");
        }
        else if (Engagements.OwnCan(Bars.View) && Interface.Screen<GameChooser>() is null)
        {
            Interface.Open<GameChooser>();
        }
    }
}
