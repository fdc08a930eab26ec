/*
 * Loads everybody in the yard with as many handmade things as fit and compares the shortest frame
 * before and after. The choice is made once, from all ways of all club things, and the same list
 * goes to each person.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Handmade;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench;

internal sealed class Handmade : ITopic
{
    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium);
        yard.SettleView();
        double plain = yard.ShortestFrame();
        var world = yard.Game.World;
        var things = world.Get<HandmadeThings>();
        var worn = new List<Asset20>();
        foreach (var next in HandmadeThings.CraftClubNames.SelectMany(
            static name => HandmadeThings.OfClub(name)!.Ways.Select(way => new Asset20 { asset_id = name, combination_name = way.Name }))
            .Where(next => things.HasRoom(worn, next)).ToArray())
        {
            // The room shrinks with each thing taken, so it is asked again. A thing that does not
            // fit is passed over, and a later one may still find room.
            if (things.HasRoom(worn, next))
            {
                worn.Add(next);
            }
        }

        yield return new Row("weight that each carries", things.WeightOf(worn), "", AllStaticMemberVariable.AISettings.MAX_EQUIP_LIMIT());
        foreach (var person in world.All<Person>())
        {
            person.Object.Dress(new EquippedKoburaTransfer { ASSET_2_0_EQUIPS = worn });
        }

        for (int i = 0; i < 5; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        yard.SettleView();
        double dressed = yard.ShortestFrame();
        yield return new Row($"frame with {Yard.Students} people, plain", plain, "ms");
        // The goal follows the plain frame of the same run: 10 ms plain would allow 13 ms.
        yield return new Row("the same with handmade things", dressed, "ms", plain * 1.3);
    }
}
