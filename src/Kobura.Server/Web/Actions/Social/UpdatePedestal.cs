using Kobura.Protocol.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the pedestal under the avatar in rooms. Field: "pedestal_ID", 0 for none. Reply: OK†message.</summary>
public sealed class UpdatePedestal : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        ask.Player.Pedestal = ask.Number("pedestal_ID", 0, Pedestals.Count);
        return Task.FromResult(Reply.Ok(ask.Player.Pedestal == 0 ? "You stand on the ground again" : "Everybody sees what you stand on"));
    }
}
