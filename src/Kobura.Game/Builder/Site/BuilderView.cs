using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

internal sealed class BuilderView : Component
{
    protected override void OnFrame(float seconds)
    {
        if (Avatar.Own(World) is not null && World.Interface.Screen<MapHud>() is not null && World.First<BuildingGround>() is not null)
        {
            World.Interface.Open<BuilderScreen>(static s => s.BeginsAbove = true);
            Object.Destroy();
        }
    }
}
