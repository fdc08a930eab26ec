/*
 * Handles the play buttons of this start menu and keeps its entries current each frame. Doors open
 * as side menus, and the entry of the open one is marked by comparing it with the Door of that
 * menu.
 */
using Kobura.Engine;
using Kobura.Game.Places.Maps;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Start;

/// <summary>The start menu of editions QZ and KX.</summary>
[Screen("start-menu")]
public sealed partial class SelIntro : StartMenu
{
    private const float Width = 312f;

    public override Edges Taken => new(Width, 0f, 0f, 0f);

    public void OnClick_Play()
    {
        // The saved scene counts only if autoLoadLastPos is on and a journey leads there; in all
        // other cases the school journey begins.
        var config = SaveGame.Instance.newJSON.jsonConfig;
        ((config.autoLoadLastPos ? Journey.To(config.SCENE_NAME) : null) ?? Journey.School).Begin();
    }

    public void OnClick_Story()
    {
        // The first click opens the list of days; a click while that list is open begins the
        // story.
        if (Interface.Screen<WeekDays>() is { } days)
        {
            days.Begin();
        }
        else
        {
            SideMenu.Open(World, WeekDays.Entrance);
        }
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        var open = Interface.Screen<SideMenu>()?.Door;
        // The tip makes way while a side menu is open.
        _tip.Visible = EditionHas.TokazeStory && open is null;
        foreach (var (door, entry) in _doors)
        {
            entry.Selected = door == open;
            entry.Find<DoorBadge>()!.Refresh();
        }
    }
}
