/*
 * Sleeper props get a Remark without an Offer, so its text is only shown for a while.
 */
using Kobura.Engine;

namespace Kobura.Game.Player;

internal static class Sleeper
{
    [Template("props/sleeper")]
    public static void Mark(SceneObject it) => it.Add(new Remark { Text = "Fast asleep. Better not wake it" });
}
