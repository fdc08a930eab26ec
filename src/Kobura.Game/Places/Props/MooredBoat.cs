/*
 * Gives an object a Remark about the boat; the template adds no model of its own.
 */
using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

public static class MooredBoat
{
    public const string Name = "props/moored-boat";

    [Template(Name)]
    public static void Build(SceneObject it) => it.Add(new Remark { Text = "This boat stays here. But you can swim" });
}
