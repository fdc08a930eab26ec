using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

public static class FinePeople
{
    public static void Apply(World world)
    {
        foreach (var person in world.All<Person>())
        {
            Apply(person.Body);
        }

        foreach (var hair in world.All<HairPiece>())
        {
            Apply(hair.Object.Get<SkinnedMeshRenderer>());
        }
    }

    internal static void Apply(MeshRenderer? renderer) =>
        renderer?.FinestLevel = GameState.IsRunning && SaveGame.Exists && !SaveGame.Instance.newJSON.jsonConfig.doHighPolyModels ? 1 : 0;
}
