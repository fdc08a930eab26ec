/*
 * Builds a pose and a short animation in the editor, saves it online, and then uses it as the
 * player's walk. The order matters: the arm is bent before each frame is added, the animation is
 * kept before it can be saved, and it is loaded again before it becomes the walk.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Tour;

internal static class PoseStops
{
    [Stop(65)]
    public static void Poses(Guide g)
    {
        g.Click("Play");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the school");
        g.Watch(1f);
        ActionMenu.Instance.Enter("POSE");
        g.Watch(0.2f);
        g.Click("V1");
        g.Watch(1f);
        g.Picture("pose-editor");
        g.Click("RightArm");
        for (int i = 0; i < 6; i++)
        {
            g.Press(Key.PageUp);
        }

        g.Picture("pose-arm");
        g.Click("animate");
        g.Click("add-frame");
        g.Click("RightForeArm");
        for (int i = 0; i < 5; i++)
        {
            g.Press(Key.PageDown);
        }

        g.Click("add-frame");
        g.Picture("animation");
        g.Click("play");
        g.Watch(0.6f);
        g.Picture("animation-preview");
        g.Click("keep-animation");
        g.Click("Online");
        g.Type("slot-name", "Hello");
        g.Click("save");
        g.Watch(1f);
        // Picks the saved animation by the name typed above, so both texts must match.
        g.Click("Hello");
        g.Click("use");
        g.Picture("animation-online");
        g.Press(Key.Escape);
        g.Click("walk-like-it");
        g.Picture("walk-menu");
        g.Click("walk");
        g.Press(Key.Escape);
        var avatar = Avatar.Own(GameState.World)!.Transform;
        // Two metres straight ahead are enough to show the new walk in motion.
        g.WalkTo(avatar.Position + (avatar.Forward * 2f));
        g.Picture("own-walk");
        g.Leave();
    }
}
