/*
 * Runs the heads-up display of a map: key hints, offers, picture, crosshair, buttons and the way
 * to the pause menu. Other code sets Mode, IsAimOnTarget and the place name, and adds offers by
 * action name; OnFrame then brings the widgets up to date and reads the keys. Hints that the
 * player has used fade out and count as known for a while, which _knownUntil records against real
 * time. Within a frame, key presses are matched to the hints on screen before ShowHints may
 * replace them.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Builder;
using Kobura.Game.Places;
using Kobura.Game.Start;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Player;

[PartOf(Home.Map, Order = -1)]
[Screen("map-hud")]
public sealed partial class MapHud : Screen, INoticeFrame, ICornerCard
{
    private const float PhotoSeconds = 4f;

    private const float FadeSeconds = 0.3f;

    private const double KnownHintSeconds = 180d;

    /// <summary>
    /// Keyed by the action whose press accepts the offer, so there is at most one offer for each
    /// action.
    /// </summary>
    private readonly Dictionary<string, (Button Shown, Action Accept)> _offers = [];
    private double _photoUntil;
    /// <summary>
    /// The list that the hint widgets were built from. ShowHints compares it by reference, not by
    /// content.
    /// </summary>
    private IReadOnlyList<(string Action, string Text)> _shownHints = [];
    private bool _hasPadHints;
    /// <summary>
    /// Real time until which a hint stays hidden. The text is part of the key, so the same action
    /// with a new text is shown again.
    /// </summary>
    private readonly Dictionary<(string Action, string Text), double> _knownUntil = [];

    public Edges NoticeMargin { get; } = new(0f, 58f, 0f, 0f);

    public override ScreenKind Kind => ScreenKind.Hud;

    public HudMode Mode
    {
        get;
        set
        {
            // Whoever gets the phone out knows its key, so the hint goes; setting Phone again
            // while it is out doesn't extend the time.
            if (value == HudMode.Phone && field != value)
            {
                HideKnownHint("Phone");
            }

            field = value;
            bool isWhole = value is HudMode.Walking or HudMode.FirstPerson;
            Corner.Visible = BelowCorner.Visible = _offered.Visible = isWhole;
            _hints.Visible = value != HudMode.Hidden;
            _phone.Visible = value == HudMode.Phone;
            ShowCrosshair();
        }
    }

    /// <summary>Null hides the crosshair in the view over the shoulder.</summary>
    public bool? IsAimOnTarget
    {
        get;
        set
        {
            field = value;
            ShowCrosshair();
        }
    }

    public bool IsWhole => Root.Visible && Mode is HudMode.Walking or HudMode.FirstPerson;

    public Rect? Covered => IsWhole ? Corner.Area : null;

    public Rect? Photo => _photo.Visible ? _photo.Area : null;

    Rect? ICornerCard.Covered => Opened.Children.Any(static c => c.Visible) ? Opened.Area : null;

    /// <summary>Empty between places.</summary>
    public string PlaceName { get => _place.Text; set => (_place.Text, _place.Visible) = (value, value.Length > 0 && CanShowPlace); }

    public bool CanShowPlace
    {
        get;
        set => (field, _place.Visible) = (value, value && PlaceName.Length > 0);
    } = true;

    public float LowerLeftWidth { get; set; }

    /// <summary>Whether a sign in the map would show through the buttons and cards, which are translucent.</summary>
    internal bool Covers(Widget sign) => IsWhole && new[] { Covered, Interface.Screen<ActionBar>()?.CoveredArea, ICornerCard.CoveredCorner(Interface) }
        .OfType<Rect>().Any(sign.Area.Moved(sign.Shift).Touches);

    public float HintsHeight => Interface.Size.Y - _hints.Area.Y;

    public void Offer(string action, string text, Action accept)
    {
        // A second offer for the same action replaces the first, whose button would otherwise stay
        // on screen with nothing to remove it.
        Withdraw(action);
        var shown = OfferButton(action, text, () => Accept(action));
        _offers[action] = (shown, accept);
        _offered.Children.Add(shown);
    }

    /// <summary>0 if no offer is visible.</summary>
    public float OffersHeight => _offers.Count > 0 && _offered.Visible ? Interface.Size.Y - _offered.Area.Y : 0f;

    public void Withdraw(string action)
    {
        if (_offers.Remove(action, out var offer))
        {
            offer.Shown.Remove();
        }
    }

    public void ShowPicture(Texture picture)
    {
        _photo.Find<Image>()!.Texture = picture;
        _photoUntil = World.Time.RealNow + PhotoSeconds;
    }

    internal void HideKnownHint(string action)
    {
        foreach (var hint in _shownHints.Where(h => h.Action == action))
        {
            _knownUntil[hint] = World.Time.RealNow + KnownHintSeconds;
        }
    }

    /// <summary>
    /// Emptying the shown list makes ShowHints see a difference and build the widgets anew, which
    /// brings back a hint that has faded.
    /// </summary>
    internal void ShowHintAgain(string action)
    {
        foreach (var hint in _knownUntil.Keys.Where(h => h.Action == action).ToArray())
        {
            _knownUntil.Remove(hint);
        }

        _shownHints = [];
    }

    /// <summary>
    /// A known hint counts as unknown again while the player's active thing is new, so its keys are
    /// explained even if they were used a moment ago.
    /// </summary>
    private bool IsKnown((string Action, string Text) hint) => _knownUntil.TryGetValue(hint, out double until) && World.Time.RealNow < until
        && Avatar.Own(World)?.Object.Get<Hands>()?.ActiveThing is not { IsNew: true };

    private void ShowHints()
    {
        var hints = Avatar.Own(World)?.Object is { } player ? KeyHints.Of(player) : [];
        // A change between keyboard and gamepad alters the key pictures but not the texts, so the
        // rows of offers are rebuilt from the text kept in Data.
        if (World.Input.UsesGamepad != _hasPadHints)
        {
            foreach (var (action, (shown, _)) in _offers)
            {
                shown.Children.Set([OfferRow(action, (string)shown.Data!)]);
            }
        }

        // A source of hints that returns a new list every frame would rebuild the widgets every
        // frame, and none would get to fade.
        if (hints != _shownHints || World.Input.UsesGamepad != _hasPadHints)
        {
            (_shownHints, _hasPadHints) = (hints, World.Input.UsesGamepad);
            _hints.Children.Clear();
            _hints.Children.Add(hints.Where(h => !IsKnown(h) && Controls.Hints(World.Input, h.Action).Count > 0).Select(HintOf));
        }
    }

    protected override void OnShown() => Interface.NoticeMargin = NoticeMargin;

    protected override void OnHidden() => Interface.NoticeMargin = 0f;

    protected override void OnFrame(float seconds)
    {
        Root.Visible = Interface.Screen<SideMenu>() is null && World.First<FirstSight>() is null;
        (_sky.Shape, _clock.Text) = (Weather.Instance.Icon, SchoolClock.Instance.Text);
        bool teaches = Interface.Screen<FirstSteps>() is { Root.Visible: true };
        _hints.Margin = new Edges(28f, 0f, 0f, teaches ? FirstStepsHeight : 28f);

        // Offers move right of whatever takes up the lower left: the given width, or the first
        // steps or long hints, whichever reaches further. At 0 they need no margins at the sides.
        float aside = MathF.Max(LowerLeftWidth, teaches ? FirstStepsWidth : HintsInTheWay);
        _offered.Margin = new Edges(aside, 0f, aside > 0f ? ActionMenuWidth : 0f, 28f);

        // A key press belongs to the hints that the player sees now, so it is handled before the hints change.
        FadeHints(seconds);
        ShowHints();
        ShowButtons();
        float left = (float)(_photoUntil - World.Time.RealNow);
        _photo.Visible = left > 0f && Mode != HudMode.Hidden;
        // Fades in and out over 0.3 s at both ends of the 4 s. With 3.85 s left, 0.15 s have
        // passed and the opacity is 0.5; with 2 s left it is clamped to 1.
        _photo.Opacity = Math.Clamp(MathF.Min(left, PhotoSeconds - left) / FadeSeconds, 0f, 1f);
        if (Interface.Screen<BuildScreen>() is null && (World.Input.WasPressed(Key.Escape) || World.Input.WasPressed(Key.PadMenu)))
        {
            // A gamepad uses another button to go back in the action menu.
            CloseOrPause(mayGoBack: World.Input.WasPressed(Key.Escape));
        }

        if (World.Input.WasPressed("Messages") && Interface.Top is null)
        {
            MessageHistory.Show(World);
        }

        // Copied to an array because Accept removes from _offers during the loop.
        foreach (string action in _offers.Keys.Where(World.Input.WasPressed).ToArray())
        {
            Accept(action);
        }
    }

    /// <summary>The right end of the hints if they would touch offers in the middle of the window; otherwise 0.</summary>
    private float HintsInTheWay =>
        _hints.Children.Count > 0 && _hints.Area.Right + HintsGap > (Interface.Size.X - _offered.Area.Width) / 2f ? _hints.Area.Right + HintsGap : 0f;

    /// <summary>
    /// In first person the crosshair is there even without an aim; over the shoulder it needs one.
    /// The hit colour takes an aim that is really on target, so null and false both stay white.
    /// </summary>
    private void ShowCrosshair() =>
        (_crosshair.Visible, _crosshair.Color) = (Mode == HudMode.FirstPerson || (Mode == HudMode.Walking && IsAimOnTarget is not null), IsAimOnTarget == true ? HitColor : Color.White);

    private void ShowButtons()
    {
        foreach (var (kind, shown) in _buttons)
        {
            var face = kind.Face(World);
            shown.Visible = face is not null;
            if (face is { } now)
            {
                (shown.Icon, shown.Tip, shown.Text) = (now.Icon, now.Tip, now.Text);
            }
        }
    }

    private void Accept(string action)
    {
        // While the player's engagements bar the view, a press does nothing and the offer stays.
        // Otherwise it is withdrawn before it runs, so that the action may put up a new offer
        // under the same name.
        if (_offers.TryGetValue(action, out var offer) && Engagements.OwnCan(Bars.View))
        {
            Withdraw(action);
            offer.Accept();
        }
    }

    private void FadeHints(float seconds)
    {
        foreach (var hint in _hints.Children)
        {
            var told = ((string Action, string Text))hint.Data!;
            if (World.Input.WasPressed(told.Action))
            {
                HideKnownHint(told.Action);
            }

            // Takes off a full opacity in 0.3 s: a frame of 0.03 s removes a tenth. Nothing is
            // added back here, so a hint returns only when ShowHints builds it anew.
            hint.Opacity -= IsKnown(told) ? seconds / FadeSeconds : 0f;
            hint.Visible = hint.Opacity > 0f;
        }
    }

    /// <summary>
    /// One press undoes one thing: first it puts the phone away, then it goes back in the action
    /// menu if the key allows that, and only then it pauses.
    /// </summary>
    private void CloseOrPause(bool mayGoBack)
    {
        if (Mode == HudMode.Phone && World.First<FollowCamera>() is { } view)
        {
            view.View = CameraView.Shoulder;
        }
        else if (!mayGoBack || !ActionMenu.Exists || !ActionMenu.Instance.GoBack())
        {
            Pause();
        }
    }

    private void Pause()
    {
        AudioManagerArchive.Instance.playAudioClick();
        if (Interface.Screen<PauseMenu>() is null)
        {
            Interface.Open<PauseMenu>();
        }
    }
}
