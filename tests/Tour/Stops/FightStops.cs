using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Foundation;
using Kobura.Game.Player;

namespace Kobura.Tour;

/// <summary>Foam, paint and straw.</summary>
internal static class FightStops
{
    /// <summary>A newcomer's visit to the paint range.</summary>
    [Stop(53)]
    public static void PaintRange(Guide g)
    {
        g.Click("Places");
        g.Click("Paint range");
        g.Until(static () => GameState.World.First<RangeShelves>() is not null && Avatar.Own(GameState.World) is not null, "the paint range");
        g.Watch(2f);
        var avatar = Avatar.Own(GameState.World)!.Object;
        avatar.Transform.Position = GameState.World.Find("Place_Stand_2")!.Transform.Position + new Vector3(0f, 0.1f, -0.4f);
        g.Press(Key.T);
        g.Picture("choose-blaster");
        g.Click("BLASTER1");
        g.Watch(0.5f);
        g.Press(Key.T);
        g.Picture("aims-at-shelf");
        foreach (var target in GameState.World.All<RangeTarget>().Where(static t => t.Group is { IsAlive: false }).ToArray())
        {
            // As many good shots would take a while.
            target.Object.Get<Life>()!.Take(new Hit(30, avatar));
            g.Watch(0.2f);
        }

        g.Picture("cleared-shelves");

        // What was won is told over the buttons.
        g.Watch(9f);
        g.Click("range-challenges");
        g.Watch(2f);
        g.Picture("open-challenges");
        ((Tabs)GameState.World.Interface.Find("range-tabs")!).Index = 1;
        g.Watch(2f);
        g.Picture("done-challenges");
    }
}
