/*
 * Runs a panel over the live map and leads the focus between the map, the chosen thing, the tools
 * and the panel. FocusPlace works out the present place from the interface, and NextDeed and Back
 * derive from it what the two keys do and what the legend says. OnLateFrame handles these keys,
 * keeps the focus on a button and then refreshes the legend. A derived screen supplies Handles if
 * it has things to move, and its OnShown and OnHidden must call the base, which hides the HUD,
 * stops mouse look and restores both.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map, in which the player changes things.</summary>
public abstract class BuildScreen : Screen
{
    /// <summary>
    /// Used on hiding only if there is no FollowCamera to ask for the mode.
    /// </summary>
    private HudMode _hudBefore;
    private bool _viewHeldPointer;
    /// <summary>
    /// Middle of the panel button that last had the focus. Tools do not count, so coming back from
    /// them leads to the old place in the panel. The default value means that there was none yet.
    /// </summary>
    private Vector2 _focusPoint;
    private ScrollView? _focusList;
    /// <summary>
    /// What the legend was last built for, so that ShowLegend makes new widgets only when something
    /// differs.
    /// </summary>
    private (bool IsPad, string) _shownLegend;
    private WrapRow? _legend;

    public sealed override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>
    /// Until a screen calls this, ShowLegend does nothing.
    /// </summary>
    protected WrapRow MakeLegend() => _legend = new WrapRow { Name = "panel-key", Gap = 6f };

    protected virtual EditHandles? Handles => null;

    private EditHandles? InHand => Handles is { Editing.Chosen: not null } it ? it : null;

    /// <summary>
    /// Text and act travel together, so the legend names just what the key will do.
    /// </summary>
    private readonly record struct KeyDeed(string Text, Action Do);

    private enum Place
    {
        Game,
        Thing,
        Tools,
        Panel,
    }

    /// <summary>
    /// The thing is tested first: while it has the focus, TakeInHand has set FocusedHud to null,
    /// and the second test would take it for the map.
    /// </summary>
    private Place FocusPlace => InHand is { } thing && Interface.Focused == thing ? Place.Thing
        : Interface.FocusedHud != this ? Place.Game
        : Tools is { } bar && Interface.Focused?.IsInside(bar) == true ? Place.Tools
        : Place.Panel;

    /// <summary>
    /// Goes round in a ring: map, chosen thing, tools, panel, map. Without a chosen thing the map
    /// leads straight to the panel, and so does the thing when no tool bar is shown.
    /// </summary>
    private KeyDeed NextDeed => FocusPlace switch
    {
        Place.Game when InHand is not null => new("Back to it", TakeInHand),
        Place.Thing when Tools is { } bar => new("On to the tools", () =>
        {
            Interface.FocusHud(this);
            Interface.FocusByKey(bar.CurrentTool);
        }),
        not Place.Panel => new("To the panel", GoToPanel),
        _ => new(Avatar.Own(World) is null || !Engagements.OwnCan(Bars.Walking) ? "Look around" : "Walk on", () => Interface.FocusHud(null)),
    };

    /// <summary>
    /// Goes one step outwards: from the tools to the thing, from the thing to letting it go, from
    /// an inner page of the catalogue to the one before. Where no such step is left, the screen is
    /// left.
    /// </summary>
    private KeyDeed Back => FocusPlace switch
    {
        Place.Tools when InHand is not null => new("Back to it", TakeInHand),
        Place.Thing => new("Leave it like this", PutDown),
        Place.Panel when Root.Tree().OfType<ThingCatalogue>().FirstOrDefault(static c => c is { IsShown: true, WayBack: not null }) is { } inner => new("Back", inner.WayBack!),
        _ => new("Done", Leave),
    };

    private EditBar? Tools => Root.Tree().OfType<EditBar>().FirstOrDefault(static b => b.IsShown);

    /// <summary>
    /// Leaves out the handles, because focus on them means that the thing is in hand.
    /// </summary>
    private IEnumerable<Widget> Buttons => Root.Tree().Where(static w => w is { CanFocus: true, IsUsable: true, IsShown: true } and not EditHandles);

    private bool IsTool(Widget button) => Tools is { } bar && button.IsInside(bar);

    /// <summary>Lets the arrow keys move the chosen thing.</summary>
    protected void TakeInHand()
    {
        // Without a chosen thing the focus stays among the buttons.
        if (InHand is not null || Interface.FocusedHud is null)
        {
            // The panel must give up the focus first, or FocusPlace and the keys would still count
            // as the panel's.
            Interface.FocusHud(null);
            Handles?.Focus();
        }
    }

    private void PutDown()
    {
        // After this InHand is null, so the thing is no longer a stop in the ring. With a gamepad
        // the focus moves on to the panel.
        Handles?.Editing.Choose(null);
        if (World.Input.UsesGamepad)
        {
            GoToPanel();
        }
    }

    protected void GoToPanel()
    {
        // Lists have no rows before the layout.
        Interface.Layout();
        Interface.FocusHud(this);
        // With nothing remembered yet, the focus stays where FocusHud put it.
        if (_focusPoint != default)
        {
            // KeepFocusInPlace then chooses the button nearest to the one that had the focus last.
            Interface.Focus(null);
        }
    }

    protected virtual void Leave() => Close();

    protected override void OnShown()
    {
        // Without a MapHud or a FollowCamera the matching part is skipped, here and in OnHidden.
        if (Interface.Screen<MapHud>() is { } hud)
        {
            (_hudBefore, hud.Mode) = (hud.Mode, HudMode.Hidden);
        }

        if (World.First<FollowCamera>() is { } view)
        {
            (_viewHeldPointer, view.HasMouseLook) = (view.HasMouseLook, false);
        }
    }

    protected override void OnHidden()
    {
        if (Interface.Screen<MapHud>() is { } hud)
        {
            // The mode from before can be out of date, as the player may have taken out the phone.
            hud.Mode = World.First<FollowCamera>()?.Hud ?? _hudBefore;
            hud.HideKnownHint("Build");
        }

        World.First<FollowCamera>()?.HasMouseLook = _viewHeldPointer;
    }

    protected override void OnBack() => Back.Do();

    // Keys arrive here, and not in OnLateFrame, while the panel has the focus.
    protected override bool OnKey(KeyPress key)
    {
        bool leadsOn = key.ActualKey == Key.PadMenu || World.Input.Keys("Panel").Contains(key.ActualKey);
        if (leadsOn)
        {
            NextDeed.Do();
        }

        // A key that leads on stops here; the base does not get it as well.
        return leadsOn || base.OnKey(key);
    }

    protected override void OnLateFrame(float seconds)
    {
        var input = World.Input;
        // Both keys count only while no other screen lies on top, so that one press does not act
        // on two screens.
        if (Interface.Top is null && (input.WasPressed("Panel") || input.WasPressed(Key.PadMenu)))
        {
            NextDeed.Do();
        }
        else if (Interface.Top is null && (input.WasPressed(Key.Escape) || input.WasPressed(Key.PadEast)))
        {
            Back.Do();
            // Back may have closed this screen, so neither focus nor legend may be touched after
            // it.
            return;
        }

        // Comes before the legend, whose texts depend on where the focus is.
        KeepFocusInPlace();
        ShowLegend();
    }

    private void ShowLegend()
    {
        bool isPad = World.Input.UsesGamepad;
        // Place.Thing occurs only with a thing in hand, so InHand is not null here.
        string? moves = FocusPlace != Place.Thing ? null : InHand!.Editing.Tool switch
        {
            EditTools.Turn => "Hold to turn it",
            EditTools.Size => "Hold to resize it",
            _ => "Hold to move it",
        };
        var (onward, back) = (NextDeed.Text, Back.Text);
        if (_legend is null || _shownLegend == (isPad, moves + onward + back))
        {
            return;
        }

        _shownLegend = (isPad, moves + onward + back);
        _legend.Children.Set(
        [
            .. moves is null ? (Widget[])[] : [Row([new Badge(isPad ? "D-pad" : "Arrow keys")], moves)],
            Row(isPad ? [KeyMark.Of(Key.PadMenu)] : Controls.KeyBadges(World.Input, "Panel"), onward),
            Row([KeyMark.Of(isPad ? Key.PadEast : Key.Escape)], back),
        ]);

        static Row Row(IEnumerable<Widget> keys, string text) =>
            new() { Gap = 6f, Across = Align.Center, Children = { keys, new Label(text, Roles.Caption) { Wrap = false } } };
    }

    private void KeepFocusInPlace()
    {
        if (Interface.FocusedHud != this)
        {
            return;
        }

        // Brings areas and list rows up to date before they are compared below.
        Interface.Layout();
        if (Interface.Focused is not { IsShown: true } on)
        {
            // Reached when the focused button has vanished or GoToPanel cleared the focus. Main
            // buttons come before secondary ones, then those in the list used last, as false sorts
            // before true, and then the nearest.
            Buttons.Where(w => !IsTool(w)).OrderBy(static w => w.IsSecondary).ThenBy(w => _focusList is not null && !w.IsInside(_focusList))
                .ThenBy(w => Vector2.DistanceSquared(w.Area.Center, _focusPoint)).FirstOrDefault()?.Focus();
        }
        else if (!IsTool(on))
        {
            (_focusPoint, _focusList) = (on.Area.Center, ScrollView.Around(on));
        }
    }
}
