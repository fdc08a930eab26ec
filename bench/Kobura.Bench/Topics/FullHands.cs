/*
 * Weighs the work on a frame with bare people against the same people in a full set of rings,
 * nails, spikes and armour. Measure builds one laden record, and Dressed puts a record on
 * everybody, lets the models finish and returns the yard's work. Both cases use the same yard, so
 * only the equipment differs.
 */
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Bench.Topics;

internal sealed class FullHands : ITopic
{
    private const int Players = 36;

    private const int Measurements = 4;

    public IEnumerable<Row> Measure()
    {
        using var yard = new Yard(Quality.Medium, Players);
        var full = new EquippedKoburaTransfer { SCEPTER_L = 34, SCEPTER_R = 41 };
        full.RINGS.r_index = full.RINGS.r_middle = full.RINGS.r_ring = full.RINGS.r_pinky = full.RINGS.l_index = full.RINGS.l_middle = full.RINGS.l_ring = full.RINGS.l_pinky = 3;
        foreach (string side in (string[])["R_", "L_"])
        {
            foreach (string finger in (string[])["THUMB", "INDEX", "MIDDLE", "RING", "PINKY"])
            {
                // Side and finger join to keys such as "R_THUMB", ten in all; the limbs below give
                // eight keys for spikes and the same eight for armour.
                full.NAILS.Put(side + finger, 4, 2);
            }

            foreach (string limb in (string[])["ARM", "FOREARM", "THIGH", "CALVES"])
            {
                full.SPIKES.Put(side + limb, 2, 3);
                full.ARMORS.Put(side + limb, 2, 4);
            }
        }

        var (bare, laden) = (double.MaxValue, double.MaxValue);
        for (int i = 0; i < Measurements; i++)
        {
            // Bare and laden take turns, so a slow drift of the machine touches both, and the
            // minimum drops rounds that something else slowed. Each call replaces what the one
            // before put on.
            bare = Math.Min(bare, Dressed(yard, new EquippedKoburaTransfer()));
            laden = Math.Min(laden, Dressed(yard, full));
        }

        yield return new Row($"Work on a frame with {Players} people", bare, "ms");
        yield return new Row("The same with full hands", laden, "ms");
        yield return new Row("Full to empty hands", laden / bare, "times", 1.15);
    }

    private static double Dressed(Yard yard, EquippedKoburaTransfer record)
    {
        foreach (var person in yard.Game.World.All<Person>())
        {
            person.Object.Dress(record);
        }

        // Models are finished and stepped several times before measuring, so that the work of
        // dressing stays out of the result.
        for (int i = 0; i < 6; i++)
        {
            yard.Game.FinishModels();
            yard.Window.Step(1f / 30f);
        }

        return yard.MeasureWork();
    }
}
