/*
 * Gives an object a Remark about the kitchen; the template adds no model of its own.
 */
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

public static class KitchenCrates
{
    public const string Name = "props/kitchen-crates";

    [Template(Name)]
    public static void Build(SceneObject it) => it.Add(new Remark { Text = "All of this is for the kitchen" });
}
