using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Protocol.Creations;

namespace Kobura.Game.Poses;

/// <summary>A menu for one kind of thing that players make: those kept on this machine and those online.</summary>
public abstract class KeptHereAndOnline : SideMenu
{
    private readonly Tabs _tabs = new(["Kept here", "Online"]);

    protected abstract SlotPage<string> Here();

    protected abstract SlotPage<ListedCreation> Online();

    /// <summary>What stands above both; null for nothing.</summary>
    protected virtual Widget? Above() => null;

    protected sealed override Widget Content()
    {
        var (here, online) = (Here(), Online());
        _tabs.Changed = _ =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            Show();
        };
        Show();
        return new Column { Gap = 14f, Children = { Above(), _tabs, new Widget { Grow = 1f, Children = { here, online } } } };

        void Show()
        {
            (here.Visible, online.Visible) = (_tabs.Index == 0, _tabs.Index == 1);
            (here.Visible ? (Action)here.List : online.List)();
        }
    }
}
