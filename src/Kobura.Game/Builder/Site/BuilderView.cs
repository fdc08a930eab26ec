using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>Opens the builder with its view from above as soon as the player has arrived.</summary>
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
