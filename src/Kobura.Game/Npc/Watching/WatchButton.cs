using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;

namespace Kobura.Game.Npc;

/// <summary>Opens "School life" beside the clock and by its key, where students spend the day.</summary>
[PartOf(Home.Map)]
public sealed class WatchButton : Component
{
    private static readonly MenuDoor Door = new("school-watch", "School life", "people");

    protected override void OnStart()
    {
        Enabled = World.First<Residents>() is { IsEmpty: false };
        if (Enabled)
        {
            World.Interface.Screen<MapHud>()?.Corner.Children.Insert(0, new Button("", Open, Roles.Button, "people") { Name = "school-life", Tip = "School life", Width = 50f, Padding = 8f });
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("SchoolLife") && Engagements.OwnCan(Bars.View))
        {
            Open();
        }
    }

    private void Open() => SideMenu.Open(World, Door);
}
