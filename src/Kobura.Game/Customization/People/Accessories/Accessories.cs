using Kobura.Engine;

namespace Kobura.Game.Customization.People;

/// <summary>
/// Things that hang on bones. An accessory is a template "accessories/NAME", modelled in the space of its bone, which
/// stands here. To add one, write its template and name its bone.
/// </summary>
public static class Accessories
{
    private static readonly Dictionary<string, string> Bones = new()
    {
        ["glasses"] = "Head",
        ["bow"] = "Head",
        ["backpack"] = "Spine3",
    };

    public static IEnumerable<string> Names => Bones.Keys;

    /// <summary>Hangs one accessory on a person and returns it.</summary>
    public static SceneObject Wear(SceneObject person, string name)
    {
        var worn = person.World.Spawn("accessories/" + name);
        worn.Tag = "Accessory";
        worn.Transform.SetParent(person.Get<Skeleton>()![Bones.GetValueOrDefault(name, "Head")], keepWorld: false);
        return worn;
    }

    /// <summary>Wears exactly what the look says.</summary>
    internal static void Hang(SceneObject person, Look look)
    {
        foreach (var old in person.Tree().Where(static o => o.Tag == "Accessory").ToArray())
        {
            old.Destroy();
        }

        foreach (string name in look.Accessories)
        {
            Wear(person, name);
        }
    }
}
