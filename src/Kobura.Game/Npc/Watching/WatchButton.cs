/*
 * Opens the "school-watch" menu by the clock's button or by the SchoolLife key. Both need
 * residents in the world who aren't only companions.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Npc;

[PartOf(Home.Map)]
public sealed class WatchButton : Component
{
    private static readonly MenuDoor Door = new("school-watch", "School life", "people");

    [Listed(Order = 30)]
    private static readonly ClockButton Button = new("school-life",
        static world => HasPeople(world) ? new(Door.Icon, Door.Title) : null, static world => SideMenu.Open(world, Door));

    /// <summary>
    /// A world without Residents fails the pattern, so it counts as having no people.
    /// </summary>
    private static bool HasPeople(World world) => world.First<Residents>() is { HasOnlyCompanions: false };

    protected override void OnFrame(float seconds)
    {
        // The key works anywhere, so it also asks whether the player's present engagement allows
        // the view to change.
        if (World.Input.WasPressed("SchoolLife") && HasPeople(World) && Engagements.OwnCan(Bars.View))
        {
            AudioManagerArchive.Instance.playAudioClick();
            SideMenu.Open(World, Door);
        }
    }
}
