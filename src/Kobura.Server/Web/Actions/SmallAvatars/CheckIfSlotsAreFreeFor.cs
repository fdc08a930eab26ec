using Kobura.Server.SmallAvatars;

namespace Kobura.Server.Web.Actions;

/// <summary>
/// Checks whether the player can give a friend something from the bag. Fields: see <see cref="Presents.Check"/>. Reply: OK†message.
/// </summary>
[ReadsOnly]
public sealed class CheckIfSlotsAreFreeFor(Presents presents) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var (_, kind, _) = await presents.Check(ask);
        return Reply.Ok($"There is room for \"{kind.Name}\"");
    }
}
