/*
 * Runs the footer: a click goes through Toggle, which closes the open group or picks one of its
 * doors, and Show then opens that door. _openEntry and _lastDoors remember the open group and the
 * last tab of each group. OnFrame brings widths, selection and badges up to date from this state.
 */
using Kobura.Engine;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Start;

/// <summary>The start menu of all editions but QZ and KX.</summary>
[Screen("footer-menu")]
public sealed partial class MimzuFooterNavigationManager : StartMenu
{
    private const float Height = 104f, ButtonWidth = 120f, QuitWidth = 90f, Gap = 8f, Edge = 24f;

    /// <summary>
    /// 24 + 90 + 8 × 8 = 178. With five entries, the gaps between the buttons and the two panel
    /// paddings use seven of the eight gaps.
    /// </summary>
    private const float QuitAndGapsWidth = Edge + QuitWidth + (8f * Gap);

    private readonly Dictionary<FooterEntry, MenuDoor> _lastDoors = [];
    private FooterEntry? _openEntry;

    public override Edges Taken => new(0f, 0f, 0f, Height);

    protected override void OnBuilt()
    {
        base.OnBuilt();
        VoiceDLManager.Instance.playWelcomeVoice();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // A side menu can also close without a click on its footer button, so the open entry is
        // checked here each frame.
        _openEntry = Interface.Screen<SideMenu>() is null ? null : _openEntry;
        // 520 units left for five buttons give 104 each; 700 would give 140, which is cut to
        // ButtonWidth.
        float room = MathF.Floor((Root.Area.Width - SideMenu.ReservedWidth - QuitAndGapsWidth) / _buttons.Count);
        foreach (var (entry, button) in _buttons)
        {
            button.Width = MathF.Min(ButtonWidth, room);
            button.Selected = entry == _openEntry;
            button.Find<DoorBadge>()!.Refresh();
        }
    }

    private void Toggle(FooterEntry entry)
    {
        if (entry == _openEntry && Interface.Screen<SideMenu>() is { } open)
        {
            AudioManagerArchive.Instance.playAudioClickVW();
            open.Close();
            return;
        }

        var doors = entry.Doors(World);
        // The button that leads into the game doesn't return to its last tab.
        var last = entry == FooterEntry.All[^1] ? null : _lastDoors.GetValueOrDefault(entry);
        // Takes the last tab, then the entry's first screen, then the first door. The last step
        // needs a list that isn't empty; Build makes buttons just for entries with a door.
        Show(entry, doors, last ?? doors.FirstOrDefault(d => d.Screen == entry.FirstScreen) ?? doors[0]);
    }

    private void Show(FooterEntry entry, IReadOnlyList<MenuDoor> doors, MenuDoor door)
    {
        // A page opens by itself and is not remembered as the last tab or as the open entry.
        if (door.IsPage)
        {
            Interface.Open(door.Screen);
            return;
        }

        (_openEntry, _lastDoors[entry]) = (entry, door);
        // Choosing another tab comes back into Show, which keeps _lastDoors current.
        SideMenu.OpenTab(World, door, doors, chosen => Show(entry, doors, chosen));
    }
}
