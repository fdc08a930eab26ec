using Kobura.Engine;

namespace Kobura.Game.Player;

/// <summary>A remark beside a sleeping animal: players shouldn't wake it.</summary>
internal static class Sleeper
{
    [Template("props/sleeper")]
    public static void Mark(SceneObject it) => it.Add(new Remark { Text = "Fast asleep. Better not wake it" });
}
