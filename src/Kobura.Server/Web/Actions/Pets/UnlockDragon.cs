/*
 * Records a dragon as a possession of the player, once, however often it is asked for.
 */
using Kobura.Server.Data;

namespace Kobura.Server.Web.Actions;

/// <summary>Adds a dragon to the account. Field: "dragonKind". Reply: OK.</summary>
public sealed class UnlockDragon(KoburaDb db) : WebAction
{
    private static readonly string[] Kinds = ["Black", "Blue", "Gold", "Green", "Red", "Purple"];

    public override async Task<string> Run(Ask ask)
    {
        string kind = ask.Text("dragonKind");
        // The comparison is case-sensitive: "Blue" becomes the key dragon_blue, while "blue" is
        // refused before anything is stored.
        string key = Kinds.Contains(kind) ? $"dragon_{kind.ToLowerInvariant()}" : throw new Refusal("There is no such dragon");
        if (!await db.Owns(ask.Player.Id, Possession.Dragon, key))
        {
            db.Give(ask.Player.Id, Possession.Dragon, key);
        }

        return Reply.Ok();
    }
}
