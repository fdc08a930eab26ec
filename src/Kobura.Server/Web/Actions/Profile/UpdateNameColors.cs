using Kobura.Protocol.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Sets the colours of the player's name. Field: "name_colors", as <see cref="NameColors"/> writes them. Reply: OK.</summary>
public sealed class UpdateNameColors : WebAction
{
    public override Task<string> Run(Ask ask)
    {
        var colors = NameColors.Read(ask.Text("name_colors")) ?? throw new Refusal("These are no colours");
        ask.Player.NameColors = colors.ToString();
        return Task.FromResult(Reply.Ok());
    }
}
