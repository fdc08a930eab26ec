using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Updates each <see cref="ShownNearby"/> after the cameras have moved. Otherwise a room would be empty in the first frame after a jump into it.
/// </summary>
internal sealed class RoomsInView : WorldSystem
{
    protected override void OnLateFrame(float seconds)
    {
        var all = World.Live<ShownNearby>();
        for (int i = 0; i < all.Count; i++)
        {
            ((ShownNearby)all[i]).UpdateVisibility();
        }
    }
}
