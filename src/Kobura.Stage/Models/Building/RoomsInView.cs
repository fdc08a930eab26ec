using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Lets all that is <see cref="ShownNearby"/> look once the cameras stand where they are drawn from. After a jump into a room the house would otherwise
/// show without it, for as long as its first picture takes.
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
