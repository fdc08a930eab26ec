using Kobura.Protocol.Creations;
using Kobura.Server.Creations;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// The best makers of one kind of creation. Fields: "kind"; "order", a number of <see cref="MakerOrder"/>. Reply: JSON list of
/// <see cref="MakerRow"/>.
/// </summary>
[ReadsOnly]
public sealed class ListMakers(CreationLists lists) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Record(await lists.Makers(
            ask.Player.Id, ask.Kind().Name, ask.SharedEdition(ask.Kind()), (MakerOrder)ask.Number("order", 0, (int)MakerOrder.Made)));
}
