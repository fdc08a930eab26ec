using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>A menu for one kind of players' creations: those saved on this machine, and those online.</summary>
public abstract class KeptHereAndOnline : SideMenu
{
    private readonly Tabs _tabs = new(["Kept here", "Online"]);

    protected abstract SlotPage<string> Here();

    protected abstract SlotPage<ListedCreation> Online();

    /// <summary>A widget above the creations on this machine; null for none.</summary>
    protected virtual Widget? Above() => null;

    /// <summary>A choice of how creations are used; null for none.</summary>
    protected virtual Widget? Choice => null;

    protected sealed override Widget Content()
    {
        var (above, here, online) = (Above(), Here(), Online());
        _tabs.Changed = _ => Show();
        Show();
        return new Column { Gap = 14f, Children = { _tabs, Choice, above, new Widget { Grow = 1f, Children = { here, online } } } };

        void Show()
        {
            (here.Visible, online.Visible) = (_tabs.Index == 0, _tabs.Index == 1);
            above?.Visible = here.Visible;
            (here.Visible ? (Action)here.List : online.List)();
        }
    }
}
