using System.Text;
using Kobura.Engine;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Saves;
using Kobura.Game.UserContent;

namespace Kobura.Game.Poses;

/// <summary>Poses that the player has made, and those of others. The avatar takes the chosen one at once.</summary>
[Screen("poses")]
public sealed class PoseMenu : SideMenu
{
    private readonly Tabs _tabs = new(["Kept here", "Online"]);

    protected override string Title => "Poses";

    protected override string Icon => "pose";

    private static PoseEditor Editor => UIOptions.Instance.targetPlayer!.GetOrAdd<PoseEditor>();

    protected override Widget Content()
    {
        var here = new LocalSlots<KeptPose>(this, new SaveSlots<KeptPose>("poses-safes"), "pose", "Name of this pose", "Take this pose")
        {
            Present = static () => KeptPose.Of(Editor),
            IsWhole = static pose => pose.IsWhole,
            Apply = static pose => pose.Show(Editor),
            Nothing = "Shape a pose with the pose editor and keep it here under a name.",
            Pictures = "poses-pictures",
        };
        var online = new CreationsPage(this, "pose", "pose", "Name of this pose", "Take this pose")
        {
            Present = static () => Encoding.UTF8.GetBytes(Records.ToJson(KeptPose.Of(Editor))),
            Apply = static (_, data) => Take(KeptPose.Read(Encoding.UTF8.GetString(data))),
            Nothing = "Poses that you keep online can be shown to others.",
            IsShared = true,
        };
        _tabs.Changed = _ =>
        {
            AudioManagerArchive.Instance.playAudioClick();
            Show();
        };
        Show();
        return new Column { Gap = 14f, Children = { _tabs, new Widget { Grow = 1f, Children = { here, online } } } };

        void Show()
        {
            (here.Visible, online.Visible) = (_tabs.Index == 0, _tabs.Index == 1);
            (here.Visible ? (Action)here.List : online.List)();
        }
    }

    private static bool Take(KeptPose? pose)
    {
        if (pose is null)
        {
            return false;
        }

        pose.Show(Editor);
        return true;
    }
}
