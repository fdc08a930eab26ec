using Kobura.Engine;
using Kobura.Game.Player;

namespace Kobura.Game.Places;

/// <summary>For a rowing boat beside deep water: a text says that it stays, and what one can do instead.</summary>
public static class MooredBoat
{
    public const string Name = "props/moored-boat";

    [Template(Name)]
    public static void Build(SceneObject it) => it.Add(new Remark { Text = "This boat stays here. But you can swim" });
}
