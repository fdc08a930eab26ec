/*
 * Brings the wild animals listed for the active scene, one after another, to random spots within
 * 60 m of where the own avatar stands once it and the navigation are ready.
 */
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Player;
using Kobura.Protocol.Texts;
using Kobura.Stage;

namespace Kobura.Game.Rides;

[PartOf(Home.Map)]
public sealed class WildAnimals : Component
{
    private const float AppearanceRadiusMetres = 60f;

    protected override void OnStart()
    {
        // Rows for the same scene are joined, and a name listed twice brings two animals.
        string[] animals = [.. TextTable.Read("wild-animals").Rows.Where(r => r[0] == World.ActiveScene.Name).SelectMany(static r => r[1].Split(' '))];
        if (animals.Length > 0)
        {
            // Cats come along only if the table lists an animal for this scene.
            StartRoutine(Appear([.. animals.Select(static a => "pets/" + a), .. EditionHas.SchoolCats ? Pets.Cats : []]));
        }
    }

    private IEnumerable<Wait> Appear(string[] names)
    {
        var ground = World.Get<Navigation>();
        yield return Wait.Until(() => ground.IsReady && Avatar.Own(World) is not null);
        var middle = Avatar.Own(World)!.Transform.Position;
        foreach (string name in names)
        {
            if (ground.RandomPoint(middle, AppearanceRadiusMetres, out var spot, ArenaField.PasserbyAreas))
            {
                StrayAnimal.Bring(World, name, spot);
            }

            yield return Wait.Seconds(0.5f);
        }
    }
}
