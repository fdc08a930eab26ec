/*
 * Applies the player's high-poly setting to all people and hair at once; Person and HairPiece call
 * the renderer overload themselves as their meshes arrive, so those that appear later follow it
 * too.
 */
using Kobura.Engine;
using Kobura.Stage.Saves;

namespace Kobura.Stage.People;

/// <summary>Applies the player's setting for the finest models of people close up.</summary>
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

    /// <summary>
    /// Gives 1 only when a game runs, a save exists and the setting is off; otherwise 0.
    /// </summary>
    internal static void Apply(MeshRenderer? renderer) =>
        renderer?.FinestLevel = GameState.IsRunning && SaveGame.Exists && !SaveGame.Instance.newJSON.jsonConfig.doHighPolyModels ? 1 : 0;
}
