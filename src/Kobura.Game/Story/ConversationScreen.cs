/*
 * Shows the talk that DialogueManager runs and passes the player's keys and clicks on to it.
 * OnFrame drives everything: it compares the talk's line with _shown, lets Begin set up a new one,
 * and has Write reveal its letters until Finish offers the answers. Choose only notes an answer;
 * OnFrame hands it to the talk after a delay. A talk that is over is stopped from OnFrame, and
 * leaving or hiding the screen stops it too.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Story;

[Screen("talk")]
public sealed partial class ConversationScreen : Screen, ISpokenScreen
{
    /// <summary>In the text's original language. Translations take equally long.</summary>
    private const float LettersPerSecond = 34f;

    private const float ChosenAnswerSeconds = 0.7f;

    private const float IgnoredKeySeconds = 0.4f;

    private const float DustFadePerSecond = 3f;

    private const float FaceWidthShare = 0.62f;

    private const string PauseMarks = ".!?…。！？";

    private static readonly Key[] Numbers =
        [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4, Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9];

    private readonly Speakers _speakers = new();
    /// <summary>
    /// The line begun last. It is null after an answer was handed over, so that the next line
    /// begins even if it equals the one before; Continue does nothing meanwhile.
    /// </summary>
    private DialogueStep? _shown;
    private IReadOnlyList<DialogueStep> _offered = [];

    /// <summary>
    /// Counts fractions of letters, as a frame rarely completes a whole one, and may run past the
    /// end of the text.
    /// </summary>
    private float _writtenLetters;
    private float _pauseSeconds;
    private bool _isFinished;
    private DialogueStep? _answer;
    private double _answeredAt, _offeredAt;

    public override ScreenKind Kind => ScreenKind.Page;

    private static Talk? Talk => DialogueManager.Instance.Talk;

    public void Continue()
    {
        // Without a talk, or while answers are offered, there is nothing to continue: the player
        // has to choose.
        if (Talk is not { Choices.Count: 0 } talk || _shown is null)
        {
            return;
        }

        // The first press only completes the text. Write then shows it and calls Finish in the
        // next frame; a second press moves on.
        if (_writtenLetters < _line.Text.Length)
        {
            _writtenLetters = _line.Text.Length;
            return;
        }

        talk.Continue();
    }

    /// <summary>
    /// The number counts from 0, so key 1 gives 0. With three answers, key 5 gives 4 and is
    /// ignored, as is a second choice while _answer waits.
    /// </summary>
    public void Choose(int number)
    {
        if (number < _offered.Count && _answer is null)
        {
            (_answer, _answeredAt) = (_offered[number], World.Time.Now);
            _speakers.SayAnswer(_answer);
            foreach (var other in _choices.Children)
            {
                other.Visible = other == _choices.Children[number];
            }
        }
    }

    /// <summary>If all lines were said, the conversation counts as complete.</summary>
    protected override void OnBack()
    {
        // StopConversation runs Completed only for a talk that is over, so the talk has to
        // continue past its last line first.
        if (Talk is { IsHeardToEnd: true } talk)
        {
            talk.Continue();
        }

        _speakers.TakeLeave();
        DialogueManager.Instance.StopConversation();
    }

    protected override void OnShown() => Interface.NoticeMargin = new Edges(0f, 0f, Interface.Size.X * FaceWidthShare, 0f);

    protected override void OnHidden()
    {
        INoticeFrame.RestoreNoticeMargin(Interface);
        DialogueManager.Instance.StopConversation();
    }

    protected override bool UsesEnter => true;

    protected override bool OnKey(KeyPress key)
    {
        int number = Array.IndexOf(Numbers, key.Key);
        if (number >= 0)
        {
            if (World.Time.Now - _offeredAt > IgnoredKeySeconds)
            {
                AudioManagerArchive.Instance.playAudioClick();
                Choose(number);
            }
        }
        else if (key.Key is Key.Space or Key.Enter or Key.E)
        {
            AudioManagerArchive.Instance.playAudioClick();
            Continue();
        }

        return true;
    }

    protected override void OnFrame(float seconds)
    {
        if (Talk is not { IsOver: false } talk)
        {
            DialogueManager.Instance.StopConversation();
            return;
        }

        if (_answer is not null && World.Time.Now - _answeredAt > ChosenAnswerSeconds)
        {
            talk.Choose(_answer);
            _answer = null;
            _shown = null;
        }

        if (talk.Line is { } line && line != _shown)
        {
            Begin(line);
        }

        Write(seconds);
        // Closes a share of the remaining gap each frame. The limit of 1 keeps a long frame from
        // overshooting: half a second would otherwise give 1.5.
        _dust.Opacity += ((DialogueManager.Instance.HasChalkCloud ? 0.94f : 0f) - _dust.Opacity) * MathF.Min(1f, seconds * DustFadePerSecond);
        _more.Show(_writtenLetters >= _line.Text.Length && talk.Choices.Count == 0, World.Time);
    }

    private void Begin(DialogueStep line)
    {
        _shown = line;
        (_writtenLetters, _pauseSeconds, _isFinished) = (0f, 0f, false);
        (_line.Text, _line.VisibleLetters) = (Speakers.Text(line.Text), 0);
        ShowSpeaker(line.Speaker, Speakers.NameOf(line.Speaker));
        Offer([]);
        _speakers.Say(line);
        line.Started?.Invoke();
    }

    private void Write(float seconds)
    {
        if (_writtenLetters < _line.Text.Length)
        {
            _pauseSeconds -= seconds;
            if (_pauseSeconds <= 0f)
            {
                int before = (int)_writtenLetters;
                // Scales the speed by the translation's length. For 30 original and 60 shown
                // letters it writes 68 per second, so both take about 0.9 seconds.
                _writtenLetters += seconds * LettersPerSecond * _line.Text.Length / Math.Max(1, _shown!.Text.Length);
                int now = Math.Min((int)_writtenLetters, _line.Text.Length);
                // Pauses only when a new letter appeared, so one mark can't hold the text twice.
                // That also makes now at least 1 and the index valid.
                _pauseSeconds = now > before && now < _line.Text.Length && PauseMarks.Contains(_line.Text[now - 1]) ? 0.22f : 0f;
            }
        }

        _line.VisibleLetters = (int)_writtenLetters;
        if (_writtenLetters >= _line.Text.Length && Talk is { } talk)
        {
            Finish(talk);
        }
    }

    private void Finish(Talk talk)
    {
        talk.Finish();
        // Write comes here every frame once the text is out. Offering again each time would renew
        // _offeredAt, and number keys would never outlast IgnoredKeySeconds.
        if (!_isFinished)
        {
            _isFinished = true;
            _speakers.EndGestures(_shown!);
            Offer(talk.Choices);
        }
    }

    private void Offer(IReadOnlyList<DialogueStep> choices)
    {
        (_offered, _offeredAt) = (choices, World.Time.Now);
        // Buttons stand in the order of _offered, because Choose uses one index for both.
        _choices.Children.Set(choices.Select((c, i) => ChoiceButton(i, Speakers.Text(c.Text), () => Choose(i))));

        if (World.Input.UsesGamepad && _choices.Children.Count > 0)
        {
            Interface.FocusByKey(_choices.Children[0]);
        }
    }
}
