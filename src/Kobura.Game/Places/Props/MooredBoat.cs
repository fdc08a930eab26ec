using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>Tells players that a rowing boat stays at the shore.</summary>
public static class MooredBoat
{
    public const string Name = "props/moored-boat";

    [Template(Name)]
    public static void Build(SceneObject it) => it.Add(new Remark { Text = "This boat stays here. But you can swim" });
}
