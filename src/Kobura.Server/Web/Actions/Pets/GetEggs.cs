/*
 * Turns the player's eggs and the time left until the next one into JSON, with flags as 1 or 0 and
 * sentences ready to show.
 */
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>The player's eggs and when the next one comes. Reply: JSON.</summary>
public sealed class GetEggs(Nests nests) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var eggs = await nests.Eggs(ask.Player);
        // Zero or negative once the egg is due, which the comparisons below rely on.
        var next = await nests.NextEgg(ask.Player) - DateTime.UtcNow;
        bool isFull = eggs.Count >= Nests.MostEggs;
        // A full nest outranks a due egg, so eggDelReady stays 0 then. Hours come from TotalHours
        // and don't wrap at 24: a wait of 26 hours reads 26 h, not 2 h.
        return Reply.Record(new
        {
            eggDelReady = next <= TimeSpan.Zero && !isFull ? 1 : 0,
            eggDelReadyM = isFull ? "The nests are full" : next <= TimeSpan.Zero ? "A new egg is here" : $"The next egg comes in {(int)next.TotalHours} h {next.Minutes} min",
            jsonEggs = eggs.Select(static (e, i) => new
            {
                id = e.Id,
                idForMe = i + 1,
                idC = Nests.Text(e.Id),
                egg_name = e.Name,
                egg_love = e.Love,
                egg_heat = e.Heat,
                egg_nutrition = e.Nutrition,
                egg_type = e.Type,
                egg_ready = e.Ready <= DateTime.UtcNow ? 1 : 0,
                egg_success_rate = $"{Nests.HatchChancePercent(e)} %",
                date = Nests.Date(e.Came),
                eggStatusSummary = $"Love {e.Love}, warmth {e.Heat}, food {e.Nutrition}, luck {e.Luck}",
            }),
        });
    }
}
