using Kobura.Protocol.Creations;
using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// A page of the players' creations. Fields: "kind"; "shelf" and "order", numbers of a <see cref="CreationShelf"/> and a <see cref="CreationOrder"/>;
/// "page", from 0; "limit", at most 50. These may be missing: "search"; "category"; "facets", such as "time=night&amp;place=Head"; "rating", the least
/// number of stars; "edition", "QZ" to list creations of that edition instead of the player's edition. Reply: JSON of a <see cref="CreationPage"/>.
/// </summary>
[ReadsOnly]
public sealed class ListCreations(CreationLists lists, CreationStore creations) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (kind, shelf) = (ask.Kind(), (CreationShelf)ask.Number("shelf", 0, (int)CreationShelf.HandedIn));
        if (shelf == CreationShelf.HandedIn && !CreationStore.MayDecide(ask.Player, kind))
        {
            throw new Refusal("You may not do this");
        }

        var page = await lists.List(new CreationQuery(kind.Name, ask.Optional("edition") == "QZ" ? "QZ" : ask.SharedEdition(kind), ask.Player.Id)
        {
            Shelf = shelf,
            Order = (CreationOrder)ask.Number("order", 0, (int)CreationOrder.Rating),
            Search = ask.Optional("search"),
            Category = ask.Optional("category"),
            Facets = ask.Facets(kind),
            LeastRating = ask.Optional("rating").Length > 0 ? ask.Number("rating", 0, 5) : 0,
            Page = ask.Number("page", 0, 1_000_000),
            PageSize = ask.Number("limit", 1, 50),
        });
        (page.Taken, page.Places) = (await creations.Taken(ask.Player, kind, ask.SharedEdition(kind)),
            await creations.Places(ask.Player, kind));
        return Reply.Record(page);
    }
}
