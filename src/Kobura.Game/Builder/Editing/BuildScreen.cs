using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Builder;

/// <summary>A screen over the running map, with which the player changes something there by the pointer.</summary>
public abstract class BuildScreen : Screen
{
    private HudMode _before;
    private bool _heldPointer;
    private Vector2 _keysAt;
    private ScrollView? _keysIn;
    private Label? _keyDoes;

    public sealed override ScreenKind Kind => ScreenKind.Hud;

    /// <summary>The way into it for who has a gamepad.</summary>
    [Listed(Order = 60)]
    private static readonly PauseRow Row = new(static menu => new Button("Choose in the panel", () =>
    {
        menu.Close();
        menu.Interface.Visit(menu.Interface.Screen<BuildScreen>());
    }, icon: "grid")
    { Name = "choose-in-panel", Visible = menu.Interface.Screen<BuildScreen>() is not null });

    /// <summary>Tells in the panel how keys come into it.</summary>
    protected Row PanelKey() => new()
    {
        Name = "panel-key",
        Gap = 8f,
        Across = Align.Center,
        Children =
        {
            World.Input.UsesGamepad ? [KeyMark.Of(Key.PadMenu)] : KeyMark.All(World.Input, "Panel"),
            (_keyDoes = new Label(KeyDoes, Roles.Caption) { Wrap = false }),
        },
    };

    /// <summary>The directions of a gamepad move what is chosen: its menu button leads on to the tools.</summary>
    private bool IsPadOnThing => World.Input.UsesGamepad && Interface.Focused is EditHandles { CanFocus: true };

    /// <summary>From the tools it leads on to what else can be placed.</summary>
    private bool IsPadOnTools => World.Input.UsesGamepad && Tools is { } bar && Interface.Focused?.IsInside(bar) == true;

    private EditBar? Tools => Root.Tree().OfType<EditBar>().FirstOrDefault(static b => b.IsShown);

    private IEnumerable<Widget> Buttons => Root.Tree().Where(static w => w is { CanFocus: true, IsUsable: true, IsShown: true } and not EditHandles);

    private string KeyDoes => !World.Input.UsesGamepad ? "Choose by keys"
        : IsPadOnThing ? ((EditHandles)Interface.Focused!).Editing.Tool switch
        {
            EditTools.Turn => "On to the tools. The D-pad turns it",
            EditTools.Size => "On to the tools. The D-pad changes its size",
            _ => "On to the tools. The D-pad moves it",
        }
        : IsPadOnTools ? "On to the panel"
        : Interface.Entered == this ? "Walk on" : "Choose here";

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
            // Who took out the phone meanwhile sees it now.
            hud.Mode = World.First<FollowCamera>()?.Hud ?? _before;
        }

        World.First<FollowCamera>()?.HoldsPointer = _heldPointer;
    }

    /// <summary>While the keys belong to the panel, the game doesn't hear them.</summary>
    protected override bool OnKey(KeyPress key)
    {
        if (key.Pressed == Key.PadMenu)
        {
            var bar = Tools;
            var next = IsPadOnThing ? Buttons.OrderByDescending(w => bar is not null && w.IsInside(bar))
                : IsPadOnTools ? Buttons.Where(w => !w.IsInside(bar!)).OrderBy(static w => w.IsAside)
                : Enumerable.Empty<Widget>();
            if (next.FirstOrDefault() is { } first)
            {
                Interface.FocusByKey(first);
            }
            else
            {
                Interface.Visit(null);
            }

            return true;
        }

        if (!World.Input.Keys("Panel").Contains(key.Pressed))
        {
            return base.OnKey(key);
        }

        Interface.Visit(null);
        return true;
    }

    /// <summary>Who plays without a mouse goes into the panel.</summary>
    protected override void OnLateFrame(float seconds)
    {
        if (World.Input.WasPressed("Panel") && Interface.Top is null)
        {
            Interface.Visit(this);
        }

        KeepPlace();
        if (_keyDoes is not null)
        {
            (_keyDoes.Text, _keyDoes.Wrap) = (KeyDoes, IsPadOnThing);
        }
    }

    /// <summary>The keys stay where they were when the panel shows something else.</summary>
    private void KeepPlace()
    {
        if (Interface.Entered != this)
        {
            return;
        }

        Interface.Layout();
        if (Interface.Focused is { IsShown: true } on)
        {
            (_keysAt, _keysIn) = (on.Area.Center, ScrollView.Around(on));
        }
        else
        {
            Root.Tree().Where(static w => w is { CanFocus: true, IsUsable: true, IsShown: true })
                .OrderBy(static w => w.IsAside).ThenBy(w => _keysIn is not null && !w.IsInside(_keysIn)).ThenBy(w => Vector2.DistanceSquared(w.Area.Center, _keysAt)).FirstOrDefault()?.Focus();
        }
    }
}
