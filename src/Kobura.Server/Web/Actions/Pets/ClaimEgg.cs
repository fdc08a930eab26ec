using Kobura.Server.Economy;
using Kobura.Server.Pets;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Takes the next egg into the nest. Field: "skipTimer", "1" for an early egg as reward for reading a tip. Reply: OK, or LIMIT_REACHED for a full nest.
/// </summary>
public sealed class ClaimEgg(Nests nests, DailyLimits limits) : WebAction
{
    private const int MostEarlyEggsPerDay = 3;

    public override async Task<string> Run(Ask ask)
    {
        if ((await nests.Eggs(ask.Player)).Count >= Nests.MostEggs)
        {
            return "LIMIT_REACHED";
        }

        bool isEarly = ask.Optional("skipTimer") == "1";
        if (isEarly)
        {
            await limits.Use(ask.Player, "egg", MostEarlyEggsPerDay);
        }

        await nests.AddNextEgg(ask.Player, isEarly);
        return Reply.Ok();
    }
}
