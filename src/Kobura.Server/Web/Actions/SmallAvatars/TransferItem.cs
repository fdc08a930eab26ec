using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>Gives a friend something from the bag. Fields: see <see cref="Presents.Check"/>. Reply: OK†message.</summary>
public sealed class TransferItem(Presents presents) : WebAction
{
    public override async Task<string> Run(Ask ask) =>
        Reply.Ok($"Your friend has \"{await presents.Give(ask)}\" now");
}
