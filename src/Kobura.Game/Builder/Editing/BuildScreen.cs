using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map, in which the player changes things.</summary>
public abstract class BuildScreen : Screen
{
    private HudMode _before;
    private bool _heldPointer;
    private Vector2 _keysAt;
    private ScrollView? _keysIn;
    private (bool IsPad, string) _told;
    private WrapRow? _legend;

    public sealed override ScreenKind Kind => ScreenKind.Hud;

    protected WrapRow PanelKey() => _legend = new WrapRow { Name = "panel-key", Gap = 6f };

    protected virtual EditHandles? Handles => null;

    private EditHandles? InHand => Handles is { Editing.Chosen: not null } it ? it : null;

    private readonly record struct KeyDeed(string Text, Action Do);

    private enum Place
    {
        Game,
        Thing,
        Tools,
        Panel,
    }

    private Place KeysAt => InHand is { } thing && Interface.Focused == thing ? Place.Thing
        : Interface.Entered != this ? Place.Game
        : Tools is { } bar && Interface.Focused?.IsInside(bar) == true ? Place.Tools
        : Place.Panel;

    private KeyDeed Onward => KeysAt switch
    {
        Place.Game when InHand is not null => new("Back to it", TakeInHand),
        Place.Thing when Tools is { } bar => new("On to the tools", () =>
        {
            Interface.Visit(this);
            Interface.FocusByKey(bar.Current);
        }),
        not Place.Panel => new("To the panel", GoToPanel),
        _ => new(Avatar.Own(World) is null || !Engagements.OwnCan(Bars.Walking) ? "Look around" : "Walk on", () => Interface.Visit(null)),
    };

    private KeyDeed Back => KeysAt switch
    {
        Place.Tools when InHand is not null => new("Back to it", TakeInHand),
        Place.Thing => new("Leave it like this", PutDown),
        Place.Panel when Root.Tree().OfType<ThingCatalogue>().FirstOrDefault(static c => c is { IsShown: true, WayBack: not null }) is { } inner => new("Back", inner.WayBack!),
        _ => new("Done", Leave),
    };

    private EditBar? Tools => Root.Tree().OfType<EditBar>().FirstOrDefault(static b => b.IsShown);

    private IEnumerable<Widget> Buttons => Root.Tree().Where(static w => w is { CanFocus: true, IsUsable: true, IsShown: true } and not EditHandles);

    private bool IsTool(Widget button) => Tools is { } bar && button.IsInside(bar);

    /// <summary>Lets the arrow keys move the chosen thing.</summary>
    protected void TakeInHand()
    {
        // Without a chosen thing the focus stays among the buttons.
        if (InHand is not null || Interface.Entered is null)
        {
            Interface.Visit(null);
            Handles?.Focus();
        }
    }

    private void PutDown()
    {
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
        Interface.Visit(this);
        if (_keysAt != default)
        {
            // The focus then goes to the button nearest to its last place.
            Interface.Focus(null);
        }
    }

    protected virtual void Leave() => Close();

    protected override void OnShown()
    {
        if (Interface.Screen<MapHud>() is { } hud)
        {
            (_before, hud.Mode) = (hud.Mode, HudMode.Hidden);
        }

        if (World.First<FollowCamera>() is { } view)
        {
            (_heldPointer, view.HoldsPointer) = (view.HoldsPointer, false);
        }
    }

    protected override void OnHidden()
    {
        if (Interface.Screen<MapHud>() is { } hud)
        {
            // The player may have taken out the phone meanwhile.
            hud.Mode = World.First<FollowCamera>()?.Hud ?? _before;
            hud.Learn("Build");
        }

        World.First<FollowCamera>()?.HoldsPointer = _heldPointer;
    }

    protected override void OnBack() => Back.Do();

    // The game gets no keys while the panel has the focus.
    protected override bool OnKey(KeyPress key)
    {
        bool leadsOn = key.Pressed == Key.PadMenu || World.Input.Keys("Panel").Contains(key.Pressed);
        if (leadsOn)
        {
            Onward.Do();
        }

        return leadsOn || base.OnKey(key);
    }

    protected override void OnLateFrame(float seconds)
    {
        var input = World.Input;
        if (Interface.Top is null && (input.WasPressed("Panel") || input.WasPressed(Key.PadMenu)))
        {
            Onward.Do();
        }
        else if (Interface.Top is null && (input.WasPressed(Key.Escape) || input.WasPressed(Key.PadEast)))
        {
            Back.Do();
            return;
        }

        KeepPlace();
        Tell();
    }

    private void Tell()
    {
        bool isPad = World.Input.UsesGamepad;
        string? moves = KeysAt != Place.Thing ? null : InHand!.Editing.Tool switch
        {
            EditTools.Turn => "Hold to turn it",
            EditTools.Size => "Hold to resize it",
            _ => "Hold to move it",
        };
        var (onward, back) = (Onward.Text, Back.Text);
        if (_legend is null || _told == (isPad, moves + onward + back))
        {
            return;
        }

        _told = (isPad, moves + onward + back);
        _legend.Children.Set(
        [
            .. moves is null ? (Widget[])[] : [Row([new Badge(isPad ? "D-pad" : "Arrow keys")], moves)],
            Row(isPad ? [KeyMark.Of(Key.PadMenu)] : Controls.Marks(World.Input, "Panel"), onward),
            Row([KeyMark.Of(isPad ? Key.PadEast : Key.Escape)], back),
        ]);

        static Row Row(IEnumerable<Widget> keys, string text) =>
            new() { Gap = 6f, Across = Align.Center, Children = { keys, new Label(text, Roles.Caption) { Wrap = false } } };
    }

    private void KeepPlace()
    {
        if (Interface.Entered != this)
        {
            return;
        }

        Interface.Layout();
        if (Interface.Focused is not { IsShown: true } on)
        {
            Buttons.Where(w => !IsTool(w)).OrderBy(static w => w.IsAside).ThenBy(w => _keysIn is not null && !w.IsInside(_keysIn))
                .ThenBy(w => Vector2.DistanceSquared(w.Area.Center, _keysAt)).FirstOrDefault()?.Focus();
        }
        else if (!IsTool(on))
        {
            (_keysAt, _keysIn) = (on.Area.Center, ScrollView.Around(on));
        }
    }
}
