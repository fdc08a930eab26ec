using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>Marks a rowing boat that stays at the shore. A text tells players what they can do instead.</summary>
public static class MooredBoat
{
    public const string Name = "props/moored-boat";

    [Template(Name)]
    public static void Build(SceneObject it) => it.Add(new Remark { Text = "This boat stays here. But you can swim" });
}
