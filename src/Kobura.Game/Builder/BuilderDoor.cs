using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Game.Builder;

/// <summary>Leads to the builder in maps that have a <see cref="BuildingGround"/>: a button beside the clock, and a key.</summary>
[PartOf(Home.Map)]
public sealed class BuilderDoor : Component
{
    private static readonly (string, string)[] Keys = [("Build", "Place things")];

    [Listed(Order = 10)]
    private static readonly KeyHints Hints = new(static avatar => avatar.World.First<BuildingGround>() is null ? null : Keys);

    protected override void OnStart()
    {
        if (World.First<BuildingGround>() is not null)
        {
            World.Interface.Screen<MapHud>()?.Corner.Children.Insert(
                0, new Button("", Open, Roles.Button, World.First<CubeGround>() is null ? "flower" : "cube") { Name = "build", Tip = "Place things", Width = 50f, Padding = 8f });
        }
    }

    protected override void OnFrame(float seconds)
    {
        if (World.Input.WasPressed("Build") && World.Interface.Screen<BuildScreen>() is null)
        {
            Open();
        }
    }

    private void Open()
    {
        if (World.First<BuildingGround>() is null)
        {
            World.Interface.Notice("Place things on the meadow or in the cube land");
        }
        else if (Engagements.OwnCan(Bars.View))
        {
            if (World.First<CubeGround>() is null)
            {
                World.Interface.Open<BuilderScreen>();
            }
            else
            {
                World.Interface.Open<CubeScreen>();
            }
        }
    }
}
