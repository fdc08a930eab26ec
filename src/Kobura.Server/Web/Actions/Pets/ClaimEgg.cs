using Kobura.Server.Economy;
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>Takes the next egg into the nest. Field: skipTimer, "1" after reading a tip for it. Reply: OK, LIMIT_REACHED, or FAIL†message.</summary>
public sealed class ClaimEgg(Nests nests, DailyLimits limits) : WebAction
{
    // Eggs that a player can get in a day for reading tips.
    private const int MostEarly = 3;

    public override async Task<string> Run(Ask ask)
    {
        if ((await nests.Eggs(ask.Player)).Count >= Nests.MostEggs)
        {
            return "LIMIT_REACHED";
        }

        bool isEarly = ask.Optional("skipTimer") == "1";
        if (isEarly)
        {
            await limits.Use(ask.Player, "egg", MostEarly);
        }

        await nests.Take(ask.Player, isEarly);
        return Reply.Ok();
    }
}
