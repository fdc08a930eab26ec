using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>Tells who stops at a sleeping animal that nobody should wake it.</summary>
internal static class Sleeper
{
    [Template("props/sleeper")]
    public static void Mark(SceneObject it) => it.Add(new Remark { Text = "Fast asleep. Better not wake it" });
}
