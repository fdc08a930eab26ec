/*
 * A side menu with tools for developers and a list of recent log lines, newest first. OnBuilt
 * connects the buttons and fills the list; OnFrame then watches the log and calls List when its
 * newest line changes. The other methods keep and restore the avatar's position through the save
 * game, or copy the log or the avatar's bones to the clipboard.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

[Screen("developer")]
public sealed partial class DeveloperManager : SideMenu
{
    private string[] _lines = [];
    private string _lastLine = "";

    protected override string Title => "Developer";

    protected override string Icon => "puzzle";

    /// <summary>
    /// Looked up afresh at each use. It is null without an own avatar, and then the methods that
    /// use it do nothing and show no notice.
    /// </summary>
    private SceneObject? Avatar => Player.Avatar.Own(World)?.Object;

    protected override void OnBuilt()
    {
        // The start value is set before the handler is attached, so it can't set off
        // OnValueChanged_DeveloperOptions.
        _numbers.Value = Interface.Screen<WorldNumbers>() is not null;
        _numbers.Changed = OnValueChanged_DeveloperOptions;
        _jump.Clicked = OnClick_ToggleLevelJumper;
        _copy.Clicked = Copy;
        _keep.Clicked = OnClick_SavePos;
        _return.Clicked = OnClick_LoadPos;
        _bones.Clicked = CopyBones;
        _jump.Visible = AllStaticMemberVariable.IS_ADMIN;
        // The spots need an administrator and are left out while the start menu is there.
        _spots.Visible = AllStaticMemberVariable.IS_ADMIN && Interface.Screen<StartMenu>() is null;
        List();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Comparing one line spares rebuilding the list in each frame. An empty log gives "",
        // which equals the initial _lastLine.
        if (World.Log.Recent.LastOrDefault("") != _lastLine)
        {
            List();
        }
    }

    private void OnValueChanged_DeveloperOptions(bool on)
    {
        WorldNumbers.Show(World, on);
    }

    private void OnClick_ToggleLevelJumper()
    {
        Interface.Ask(
            "Jump to any place?", "The story may not go on from there. Better don't do this while you play it.",
            "Show the places", () => Open(World, new MenuDoor("places", "All places", "map"), this));
    }

    private void OnClick_SavePos()
    {
        if (Avatar is { } avatar)
        {
            // There is one kept spot, so keeping another overwrites it. The three fields are
            // filled before the save is written.
            var config = SaveGame.Instance.newJSON.jsonConfig;
            (config.players_pos_x, config.players_pos_y, config.players_pos_z) = (avatar.Transform.Position.X, avatar.Transform.Position.Y, avatar.Transform.Position.Z);
            SaveGame.Instance.autoSaveReturn();
            MotionTextManager.Instance.instentiateTextWithMotion2D("This spot is kept");
        }
    }

    private void OnClick_LoadPos()
    {
        if (Avatar is { } avatar)
        {
            var config = SaveGame.Instance.newJSON.jsonConfig;
            // Restores the position only; the avatar's rotation stays as it is.
            avatar.Transform.Position = new(config.players_pos_x, config.players_pos_y, config.players_pos_z);
            MotionTextManager.Instance.instentiateTextWithMotion2D("Back at the kept spot");
        }
    }

    private void CopyBones()
    {
        if (Avatar?.Get<Skeleton>() is { } skeleton)
        {
            Interface.Clipboard.Text = string.Join('\n', skeleton.Bones.Select(static bone =>
            {
                string path = bone.Name;
                // Walks up and puts each parent's name in front, until there is no parent or it
                // isn't a bone. A Hand below Arm below Spine becomes "Spine/Arm/Hand".
                for (var above = bone.Parent; above is { IsBone: true }; above = above.Parent)
                {
                    path = $"{above.Name}/{path}";
                }

                // Both values are relative to the parent bone. The invariant culture below keeps a
                // point as the decimal sign in every language, so 0.5 is written as 0.5000000.
                var (at, turned) = (bone.LocalPosition, bone.LocalAngles);
                return string.Create(
                    CultureInfo.InvariantCulture,
                    $"{path} | {at.X:0.0000000} {at.Y:0.0000000} {at.Z:0.0000000} | {turned.X:0.0000000} {turned.Y:0.0000000} {turned.Z:0.0000000}");
            }));
            Interface.Notice("Copied", Roles.Success);
        }
    }

    private void List()
    {
        _lines = [.. World.Log.Recent.Reverse()];
        // After reversing, the first line is the newest, the same one that OnFrame reads from the
        // end of the log.
        _lastLine = _lines.FirstOrDefault("");
        _list.MakeRow = i => Entry(_lines[i]);
        _list.Refresh(_lines.Length);
        _empty.Visible = _lines.Length == 0;
        _copy.Enabled = _lines.Length > 0;
    }

    private void Copy()
    {
        // Copies the log in its own order, oldest first, unlike the list on the screen.
        Interface.Clipboard.Text = string.Join('\n', World.Log.Recent);
        Interface.Notice("Copied", Roles.Success);
    }
}
