using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Tour;

/// <summary>Where players place things.</summary>
internal static class BuilderStops
{
    [Stop(60)]
    public static void Meadow(Guide g)
    {
        g.Click("Places");
        g.Click("Wide meadow");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the meadow");
        g.Watch(1f);
        g.Watch(6f);
        g.Picture("meadow");
        Avatar.Own(GameState.World)!.Transform.Position = new Vector3(0f, 0.1f, -20f);
        g.Watch(1f);
        g.Click("build");
        g.Watch(3f);
        g.Picture("builder-departments");
        g.Click("Home");
        g.Click("Seats");
        g.Click("bench");
        g.Watch(4f);
        g.Picture("builder-move");
        g.Press(Key.Right);
        g.Press(Key.Right);
        g.Click("Turn");
        g.Press(Key.Left);
        g.Press(Key.Left);
        g.Picture("builder-turn");
        g.Click("Size");
        g.Click(Game.Places.Building.Palette.Sky.ToHex());
        g.Picture("builder-size");
        g.Click("catalogue-back");
        g.Click("catalogue-back");
        g.Click("House");
        g.Click("Walls");
        g.Click("wall");
        g.Watch(2f);
        g.Picture("builder-patterns");
        g.Click("bricks");
        g.Click("copy");
        g.Click("any-color");
        g.Watch(1f);
        g.Picture("builder-colors");
        g.Click("Placed things");
        g.Watch(1f);
        g.Picture("builder-log");
        g.Click("close");
        g.Picture("meadow-furnished");
        g.Pause();
        g.Click("leave");
        g.AwaitStart();
    }
}
