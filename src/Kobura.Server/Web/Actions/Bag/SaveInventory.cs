using System.Globalization;
using System.Text.Json;
using Kobura.Protocol.Bag;
using Kobura.Server.Bag;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Saves the places of all things in the bag. Fields: "bag_version", the version that the player has rearranged; "payload", JSON of a list of
/// <see cref="BagSpot"/>; "thrown", numbers of the things that were thrown away, separated by commas. Reply: OK†new version; CHANGED†message if
/// another window was faster; or FAIL†message. Only OK changes the bag.
/// </summary>
[Once]
public sealed class SaveInventory(Bags bags) : WebAction
{
    private const int MostListCharacters = 100_000;

    public override async Task<string> Run(Ask ask)
    {
        int version = ask.Number("bag_version", 0, int.MaxValue);
        long[] thrown = [.. ask.Optional("thrown", MostListCharacters).Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(static id => long.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? number : throw new Refusal("These are not your things"))];
        return await bags.Arrange(ask.Player, version, Spots(ask.Text("payload", MostListCharacters)), thrown)
            ? Reply.Ok(ask.Player.BagVersion.ToString(CultureInfo.InvariantCulture))
            : Reply.Fields("CHANGED", "Your bag was changed in another window");
    }

    private static List<BagSpot> Spots(string json)
    {
        try
        {
            if (JsonSerializer.Deserialize<List<BagSpot?>>(json) is { } spots && !spots.Contains(null))
            {
                return spots!;
            }
        }
        catch (JsonException)
        {
            // Refused below.
        }

        throw new Refusal("The bag can't be read");
    }
}
