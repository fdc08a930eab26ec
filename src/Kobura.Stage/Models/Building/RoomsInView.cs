using Kobura.Engine;

namespace Kobura.Stage.Models;

/// <summary>
/// Updates each <see cref="ShownNearby"/> after the cameras have moved. Otherwise the first frame after a jump into a room would show the room empty.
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
