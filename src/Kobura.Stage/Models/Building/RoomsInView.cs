using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Lets all that is <see cref="ShownNearby"/> look once the cameras stand where they are drawn from. Who is in a room from one moment
/// to the next would otherwise see the house without it, for as long as the first picture of the room takes.
/// </summary>
internal sealed class RoomsInView : WorldSystem
{
    protected override void OnLateFrame(float seconds)
    {
        var all = World.Live<ShownNearby>();
        for (int i = 0; i < all.Count; i++)
        {
            ((ShownNearby)all[i]).Look();
        }
    }
}
